namespace Bravura.Game;

// TODO: the bomber, its target and its numbers
/// <summary>Calls in the bomber.</summary>
public class AirstrikeController
{
    public static int AirstrikeIntervalSeconds = 25, MaxAirstrikesPerLevel = 3;
    public static float AirstrikeBombDamageFactor = 1, AirstrikeBombSpewRadius = 1;
    public static int AirstrikeBombCount = 10;
    public bool CallInAirstrike() => false;
    public void Update() { }
}
