namespace Bravura.Game;

/// <summary>Glows while the beam of its shooter hits it, and toggles the things it is linked to.</summary>
public class LaserShooterTargetController : ComponentWithMetadata
{
    /// <summary>It toggles each time that it is lit, or also each time that it goes dark.</summary>
    public enum LaserShooterTargetType { Toggle, Hold }

    const int activationCounterMax = 3; // frames that it glows on after a hit
    const float Dim = 0.55f, Bright = 1.2f;
    const float Swelling = 1.2f, SettleTime = 0.4f;

    public required SpriteRenderer UpperLayerSprite;

    Color dimmedColor, activeColor;
    int activationCounter;
    bool initialized, holds, currentToggleActionIsActivate = true;

    public bool IsLit { get; private set; }

    public override void Init(EditorItemMetadata metadata)
    {
        if (initialized) return;
        initialized = true;
        base.Init(metadata);
        holds = metadata.laserShooterTargetLevelItemMetadata?.laserShooterTargetType == LaserShooterTargetType.Hold;
        UpperLayerSprite.Tint = dimmedColor = new(Dimmed(ItemColor.R), Dimmed(ItemColor.G), Dimmed(ItemColor.B));
        activeColor = ItemColor * new Color(Bright, Bright, Bright);
        Owner.SetupMovableLevelItem(metadata);

        static float Dimmed(float channel) => MathF.Round(channel * Dim * 255) / 255;
    }

    /// <summary>In each frame in which the beam hits it.</summary>
    public void ProcessLaserHit()
    {
        if (!Gameplay.LevelFullyInitialized) return; // nothing is linked yet: this toggle would be lost, and on and off swapped ever after
        if (activationCounter == 0)
        {
            setAffectedItemsActive(holds || currentToggleActionIsActivate);
            currentToggleActionIsActivate = !currentToggleActionIsActivate;
        }
        activationCounter = activationCounterMax;
    }

    protected override void Update()
    {
        if (activationCounter == 0 || LaserShooterController.AllRest) return; // a revival puts the beams out for a moment, which does not count
        if (!IsLit) LightUp();
        IsLit = --activationCounter > 0;
        if (!IsLit) GoDark();
    }

    void LightUp()
    {
        (UpperLayerSprite.Tint, UpperLayerSprite.Owner.Scale) = (Color.White, Swelling);
        UpperLayerSprite.TintTo(activeColor, SettleTime);
        UpperLayerSprite.Owner.ScaleTo(1, SettleTime);
    }

    void GoDark()
    {
        Tween.KillAll(UpperLayerSprite);
        Tween.KillAll(UpperLayerSprite.Owner);
        (UpperLayerSprite.Tint, UpperLayerSprite.Owner.Scale) = (dimmedColor, 1);
        if (holds) setAffectedItemsActive(false);
    }

    /// <summary>They are toggled either way; only the sound differs.</summary>
    void setAffectedItemsActive(bool on)
    {
        Play(on ? Sounds.laserTargetEnabled : Sounds.laserTargetDisabled);
        FireToggleEvent();
    }

    /// <summary>It falls or is crushed.</summary>
    public void ShutDown()
    {
        Owner.GetAllBelow<Collider>().ForEach(collider => collider.Enabled = false);
        if (activationCounter == 0) return;
        (activationCounter, IsLit) = (0, false);
        GoDark();
    }
}
