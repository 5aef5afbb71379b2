namespace Bravura.Game;

// TODO: the dialog, its data and its coins
/// <summary>A message of the makers to players of some languages.</summary>
public class CommunityHelpDialogController : Component
{
    public static bool Active;

    public static void ShowDialog(CommunityHelpDialogData dialog) { }
}

public class CommunityHelpDialogData
{
    public int Id;
}
