namespace Bravura.Game;

// One kind of weather stays over the view of its level
public partial class EffectsSpawner
{
    const float ThunderChance = 0.001f; // a frame: about every 17 seconds
    const float TiltedCover = 1.3f, SnowstormForce = 3; // a tilted view reaches farther

    ParticleSystem? rainDropParticleSystem, rainFallParticleSystem, snowParticleSystem, WindlinesStormy, CloudsStormy;
    bool StopRainFlag;

    /// <summary>The level has weather. Such levels get no secret room.</summary>
    public bool WeatherSystemActive { get; private set; }

    bool IsWeather(ParticleSystem system) => system == rainDropParticleSystem || system == rainFallParticleSystem || system == snowParticleSystem;

    void MakeWeather(EffectsSpawnerPreset preset)
    {
        WeatherSystemActive = true;
        switch (preset)
        {
            case EffectsSpawnerPreset.GameplayWithRain when TiltedLook:
                rainDropParticleSystem = MakeDownpour(Templates.RainHard, rates: (0, 300), changes: (5, 10));
                break;
            case EffectsSpawnerPreset.GameplayWithSnow when TiltedLook:
                snowParticleSystem = MakeDownpour(Templates.SnowHard, rates: (100, 350), changes: (2, 5));
                if (CloudsStormy != null) snowParticleSystem.Gravity = new(SnowstormForce, 0);
                break;
            case EffectsSpawnerPreset.GameplayWithRain:
                rainDropParticleSystem = Make(Templates.RainDropParticleSystemEffect);
                rainFallParticleSystem = Make(Templates.RainFallParticleSystemEffect);
                MakeClouds();
                int rate = Dice.Range(600, 1000);
                rainDropParticleSystem.Rate = rate;
                rainFallParticleSystem.Rate = rate / 6; // whole drops
                CoverView(rainDropParticleSystem);
                CoverView(rainFallParticleSystem);
                break;
            case EffectsSpawnerPreset.GameplayWithSnow:
                snowParticleSystem = Make(Templates.SnowParticleSystemEffect);
                MakeClouds();
                snowParticleSystem.Rate = Dice.Range(200, 1000);
                CoverView(snowParticleSystem);
                break;
            default:
                WindlinesStormy = (preset switch
                {
                    EffectsSpawnerPreset.GameplayWithStormyWindGreenLeaves => Templates.WindlinesStormy,
                    EffectsSpawnerPreset.GameplayWithStormyWindYellowLeaves => Templates.WindlinesStormyAutumn,
                    EffectsSpawnerPreset.GameplayWithStormyWindNoLeaves => Templates.WindlinesStormyNoLeaves,
                    _ => Templates.WindlinesSimple,
                }).Spawn().Need<ParticleSystem>();
                foreach (var system in WindlinesStormy.Owner.GetAllBelow<ParticleSystem>()) CoverView(system);
                break;
        }
    }

    ParticleSystem MakeDownpour(TemplateInfo template, Spread rates, Spread changes)
    {
        var downpour = Make(template);
        downpour.Owner.Add(new WeatherDrift(downpour, rates, changes));
        CoverView(downpour);
        MakeClouds();
        return downpour;
    }

    void MakeClouds()
    {
        if (!Dice.Chance(0.5f)) return;
        CloudsStormy = Templates.CloudsStormy.Spawn().Need<ParticleSystem>();
        CoverView(CloudsStormy);
    }

    /// <summary>The templates fill a view of 5 units.</summary>
    static void CoverView(ParticleSystem weather) => weather.Box *= TiltedLook ? TiltedCover : Gameplay.cameraController.initialCameraOrtoSize / 5;

    /// <summary>The clouds stay.</summary>
    public void StopRain() => StopRainFlag = true;

    void UpdateWeather()
    {
        if (GameplayCommons.instance is not { } level) return;
        level.isRaining = rainDropParticleSystem != null;
        if (!WeatherSystemActive) return;
        if (level.isRaining) LetItThunder(level);
        bool over = level.levelStateController.GameplayStopped && level.playersTankController.PlayerDead;
        KeepInView(ref snowParticleSystem, over);
        KeepInView(ref WindlinesStormy, over);
        KeepInView(ref CloudsStormy, over);
        KeepInView(ref rainDropParticleSystem, over || StopRainFlag);
        KeepInView(ref rainFallParticleSystem, over || StopRainFlag);
    }

    static void KeepInView(ref ParticleSystem? weather, bool over)
    {
        if (weather == null) return;
        if (over)
        {
            weather.Owner.Destroy();
            weather = null;
        }
        else weather.Owner.Position2D = Camera.Main!.Owner.Position2D;
    }

    /// <summary>Never in slowed or standing time.</summary>
    static void LetItThunder(GameplayCommons level)
    {
        if (Clock.Scale != App.GameSpeed || !Dice.Chance(ThunderChance)) return;
        level.gameplayUIController.FlashScreen(force: false);
        Sound.PlayThunderSound();
    }
}
