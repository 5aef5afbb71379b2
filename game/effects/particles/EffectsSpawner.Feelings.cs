using static Bravura.Game.Templates;

namespace Bravura.Game;

// How enemies feel: a sign over them or, in the richer set and if the player likes them, a face
public partial class EffectsSpawner
{
    const float Unhurt = 0.75f, BadlyHurt = 0.25f; // shares of hit points
    const float GloatingTime = 15;                 // seconds since it attacked the player

    // One of each list, by chance
    static readonly TemplateInfo[] alarmed = [EmojiClenchTeeth, EmojiMad, EmojiNervous, EmojiShocked, EmojiSinister];
    static readonly TemplateInfo[] puzzled = [EmojiAngry, EmojiAngry2];
    static readonly TemplateInfo[] resigned = [EmojiDisappointed, EmojiSad];
    static readonly TemplateInfo[] gloating = [EmojiCool];
    static readonly TemplateInfo[] injured = [EmojiDead, EmojiInjured];
    static readonly TemplateInfo[] pleading = [EmojiPleading, EmojiClenchTeeth];
    static readonly TemplateInfo[] sleepy = [EmojiSleep];
    static readonly TemplateInfo[] glad =
    [
        EmojiBlush, EmojiCool, EmojiDerp, EmojiDerpGasp, EmojiHappy, EmojiLaughCry,
        EmojiSilly, EmojiSillyHappy, EmojiSillySmile, EmojiSillyWink, EmojiSmile, EmojiXD,
    ];

    readonly Dictionary<TemplateInfo, ParticleSystemWrapper> faces = [];
    ParticleSystem exclamationMarkEffectParticleSystem = null!, questionMarkEffectParticleSystem = null!, threedotsEffectParticleSystem = null!;

    static bool Fancy => Richer && Profile.FancySmileys;

    internal static IEnumerable<TemplateInfo> AllFaces =>
        new[] { alarmed, puzzled, resigned, gloating, injured, pleading, sleepy, glad }.SelectMany(mood => mood).Distinct();

    void MakeFaces()
    {
        foreach (var face in AllFaces) faces[face] = Wrap(face, scale: 0.8f, speed: 2, byEmission: true);
    }

    /// <summary>An enemy shows what it feels, if the player can see it.</summary>
    public void CreateEmotionEffect(EmotionEffectType effectType, Vector3 coords, EnemyTankController etc)
    {
        // First: it also notes that the enemy has felt this, seen or not.
        if (!etc._enemyEmojisController.CheckEmoji(effectType) || DebugFlags.disableEmojis) return;
        if (!App.IsOnScreenPlusOneCell(coords) || IsCovered(coords)) return;
        bool over = Gameplay.levelStateController.GameplayStopped || Player.PlayerDead;
        if (over && effectType != EmotionEffectType.Smiley) return;

        Sound.PlayEnemyEmojiSound(); // without faces, some feelings have no sign and are only heard
        switch (effectType)
        {
            case EmotionEffectType.Exclamation: CreateExclamationMarkEffect(coords); break;
            case EmotionEffectType.Question when Fancy && IsWinning(etc): CreateEvilLaughEffect(coords); break;
            case EmotionEffectType.Question when Fancy && etc.HpPercentage < BadlyHurt: CreateInjuredEmojiEffect(coords); break;
            case EmotionEffectType.Question: CreateQuestionMarkEffect(coords); break;
            case EmotionEffectType.Threedots: CreateThreeDotsEffect(coords); break;
            case EmotionEffectType.Smiley when Fancy: CreateSmileyEffect(coords); break;
            case EmotionEffectType.Pleading when Fancy: CreatePleadingEmojiEffect(coords); break;
            case EmotionEffectType.Sleepy when Fancy: CreateSleepyEmojiEffect(coords); break;
        }
    }

    static bool IsWinning(EnemyTankController enemy) =>
        enemy.HpPercentage > Unhurt && Player.HPPercentage < BadlyHurt && enemy.TimeSinceAttackedPlayer < GloatingTime;

    public void CreateExclamationMarkEffect(Vector3 coords) => ShowFaceOrSign(alarmed, exclamationMarkEffectParticleSystem, coords);
    public void CreateQuestionMarkEffect(Vector3 coords) => ShowFaceOrSign(puzzled, questionMarkEffectParticleSystem, coords);
    public void CreateThreeDotsEffect(Vector3 coords) => ShowFaceOrSign(resigned, threedotsEffectParticleSystem, coords);

    // Also while effects are off
    public void CreateEvilLaughEffect(Vector3 coords) => ShowFace(gloating, coords);
    public void CreateInjuredEmojiEffect(Vector3 coords) => ShowFace(injured, coords);
    public void CreatePleadingEmojiEffect(Vector3 coords) => ShowFace(pleading, coords);
    public void CreateSleepyEmojiEffect(Vector3 coords) => ShowFace(sleepy, coords);
    public void CreateSmileyEffect(Vector3 coords) => ShowFace(glad, coords);

    void ShowFaceOrSign(TemplateInfo[] mood, ParticleSystem sign, Vector3 coords)
    {
        if (DisableEffects) return;
        if (Fancy) ShowFace(mood, coords);
        else Emit(sign, coords, 1);
    }

    void ShowFace(TemplateInfo[] mood, Vector3 coords) => faces[Dice.Pick(mood)].Play(coords);

    /// <summary>Each enemy that sees the dead player smiles once, a moment later.</summary>
    void LetEnemiesSmile()
    {
        var enemies = Gameplay.enemiesTracker.AllEnemies;
        for (int i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            if (!enemy.IsAlive() || !enemy.SeesPlayer || !enemiesShownPlayerDeadSmileys.Add(enemy)) continue;
            Routine.After(Dice.Range(0.5f, 2.5f), () =>
            {
                if (GameplayCommons.instance != null && enemy.IsAlive()) CreateEmotionEffect(EmotionEffectType.Smiley, enemy.GetEmojiPosition(), enemy);
            }, unscaled: true);
        }
    }
}
