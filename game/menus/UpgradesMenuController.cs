namespace Bravura.Game;

/// <summary>Where coins become weapons.</summary>
public class UpgradesMenuController : Component
{
    public static bool AnyUpgradeAvailable => false;
}
