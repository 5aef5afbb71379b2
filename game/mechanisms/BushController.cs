namespace Bravura.Game;

/// <summary>A bush: hides the player, burns, grows again online.</summary>
public class BushController : Component
{
    public static bool playerHiddenToReport;
    public static void CheckPlayerHidden() { }
    /// <summary>A shot tells where the player is.</summary>
    public static void ResetHiddenTimestamp() { }
    public static void DestroyBushesNear(Vector3 center) { }
    public void DestroyBush(bool fromFire) { }
    public void ShowBush() { }
}
