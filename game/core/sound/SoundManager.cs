namespace Bravura.Game;

/// <summary>
/// Plays every sound and all music. Call the named operations: how loud a thing is, how its pitch varies and how often it may
/// be heard is settled here.
/// </summary>
public class SoundManager : Component
{
    public enum MusicType { GameplayMusic = 0, MenusMusic = 1, JingleMusic = 2, EditorMusic = 3 }

    /// <summary>Sounds that the other players of an online match hear too. These numbers are sent.</summary>
    public enum NetworkSoundType
    {
        BarrelHit = 0, CrateHit = 1, ObstacleHit = 2, BonusPickup = 3, CannonShot = 4, MinePlaced = 5,
        GuidedMissileShot = 6, LaserStart = 7, RailgunShot = 8, ShockerStart = 9, Kick = 10,
    }

    public static SoundManager instance = null!;
    public static bool musicMuted, soundMuted;

    // Least time between two sounds of a kind, in seconds of game time
    const float hitSoundTimeout = 0.05f, coinCountSoundTimeout = 0.075f, prizeDropSoundTimeout = 0.1f, tileSetInSoundTimeout = 0.1f,
        swooshInSoundTimeout = 0.07f, perkSpinSoundTimeout = 0.1f, catchingFireSoundTimeout = 0.1f;
    float lastTimePlayedEnemyHitSound, lastTimePlayedCrateHitSound, lastTimePlayedBarrelHitSound, lastTimePlayedObstacleHitSound,
        lastTimePlayedCoinCountSound, lastTimePlayedPrizeDropSound, lastTimePlayedTileSetIn, lastTimePlayedSwooshInSound,
        lastTimePlayedBrickSound, lastTimePlayedBlasterShotSound, lastTimePlayedPerksSpinSound, lastTimePlayedCrateCrashSound,
        lastTimePlayedCatchingFireSound;

    const float hitSoundsVolume = 0.9f;
    static readonly DamageTypes[] ignoreHitSoundWeapons = [DamageTypes.laserDamage, DamageTypes.shockDamage, DamageTypes.fireDamage, DamageTypes.fallDamage];

    const int gamempayAudiosources = 20;
    readonly AudioSource[] gameplayAudioSources = new AudioSource[gamempayAudiosources];
    int currentGamempayAudiosourceIndex;
    AudioSource musicAudioSource = null!, interfaceSoundsAudioSource = null!;
    AudioSource? laserStartAudioSource, prismStartAudioSource;

    int menusMusicIndex, ingameMusicIndex; // the next track
    bool musicFadedOut, RestoreMusicFlag;
    public MusicType LastPlayedMusicType { get; private set; } = MusicType.MenusMusic;

    public LoopingSoundController tankEngineRevvingLoopingSoundController = null!, tankEngineIdlingLoopingSoundController = null!,
        laserFryLoopingSoundController = null!, shockerFryLoopingSoundController = null!, rainLoopingSoundController = null!,
        onFireLoopingSoundController = null!;
    LoopingSoundController[] loops = [];

    protected override void Created()
    {
        if (instance.IsAlive())
        {
            Owner.Destroy();
            return;
        }
        instance = this;
        Initialize();
        Owner.KeepAlive();
    }

    public void Initialize()
    {
        interfaceSoundsAudioSource = Owner.Add(new AudioSource());
        musicAudioSource = Owner.Add(new AudioSource { Loop = true });
        for (int i = 0; i < gamempayAudiosources; i++) gameplayAudioSources[i] = Owner.Add(new AudioSource());
    }

    /// <summary>After <see cref="Sounds.InitializeSounds"/>.</summary>
    public void InitLoopingSounds()
    {
        onFireLoopingSoundController = new(Sounds.onFireLoop, this);
        rainLoopingSoundController = new(Sounds.rainLoop, this);
        tankEngineRevvingLoopingSoundController = new(Sounds.engineRevving, this, targetVolume: 0.15f, shiftVolume: true);
        tankEngineIdlingLoopingSoundController = new(Sounds.engineIdleLoop, this, targetVolume: 0.12f, shiftVolume: true);
        laserFryLoopingSoundController = new(Sounds.laserFryLoop, this, targetVolume: 0.4f, shiftVolume: true);
        shockerFryLoopingSoundController = new(Sounds.shockerFryLoop, this, targetVolume: 0.75f, shiftVolume: true);
        loops = [onFireLoopingSoundController, rainLoopingSoundController, tankEngineRevvingLoopingSoundController,
            tankEngineIdlingLoopingSoundController, laserFryLoopingSoundController, shockerFryLoopingSoundController];
    }

