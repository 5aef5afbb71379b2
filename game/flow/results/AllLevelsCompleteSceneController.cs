namespace Bravura.Game;

/// <summary>The feast after the last level of the campaign.</summary>
public partial class AllLevelsCompleteSceneController : Component
{
    EffectsSpawner effectsSpawner = null!;

    public Fireworks Fireworks { get; private set; } = null!;

    protected override void Started()
    {
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.RewardedVideoAndShopMenuAndPrizeScene);
        Owner.Arm("ContinueButton", ContinueBtnClick, Feel.Still, backKey: true).OnKey(Key.Enter);
        Sound.ToggleMusic(SoundManager.MusicType.GameplayMusic);
        Fireworks = new(effectsSpawner);
        App.SaveGame();
    }

    protected override void Update()
    {
        effectsSpawner.Update();
        Fireworks.Update();
    }

    static void ContinueBtnClick() => MenuWays.GoTo(Scenes.SCENECODE_UPGRADES);
}
