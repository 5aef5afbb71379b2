namespace Bravura.Game;

// Effects over the interface and celebrations. A widget's place in the world is the place of its effect.
public partial class EffectsSpawner
{
    const float CoinSize = 0.356f; // in a view of 5 units
    static readonly Vector2 coinScatter = new(2.316746f, 0.4561931f);
    static readonly Color[] fireworksColors = [new(1, 0, 0), new(0, 1, 0), new(0, 1, 1), new(1, 0, 1), Color.Parse("#FFEB04")];
    static readonly TemplateInfo[] fireworkTemplates =
        [Templates.FireworkBlue, Templates.FireworkGreen, Templates.FireworkPurple, Templates.FireworkRed, Templates.FireworkYellow];
    static readonly TemplateInfo[] confettiTemplates =
    [
        Templates.ConfettiBlastBlue, Templates.ConfettiBlastGreenYellow, Templates.ConfettiBlastOrangeGreen,
        Templates.ConfettiBlastOrangePurple, Templates.ConfettiBlastRainbow, Templates.ConfettiBlastRed,
    ];

    ParticleSystem overUIFlareParticleSystem = null!, overUICoinFlyoffParticleSystem = null!;
    ParticleSystem OverUIAmmoBarFlyoffParticleSystem = null!, OverUIHPBarFlyoffParticleSystem = null!;
    ParticleSystem fireworksParticleSystem = null!, LevelCompleteFireworksFlareParticleSystem = null!, PrizeCoinPickupParticleSystem = null!;
    ParticleSystem purchaseParticleSystem = null!, UpgradeAvailableFalloffParticleSystem = null!,
        wireSparkParticleSystem = null!, UpgradesSparkFlareParticleSystem = null!;
    ParticleSystemWrapper[] fireworkWrappers = [], confettiWrappers = [];
    bool overUIcoinSizeSet;

    public void SpawnOverUIFlare(Vector3 coords) => Show(overUIFlareParticleSystem, coords, 1);

    public void SpawnOverUIHPBarFlyoffEffect(Vector3 coords) => SpawnBarFlyoff(OverUIHPBarFlyoffParticleSystem, coords);
    public void SpawnOverUIAmmoBarFlyoffEffect(Vector3 coords) => SpawnBarFlyoff(OverUIAmmoBarFlyoffParticleSystem, coords);

    void SpawnBarFlyoff(ParticleSystem segments, Vector3 coords)
    {
        if (DisableEffects) return;
        segments.Owner.Scale = Gameplay.cameraController.GetCameraDefaultScaleCoefficient();
        Emit(segments, coords, 1);
    }

    public void KillOverUIBarFlyoffEffects()
    {
        OverUIAmmoBarFlyoffParticleSystem.Clear();
        OverUIHPBarFlyoffParticleSystem.Clear();
    }

    /// <param name="xScale">How broadly the coins scatter.</param>
    public void SpawnOverUICoinFlyoffEffect(Vector3 coords, float xScale)
    {
        if (DisableEffects) return;
        var camera = Camera.Main!;
        var coins = overUICoinFlyoffParticleSystem;
        coins.Box = coinScatter * new Vector2(xScale, 1);
        coins.Owner.Rotation = camera.Owner.Rotation;
        if (!overUIcoinSizeSet)
        {
            coins.Size = camera.OrthoSize / 5 * CoinSize;
            overUIcoinSizeSet = true;
        }
        if (!TiltedLook && Stage.SceneName == Scenes.SCENECODE_GAMEPLAY && GameplayCommons.instance is { playersTankController.PlayerDead: true })
            coins.Owner.Scale = Gameplay.cameraController.GetCameraScaleCoefficient();
        Emit(coins, coords, 1);
    }

    public void SpawnUpgradeAvailableIndicatorFalloff(Vector3 coords) => Show(UpgradeAvailableFalloffParticleSystem, coords, 1);

    public void SpawnPurchaseEffect(Vector3 coords)
    {
        if (DisableEffects) return;
        Emit(purchaseParticleSystem, coords, 100);
        CreateFlareEffect(coords);
    }

    public void SpawnWireSparksEffect(Vector3 coords)
    {
        if (DisableEffects) return;
        Emit(wireSparkParticleSystem, coords, Dice.Range(7, 11));
        Emit(UpgradesSparkFlareParticleSystem, coords, 1);
    }

    public void SpawnPrizeCoinPickupEffect(Vector3 coords) => Show(PrizeCoinPickupParticleSystem, coords, Dice.Range(2, 6));

    /// <summary>Also while effects are off.</summary>
    public void CreateFlareEffect(Vector3 coords, float scaleFactor = 1) => Emit(LevelCompleteFireworksFlareParticleSystem, coords, 1);

    /// <summary>One rocket bursts somewhere in view; in the richer set every second one is a cracker full of confetti.</summary>
    public void SpawnFireworksEffect()
    {
        if (DisableEffects) return;
        var point = App.GetRandomFireworksPoint();
        bool cracker = Richer && Dice.Value <= 0.5f;
        if (cracker) Sound.PlayFirecrackerSound();
        else Sound.PlayFireworkSound();
        if (Richer)
        {
            Dice.Pick(cracker ? confettiWrappers : fireworkWrappers).Play(point);
            return;
        }
        fireworksParticleSystem.Owner.Scale = Dice.Range(0.5f, 0.8f);
        fireworksParticleSystem.Owner.Active = true;
        fireworksParticleSystem.StartTint = Dice.Pick(fireworksColors);
        Emit(fireworksParticleSystem, point, 100);
        CreateFlareEffect(point);
    }
}
