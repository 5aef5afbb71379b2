namespace Bravura.Game;

/// <summary>One sound effect: its clip, loaded when first heard, and how loud it is against the others.</summary>
public class SoundInfo
{
    public string SoundPath;
    public AudioClip? _AudioClip;
    public float volume;

    public SoundInfo(string path, float volume = 1)
    {
        SoundPath = path;
        this.volume = volume;
        Sounds.AllSoundInfos.Add(this);
    }

    /// <summary>None if there is no such recording.</summary>
    public AudioClip? AudioClip => _AudioClip ??= AudioClip.Load(SoundPath);

    public void FlushCache() => _AudioClip = null;
}

/// <summary>A sound that may not start again too soon, or a burst of it would drown everything else.</summary>
public class SimultaneousPlayRestrictedSound
{
    public required SoundInfo soundInfo;
    public TimeSpan lastTimePlayed = Clock.Elapsed;
    public TimeSpan interval;
}

/// <summary>Every sound and every track of the game by name. <see cref="SoundManager"/> plays them.</summary>
public static class Sounds
{
    public static readonly List<SimultaneousPlayRestrictedSound> RestrictedSounds = [];
    public static readonly List<SoundInfo> SoundsToIgnoreWhenLevelIsFinished = [];
    public static readonly List<SoundInfo> AllSoundInfos = []; // declared before the sounds, which add themselves to it

    // Guns
    public static readonly SoundInfo machinegunShot = new("Sounds/machinegunShot");
    public static readonly SoundInfo minigunShot = new("Sounds/minigunShot");
    public static readonly SoundInfo shotgunFire = new("Sounds/shotgunFire");
    public static readonly SoundInfo cannonFire = new("Sounds/cannonFire");
    public static readonly SoundInfo blasterShot = new("Sounds/blasterShot");
    public static readonly SoundInfo railgunShotSnd = new("Sounds/railgunShotSnd");
    public static readonly SoundInfo ricochetShot = new("Sounds/ricochetShot");
    public static readonly SoundInfo ricochetBounce = new("Sounds/ricochetBounce");
    public static readonly SoundInfo homingMissileLaunch = new("Sounds/homingMissileLaunch");
    public static readonly SoundInfo flamethrowerStart = new("Sounds/flamethrowerStart");
    public static readonly SoundInfo laserStart = new("Sounds/laserStart");
    public static readonly SoundInfo prismStart = new("Sounds/prismStart");
    public static readonly SoundInfo minePlaceSnd = new("Sounds/minePlaceSnd");
    public static readonly SoundInfo cantPlaceMine = new("Sounds/cantPlaceMine");
    public static readonly SoundInfo weaponSwitchSnd = new("Sounds/weaponSwitchSnd");

    // Hits and breakage
    public static readonly SoundInfo barrelHit = new("Sounds/barrelHit");
    public static readonly SoundInfo bulletHitObstacle = new("Sounds/bulletHitObstacle");
    public static readonly SoundInfo brickSound = new("Sounds/brickSound");
    public static readonly SoundInfo crateHit = new("Sounds/crateHit");
    public static readonly SoundInfo crateCrash = new("Sounds/crateCrash");
    public static readonly SoundInfo iceCrash = new("Sounds/iceCrash");
    public static readonly SoundInfo spawnerExplosion = new("Sounds/spawnerExplosion");
    public static readonly SoundInfo catchingFlame = new("Sounds/catchingFlame");
    public static readonly SoundInfo freezing = new("Sounds/freezing");
    public static readonly SoundInfo unfreeze = new("Sounds/unfreeze");

