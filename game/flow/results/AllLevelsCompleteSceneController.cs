namespace Bravura.Game;

/// <summary>The feast after the last level of the campaign.</summary>
public partial class AllLevelsCompleteSceneController : Component
{
    const string OwedKey = "finaleOwed";

    EffectsSpawner effectsSpawner = null!;

    /// <summary>The last level is won, and the player has not been here yet. He may have closed the game at its results.</summary>
    public static bool IsOwed => Preferences.Has(OwedKey);
    public static void Owe() => Preferences.Set(OwedKey, 1);

    public Fireworks Fireworks { get; private set; } = null!;

    protected override void Started()
    {
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.RewardedVideoAndShopMenuAndPrizeScene);
        Owner.Arm("ContinueButton", ContinueBtnClick, Feel.Still, backKey: true).OnKey(Key.Enter);
        Sound.ToggleMusic(SoundManager.MusicType.GameplayMusic);
        Fireworks = Fireworks.OfFeast(effectsSpawner);
        Preferences.Remove(OwedKey);
        App.SaveGame();
    }

    protected override void Update()
    {
        effectsSpawner.Update();
        Fireworks.Update();
    }

    static void ContinueBtnClick() => MenuWays.GoTo(Scenes.SCENECODE_UPGRADES);
}