    protected override void Update()
    {
        if (RestoreMusicFlag)
        {
            RestoreMusicFlag = false;
            // A jingle belongs to the moment that it was played for: it does not come back.
            if (Stage.SceneName != Scenes.SCENECODE_PLAYREWAD && LastPlayedMusicType != MusicType.JingleMusic) ToggleMusic(LastPlayedMusicType);
        }
        if (GameplayCommons.instance is { isRaining: true }) rainLoopingSoundController.Ping();

        foreach (var loop in loops) loop.Update();
    }

    // --- music ---

    public void ToggleMusic(MusicType musicType, bool levelResolutionIsCompleted = false, bool doFadeIn = true)
    {
        if (musicMuted)
        {
            musicAudioSource.Stop();
            return;
        }
        LastPlayedMusicType = musicType;
        if (musicAudioSource.IsPlaying && IsOn(musicType))
        {
            if (!musicFadedOut) return;
            musicAudioSource.Play();
            FadeMusic(1, 0.2f);
            return;
        }

        var track = musicType switch
        {
            MusicType.GameplayMusic => Next(Sounds.musicGameplay, ref ingameMusicIndex),
            MusicType.MenusMusic => Next(Sounds.musicMenus, ref menusMusicIndex),
            MusicType.JingleMusic => Sounds.musicJingles[levelResolutionIsCompleted ? 0 : 1],
            MusicType.EditorMusic => Sounds.menus_editor,
            _ => throw new ArgumentException("cannot find music for " + musicType),
        };
        musicAudioSource.Loop = musicType != MusicType.JingleMusic;
        if (musicAudioSource.IsPlaying && musicAudioSource.Clip == track) return;
        musicAudioSource.Clip = track;
        musicAudioSource.Volume = doFadeIn ? 0 : 1;
        FadeMusic(1, 0.7f); // without a fade-in this only ends a fade-out
        musicAudioSource.Play();
    }

    bool IsOn(MusicType musicType) => musicType switch
    {
        MusicType.GameplayMusic => Sounds.musicGameplay.Contains(musicAudioSource.Clip),
        MusicType.MenusMusic => Sounds.musicMenus.Contains(musicAudioSource.Clip),
        MusicType.EditorMusic => musicAudioSource.Clip == Sounds.menus_editor,
        MusicType.JingleMusic => false,
        _ => throw new ArgumentException("cannot check music playing for " + musicType),
    };

    static AudioClip? Next(AudioClip?[] playlist, ref int index)
    {
        var track = playlist[index];
        index = (index + 1) % playlist.Length;
        return track;
    }

    void FadeMusic(float to, float seconds)
    {
        musicFadedOut = to == 0;
        Tween.KillAll(musicAudioSource);
        musicAudioSource.VolumeTo(to, seconds).Unscaled(); // music may begin while the game is paused
    }

    /// <summary>The track runs on unheard, so that it can come back.</summary>
    public void FadeOutMusic()
    {
        if (!musicMuted) FadeMusic(0, 0.2f);
    }

    public void StopMusic() => musicAudioSource.Stop();

    /// <summary>After an ad: the music plays again from the next frame on.</summary>
    public void RestoreMusic() => RestoreMusicFlag = true;

    public void StopAllAudioSources()
    {
        foreach (var source in Stage.All<AudioSource>()) source.Stop();
    }

