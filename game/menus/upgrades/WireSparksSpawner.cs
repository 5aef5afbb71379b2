namespace Bravura.Game;

/// <summary>A place on a cable of the garage that sparks now and then.</summary>
public class WireSparksSpawner : Component
{
    const float ShortestWait = 1.5f, LongestWait = 10; // seconds

    UpgradesMenuController? umc;
    float nextSpawnTime;

    public static SceneObject At(float x, float y) => new("WireSparks") { new Rect("C", x, y), new WireSparksSpawner() };

    protected override void Started()
    {
        umc = Owner.GetAbove<UpgradesMenuController>();
        ReinitSpawnInterval();
    }

    void ReinitSpawnInterval() => nextSpawnTime = Clock.PhysicsTime + Dice.Range(ShortestWait, LongestWait);

    protected override void Update()
    {
        if (umc!.IsBusy) nextSpawnTime += Clock.Delta;
        else if (Clock.PhysicsTime > nextSpawnTime)
        {
            ReinitSpawnInterval();
            if (UpgradesMenuController.IsMessageOpen) return;
            Sound.PlaySparkSound();
            umc.effectsSpawner.SpawnWireSparksEffect(Owner.Position);
        }
    }
}
