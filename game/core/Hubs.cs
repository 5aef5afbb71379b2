namespace Bravura.Game;

/// <summary>The short names by which everything reaches the app and the level that runs. Every file sees them.</summary>
public static class Hubs
{
    public static GlobalCommons App => GlobalCommons.Instance;
    /// <summary>What the player owns and has chosen. A restore or a reset replaces it: keep no reference.</summary>
    public static GlobalGameStats Profile => App.globalGameStats;
    /// <summary>The kind of level that is played, or was last.</summary>
    public static GameplayMode Mode => App.gameplayMode;
    /// <summary>Models under a tilted camera, in place of pictures seen from above.</summary>
    public static bool TiltedLook => GlobalCommons.instance?.globalGameStats is { PerspectiveModeEnabled: true };
    public static SoundManager Sound => SoundManager.instance;

    /// <summary>For what belongs to a level. What also lives in menus asks <see cref="GameplayCommons.instance"/>, which is none there.</summary>
    public static GameplayCommons Gameplay => GameplayCommons.Instance;
    public static EffectsSpawner Effects => Gameplay.effectsSpawner!;
    /// <summary>The player's tank.</summary>
    public static PlayersTankController Player => Gameplay.playersTankController;
    /// <summary>The online match, from its lobby on; none in all other levels and in menus.</summary>
    public static NetplayMultiplayerController? Session => GameplayCommons.instance?.NetplayMultiplayerController;

    /// <summary>The text of a key in the player's language, with up to two placeholders replaced.</summary>
    public static string Localized(string key, string? replaceWhat = null, string? replaceWith = null, string? replaceWhat2 = null,
        string? replaceWith2 = null) => LocalizationManager.Instance.GetLocalizedText(key, replaceWhat, replaceWith, replaceWhat2, replaceWith2);
}
