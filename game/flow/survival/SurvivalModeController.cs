namespace Bravura.Game;

// TODO: waves, crates and pay
/// <summary>Waves of enemies against the clock.</summary>
public class SurvivalModeController : Component
{
    public void Initialize(List<Vector2> spawnPoints) { }
    public void ProcessEnemyTankDestruction() { }
    public void ProcessEarnings() { }
}
