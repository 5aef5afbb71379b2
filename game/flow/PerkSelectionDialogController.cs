namespace Bravura.Game;

// TODO: the three rotators and the choice
/// <summary>The choice of a perk before a level.</summary>
public class PerkSelectionDialogController : Component
{
    public static bool DialogIsOpen;
    public static void ShowDialog() { }
}