    // Pickups and prizes
    public static readonly SoundInfo ammoPickup = new("Sounds/ammoPickup");
    public static readonly SoundInfo healthPickup = new("Sounds/healthPickup");
    public static readonly SoundInfo coinPickup = new("Sounds/coinPickup");
    public static readonly SoundInfo bonusPickup = new("Sounds/bonusPickup");
    public static readonly SoundInfo radarBonusPickup = new("Sounds/radarBonusPickup");
    public static readonly SoundInfo bonusWearoff = new("Sounds/bonusWearoff");
    public static readonly SoundInfo prizeDrop = new("Sounds/prizeDrop");
    public static readonly SoundInfo prizePunch = new("Sounds/prizePunch");
    public static readonly SoundInfo prizeBreak = new("Sounds/prizeBreak");
    public static readonly SoundInfo prizeBoxPop = new("Sounds/prizeBoxPop");
    public static readonly SoundInfo firecracker = new("Sounds/firecracker");
    public static readonly SoundInfo fireworkSound = new("Sounds/fireworkSound");
    public static readonly SoundInfo rewadWinSound = new("Sounds/rewadWinSound");
    public static readonly SoundInfo newAchievement = new("Sounds/newAchievement");
    public static readonly SoundInfo LevelGoalReached = new("Sounds/LevelGoalReached");

    // Loops
    public static readonly SoundInfo engineIdleLoop = new("Sounds/engineIdleLoop1");
    public static readonly SoundInfo engineRevving = new("Sounds/engineRevving1");
    public static readonly SoundInfo onFireLoop = new("Sounds/onFireLoop");
    public static readonly SoundInfo rainLoop = new("Sounds/rainLoop");
    public static readonly SoundInfo laserFryLoop = new("Sounds/laserFryLoop");
    public static readonly SoundInfo shockerFryLoop = new("Sounds/ShockerFryLoop");

    // Interface
    public static readonly SoundInfo buttonClick = new("Sounds/buttonClick");
    public static readonly SoundInfo levelSelect = new("Sounds/levelSelect");
    public static readonly SoundInfo notAvailable = new("Sounds/notAvailable");
    public static readonly SoundInfo shopBuy = new("Sounds/shopBuy");
    public static readonly SoundInfo swooshIn = new("Sounds/swooshIn");
    public static readonly SoundInfo swooshOut = new("Sounds/swooshOut");
    public static readonly SoundInfo tileSetIn = new("Sounds/tileSetIn");
    public static readonly SoundInfo SimpleControlsGoTo = new("Sounds/SimpleControlsGoTo");
    public static readonly SoundInfo SimpleControlsCannotGo = new("Sounds/SimpleControlsCannotGo");
    public static readonly SoundInfo PerksSpin = new("Sounds/PerksSpin");
    public static readonly SoundInfo PerksStop = new("Sounds/PerksStop");
    public static readonly SoundInfo PerksSelect = new("Sounds/PerksSelect");
    public static readonly SoundInfo PerksSpinComplete = new("Sounds/PerksSpinComplete");

    // Mechanisms
    public static readonly SoundInfo controlledGatesOpen = new("Sounds/controlledGatesOpen", 0.75f);
    public static readonly SoundInfo gameplayButtonOn = new("Sounds/gameplayButtonOn");
    public static readonly SoundInfo gameplayButtonOff = new("Sounds/gameplayButtonOff");
    public static readonly SoundInfo laserShooterOn = new("Sounds/laserShooterOn", 0.75f);
    public static readonly SoundInfo laserShooterOff = new("Sounds/laserShooterOff");
    public static readonly SoundInfo laserHazardStart = new("Sounds/laserHazardStart", 0.75f);
    public static readonly SoundInfo laserTargetEnabled = new("Sounds/laserTargetEnabled");
    public static readonly SoundInfo laserTargetDisabled = new("Sounds/laserTargetDisabled");
    public static readonly SoundInfo pressStart = new("Sounds/pressStart");
    public static readonly SoundInfo pressHit = new("Sounds/pressHit");
    public static readonly SoundInfo pressSettle = new("Sounds/pressSettle");
    public static readonly SoundInfo pressCancel = new("Sounds/pressCancel", 0.75f);
    public static readonly SoundInfo bombTick = new("Sounds/bombTick");
    public static readonly SoundInfo bombTock = new("Sounds/bombTock");
    public static readonly SoundInfo bombBeep = new("Sounds/bombBeep");
    public static readonly SoundInfo pitfallFalloff = new("Sounds/pitfallFalloff");
    public static readonly SoundInfo pitfallSound = new("Sounds/pitfallSound");
    public static readonly SoundInfo PortalTeleport = new("Sounds/PortalTeleport");

