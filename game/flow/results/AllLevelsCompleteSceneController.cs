namespace Bravura.Game;

/// <summary>The feast after the last level of the campaign.</summary>
public partial class AllLevelsCompleteSceneController : Component
{
    const int Fireworks = 7;

    EffectsSpawner effectsSpawner = null!;

    /// <summary>Of those that have not gone off yet.</summary>
    public readonly Queue<float> fireworksTimestamps = [];

    protected override void Started()
    {
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.RewardedVideoAndShopMenuAndPrizeScene);
        Owner.Arm("ContinueButton", ContinueBtnClick, Feel.Still, backKey: true).OnKey(Key.Enter);
        Sound.ToggleMusic(SoundManager.MusicType.GameplayMusic);
        for (float time = Clock.PhysicsTime + 0.5f; fireworksTimestamps.Count < Fireworks; time += Dice.Range(0.1f, 0.4f))
            fireworksTimestamps.Enqueue(time);
        App.SaveGame();
    }

    protected override void Update()
    {
        effectsSpawner.Update();
        if (!fireworksTimestamps.TryPeek(out float next) || Clock.PhysicsTime <= next) return;
        fireworksTimestamps.Dequeue();
        Sound.PlayFireworkSound();
        effectsSpawner.SpawnFireworksEffect();
    }

    static void ContinueBtnClick() => MenuWays.GoTo(Scenes.SCENECODE_UPGRADES);
}