    public void ToggleSoundMute()
    {
        soundMuted = !soundMuted;
        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.SoundMuted, soundMuted.ToString());
    }

    public void ToggleMusicMute(MusicType musicType)
    {
        musicMuted = !musicMuted;
        ToggleMusic(musicType);
        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.MusicMuted, musicMuted.ToString());
    }

    // --- any sound ---

    /// <summary>
    /// In a match, null if the place is neither on screen nor just outside: <c>Sound.HeardAt(place)?.PlayBrickSound()</c>.
    /// In all other levels, the player hears everything that breaks, falls and ticks.
    /// </summary>
    public SoundManager? HeardAt(Vector3 place) => Session == null || App.IsOnScreenPlusOneCell(place) ? this : null;

    /// <summary>Heard only if the place is on screen or just outside; at this share of its own volume.</summary>
    public void PlayAt(Vector3 place, SoundInfo sound, float volume = 1)
    {
        if (App.IsOnScreenPlusOneCell(place)) playGameplaySound(sound.AudioClip, sound.volume * volume);
    }

    /// <summary>
    /// The volume is ignored on purpose: a sound is as loud as <see cref="Sounds"/> says. <see cref="PlayAt"/> plays it at a share of that.
    /// </summary>
    public void playGameplaySound(SoundInfo si, float volume = 1, float pitchRandomizationFactor = 0, float pitchShift = 0,
        bool ignoreBulletTime = false, List<Vector3>? distanceCheckPoints = null) =>
        playGameplaySound(si.AudioClip, si.volume, pitchRandomizationFactor, pitchShift, ignoreBulletTime, distanceCheckPoints);

    /// <summary>With points given, it is heard only if one of them is on screen or just outside. pitchShift needs pitchRandomizationFactor.</summary>
    public void playGameplaySound(AudioClip? ac, float volume = 1, float pitchRandomizationFactor = 0,
        float pitchShift = 0, bool ignoreBulletTime = false, List<Vector3>? distanceCheckPoints = null)
    {
        if (soundMuted || ac == null) return;
        if (distanceCheckPoints != null && !GlobalCommons.AnyPointOnScreenPlusOneCell(distanceCheckPoints)) return;
        if (PlayedTooRecently(ac) || LevelIsOverFor(ac)) return;

        // Strictly in turn: when all are busy, the oldest sound gives way.
        currentGamempayAudiosourceIndex = (currentGamempayAudiosourceIndex + 1) % gamempayAudiosources;
        var source = gameplayAudioSources[currentGamempayAudiosourceIndex];
        source.Clip = ac;
        source.Volume = volume;
        source.Pitch = pitchRandomizationFactor == 0 ? 1 : Dice.Range(1 - pitchRandomizationFactor, 1 + pitchRandomizationFactor) + pitchShift;
        if (!ignoreBulletTime && GameplayCommons.instance is { BulletTimeActive: true }) source.Pitch /= 2;
        source.Play();
    }

    static bool PlayedTooRecently(AudioClip clip)
    {
        foreach (var restricted in Sounds.RestrictedSounds)
        {
            if (restricted.soundInfo.SoundPath != clip.Name) continue;
            var now = Clock.Elapsed;
            if (now - restricted.lastTimePlayed < restricted.interval) return true;
            restricted.lastTimePlayed = now;
            return false;
        }
        return false;
    }

    static bool LevelIsOverFor(AudioClip clip)
    {
        if (GameplayCommons.instance is not { levelStateController.GameplayStopped: true }) return false;
        foreach (var sound in Sounds.SoundsToIgnoreWhenLevelIsFinished)
            if (sound.SoundPath == clip.Name) return true;
        return false;
    }

    public static AudioClip? GetRandomAudioclipFromArray(SoundInfo[] audioClips) => Dice.Pick(audioClips).AudioClip;

    void Play(SoundInfo sound, float volume = 1, float spread = 0)
    {
        if (!soundMuted) playGameplaySound(sound.AudioClip, volume, spread);
    }

    void PlayOneOf(SoundInfo[] sounds, float volume = 1, float spread = 0, float pitchShift = 0)
    {
        if (!soundMuted) playGameplaySound(GetRandomAudioclipFromArray(sounds), volume, spread, pitchShift);
    }

    /// <summary>Is sound on, and has the gap since the last time passed? If so, it notes the time.</summary>
    static bool MayPlay(ref float lastTimePlayed, float gap) => !soundMuted && HasPassed(ref lastTimePlayed, gap);

    static bool HasPassed(ref float lastTimePlayed, float gap)
    {
        if (MathF.Abs(Clock.PhysicsTime - lastTimePlayed) < gap) return false; // Abs: a new scene may set the clock back
        lastTimePlayed = Clock.PhysicsTime;
        return true;
    }

    // --- guns ---

    public void PlayMachinegunShotSound() => Play(Sounds.machinegunShot, 1, 0.3f);
    public void PlayMinigunShotSound() => Play(Sounds.minigunShot, 0.75f, 0.3f);
    public void PlayShotgunShotSound() => Play(Sounds.shotgunFire, 0.6f, 0.1f);
    public void PlayCannonShotSound() => Play(Sounds.cannonFire, 0.7f);
    public void PlayHomingMissileShotSound() => Play(Sounds.homingMissileLaunch, 0.8f);
    public void PlayRailgunShotSound() => Play(Sounds.railgunShotSnd);
    public void PlayRicochetShotSound() => Play(Sounds.ricochetShot);
    public void PlayRicochetBounceSound() => Play(Sounds.ricochetBounce);
    public void PlayBlasterShotSound()
    {
        if (MayPlay(ref lastTimePlayedBlasterShotSound, hitSoundTimeout)) Play(Sounds.blasterShot, 0.95f, 0.3f);
    }
    public void PlayFlamethrowerStartSound() => Play(Sounds.flamethrowerStart, 1, 0.1f);
    public void PlayMinePlaceSound() => Play(Sounds.minePlaceSnd);
    public void PlayCantPlaceMineSound() => Play(Sounds.cantPlaceMine);
    public void PlayWeaponSwitchSound() => Play(Sounds.weaponSwitchSnd);
    public void PlayLaserStartSound() => PlayBeamStart(ref laserStartAudioSource, Sounds.laserStart);
    public void PlayPrismStartSound() => PlayBeamStart(ref prismStartAudioSource, Sounds.prismStart);

    /// <summary>A beam that flickers on and off starts only once.</summary>
    void PlayBeamStart(ref AudioSource? source, SoundInfo sound)
    {
        if (soundMuted) return;
        source ??= Owner.Add(new AudioSource { Clip = sound.AudioClip, Volume = 0.7f });
        if (!source.IsPlaying) source.Play();
    }

    // --- explosions, hits and breakage ---

    public void PlayExplosionSound(float volumeFactor = 1) => PlayOneOf(Sounds.explosions, volumeFactor);
    public void PlaySpawnerExplosionSound() => Play(Sounds.spawnerExplosion, 1.2f);
    public void PlaySleeveFallSound() => PlayOneOf(Sounds.sleeves, 0.28f, 0.1f, pitchShift: -0.2f);
    public void PlaySparkSound() => PlayOneOf(Sounds.sparkSounds, 0.66f, 0.1f);
    public void PlayRicochetSound() => PlayOneOf(Sounds.ricochetSounds, Dice.Range(0.17f, 0.3f), 0.1f);
    public void PlayBrickSound()
    {
        if (MayPlay(ref lastTimePlayedBrickSound, hitSoundTimeout)) Play(Sounds.brickSound, 1, 0.1f);
    }
    public void PlayCrateCrashSound()
    {
        if (MayPlay(ref lastTimePlayedCrateCrashSound, hitSoundTimeout)) Play(Sounds.crateCrash, 1, 0.1f);
    }
    public void PlayCrateFreezeSound() => Play(Sounds.freezing);
    public void PlayUnfreezeSound() => Play(Sounds.unfreeze);
    public void PlayCatchingFireSound()
    {
        if (MayPlay(ref lastTimePlayedCatchingFireSound, catchingFireSoundTimeout)) Play(Sounds.catchingFlame, 0.75f);
    }

    public void PlayEnemyHitSound(DamageTypes damageType)
    {
        // MayPlay first: it notes the time, so that a hit without a sound delays the next sound too.
        if (!MayPlay(ref lastTimePlayedEnemyHitSound, hitSoundTimeout) || ignoreHitSoundWeapons.Contains(damageType)) return;
        PlayOneOf(Sounds.enemyHitSounds, hitSoundsVolume, 0.3f);
    }

    // Hits on obstacles. The master of a match tells the other players even of those too far away to be heard here (heard: false)

    public void PlayBulletHitObstacleSound(DamageTypes damageType, bool networkPropagate = false, bool heard = true)
    {
        if (damageType != DamageTypes.bulletDamage || !HasPassed(ref lastTimePlayedObstacleHitSound, hitSoundTimeout)) return;
        if (heard) Play(Sounds.bulletHitObstacle, 0.8f, 0.3f);
        if (networkPropagate) TellOtherPlayers(NetworkSoundType.ObstacleHit, 0);
    }

    public void PlayBarrelHitSound(DamageTypes damageType, bool networkPropagate = false, bool heard = true)
    {
        if (ignoreHitSoundWeapons.Contains(damageType) || !HasPassed(ref lastTimePlayedBarrelHitSound, hitSoundTimeout)) return;
        if (heard) Play(Sounds.barrelHit, 1, 0.3f);
        if (networkPropagate) TellOtherPlayers(NetworkSoundType.BarrelHit, (int)damageType);
    }

    public void PlayCrateHitSound(DamageTypes damageType, bool networkPropagate = false, bool heard = true)
    {
        if (ignoreHitSoundWeapons.Contains(damageType) || !HasPassed(ref lastTimePlayedCrateHitSound, hitSoundTimeout)) return;
        if (heard) Play(Sounds.crateHit, 1, 0.3f);
        if (networkPropagate) TellOtherPlayers(NetworkSoundType.CrateHit, (int)damageType);
    }

    /// <summary>They hear it even if this player has muted the sound.</summary>
    static void TellOtherPlayers(NetworkSoundType sound, int metadata)
    {
        if (Mode == GameplayMode.SkirmishLevel)
            GameplayCommons.instance?.NetplayMultiplayerController?.RaiseSoundEvent(sound, (short)metadata);
    }

    // --- the battle ---

    public void PlayEnemySpawnSound() => Play(Sounds.enemySpawn);
    public void PlayEnemyEmojiSound() => Play(Sounds.enemyEmojiSound, 0.75f, 0.1f);
    public void PlayBombBeepSound() => Play(Sounds.bombBeep, 0.25f);
    public void PlayThunderSound() => Play(Sounds.thunder, 1, 0.2f);
    public void PlayPortalTeleportSound() => Play(Sounds.PortalTeleport, 0.5f);
    public void PlayAirstrikeAffirmativeSound() => PlayOneOf(Sounds.AirstrikeAffirmativeSounds);
    public void PlayFightVoiceSound() => Play(Sounds.fightVoice);
    /// <summary>For a tap that sends the tank somewhere. Bullet time does not lower its pitch.</summary>
    public void PlayGotoSound()
    {
        if (!soundMuted) playGameplaySound(Sounds.SimpleControlsGoTo.AudioClip, 0.35f, ignoreBulletTime: true);
    }

    /// <summary>Every frame.</summary>
    public void UpdateEngineSound(bool tankMoving) =>
        (tankMoving ? tankEngineRevvingLoopingSoundController : tankEngineIdlingLoopingSoundController).Ping();

    // --- pickups and prizes ---

    public void PlayBonusPickupSound() => Play(Sounds.bonusPickup);
    public void PlayRadarBonusSound() => Play(Sounds.radarBonusPickup);
    public void PlayBonusWearoffSound() => Play(Sounds.bonusWearoff);
    public void PlayAmmoPickupSound() => Play(Sounds.ammoPickup, 0.7f);
    public void PlayHealthPickupSound() => Play(Sounds.healthPickup);
    public void PlayCoinPickupSound() => Play(Sounds.coinPickup, 1, 0.2f);
    public void PlayCoinCountSound()
    {
        if (MayPlay(ref lastTimePlayedCoinCountSound, coinCountSoundTimeout)) PlayOneOf(Sounds.coinSounds, 0.85f);
    }
    public void PlayPrizeDropSound()
    {
        if (MayPlay(ref lastTimePlayedPrizeDropSound, prizeDropSoundTimeout)) Play(Sounds.prizeDrop, 1, 0.1f);
    }
    public void PlayPrizeBoxPopSound() => Play(Sounds.prizeBoxPop, 0.8f, 0.1f);
    public void PlayPrizePunchSound() => Play(Sounds.prizePunch, 1, 0.2f);
    public void PlayPrizeBreakSound() => Play(Sounds.prizeBreak);
    public void PlayFireworkSound() => Play(Sounds.fireworkSound, 1, 0.2f);
    public void PlayFirecrackerSound() => Play(Sounds.firecracker, 1, 0.2f);
    public void PlayRewadWinSound() => Play(Sounds.rewadWinSound);
    public void PlayNewAchievementSound() => Play(Sounds.newAchievement);

    // --- menus ---

    public void PlayButtonClickSound() => PlayInterfaceSound(Sounds.buttonClick);
    public void PlayLevelSelectSound() => PlayInterfaceSound(Sounds.levelSelect);

    void PlayInterfaceSound(SoundInfo sound)
    {
        if (soundMuted) return;
        interfaceSoundsAudioSource.Clip = sound.AudioClip;
        interfaceSoundsAudioSource.Play();
    }

    public void PlayNotAvailableSound() => Play(Sounds.notAvailable);
    public void PlayShopBuySound() => Play(Sounds.shopBuy, 0.75f);
    public void PlayPerksSpinSound()
    {
        if (MayPlay(ref lastTimePlayedPerksSpinSound, perkSpinSoundTimeout)) Play(Sounds.PerksSpin, 0.6f, 0.05f);
    }
    public void PlayTileSetInSound()
    {
        if (MayPlay(ref lastTimePlayedTileSetIn, tileSetInSoundTimeout)) Play(Sounds.tileSetIn, 0.75f, 0.05f);
    }
    public void PlaySwooshInSound()
    {
        if (MayPlay(ref lastTimePlayedSwooshInSound, swooshInSoundTimeout)) Play(Sounds.swooshIn);
    }
    public void PlayShooshOutSound() => Play(Sounds.swooshOut);
}
