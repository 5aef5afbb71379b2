namespace Bravura.Game;

/// <summary>The cone in front of the player's tank.</summary>
public class AimingConeController
{
    public void UpdateData(bool showCone, Vector3 position, float angle, float fov, float range) { }
}