    // The battle
    public static readonly SoundInfo enemySpawn = new("Sounds/enemySpawn");
    public static readonly SoundInfo enemyEmojiSound = new("Sounds/enemyEmojiSound");
    public static readonly SoundInfo fightVoice = new("Sounds/fightVoice");
    public static readonly SoundInfo planeFlyby = new("Sounds/planeFlyby");
    public static readonly SoundInfo thunder = new("Sounds/thunder");
    public static readonly SoundInfo BulletTimeActivation = new("Sounds/BulletTimeActivation");
    public static readonly SoundInfo BulletTimeWearoff = new("Sounds/BulletTimeWearoff");

    // One of each is picked by chance
    public static readonly SoundInfo[] enemyHitSounds = Several("enemyHit", 3);
    public static readonly SoundInfo[] AirstrikeAffirmativeSounds = Several("AirstrikeAffirmative/AirstrikeAffirmative", 2);
    public static readonly SoundInfo[] explosions = Several("explosion", 4);
    public static readonly SoundInfo[] sleeves = Several("MachinegunSleeve", 3);
    public static readonly SoundInfo[] spawnerHitSounds = Several("spawnerHit", 3);
    public static readonly SoundInfo[] ricochetSounds = Several("ricochet", 3);
    public static readonly SoundInfo[] coinSounds = Several("coin", 9);
    public static readonly SoundInfo[] sparkSounds = Several("spark", 3);

    // Music stays loaded, so that it changes without a hitch
    public static AudioClip?[] musicMenus = [];
    public static AudioClip? menus_editor;
    public static AudioClip?[] musicGameplay = [];
    public static AudioClip?[] musicJingles = []; // victory, loss

    static SoundInfo[] Several(string name, int count) => [.. Enumerable.Range(1, count).Select(i => new SoundInfo($"Sounds/{name}{i}"))];

    /// <summary>Once at start-up, before anything is heard.</summary>
    public static void InitializeSounds()
    {
        musicMenus = [AudioClip.Load("Music/menus_1"), AudioClip.Load("Music/menus_2")];
        menus_editor = AudioClip.Load("Music/menus_editor");
        musicGameplay = [AudioClip.Load("Music/ingame_1"), AudioClip.Load("Music/ingame_2"), AudioClip.Load("Music/ingame_3")];
        musicJingles = [AudioClip.Load("Music/victory"), AudioClip.Load("Music/loss")];

        RestrictedSounds.Clear();
        Restrict(100, laserShooterOn, laserShooterOff, laserTargetDisabled, laserTargetEnabled, controlledGatesOpen, pressHit, pressCancel,
            pressSettle, pressStart, spawnerExplosion, enemySpawn, bombTick, bombTock, bombBeep);
        Restrict(10, coinPickup);
        Restrict(100, pitfallFalloff);
        Restrict(100, explosions);

        SoundsToIgnoreWhenLevelIsFinished.Clear();
        SoundsToIgnoreWhenLevelIsFinished.AddRange([pressCancel, pressHit, pressSettle, pressStart, laserFryLoop, laserStart, laserHazardStart,
            laserShooterOff, laserShooterOn, laserTargetDisabled, laserTargetEnabled]);
    }

    static void Restrict(int milliseconds, params SoundInfo[] sounds)
    {
        foreach (var sound in sounds) RestrictedSounds.Add(new() { soundInfo = sound, interval = TimeSpan.FromMilliseconds(milliseconds) });
    }

    /// <summary>At each change of scene, so that only sounds which the new scene plays stay in memory.</summary>
    public static void FlushCachedItems()
    {
        foreach (var sound in AllSoundInfos) sound.FlushCache();
    }
}
