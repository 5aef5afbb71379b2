namespace Bravura.Game;

/// <summary>Burns the first thing in its way, every frame.</summary>
public class LaserBeam : Beam
{
    const float laserBeamWidth = 0.9f;
    const int particleEmitCounterMax = 4; // frames between two sparks

    static readonly Color beamColor = new(0, 1, 1), endColor = new(1, 0.92156863f, 0.015686275f);

    int particleEmitCounter;

    protected override WeaponTypes WeaponType => WeaponTypes.laser;
    public override LoopingSoundController FrySound => Sound.laserFryLoopingSoundController;
    protected override float[] PlayersDamage => PlayerBalance.LaserDamageValues;

    [Template("Templates/LaserBeam")]
    static SceneObject Template()
    {
        var band = new LineRenderer
        {
            Layer = SortingLayers.LaserRailgunBeams, Sprite = Sprite.Need("beam-laser"), StartTint = beamColor, EndTint = endColor,
        };
        return new("LaserBeam") { band, new LaserBeam(), BeamCore.Of(band, width: 0.12f) };
    }

    protected override void Created()
    {
        base.Created();
        generalPurposeLightProcessor = GeneralPurposeLightProcessor.For(Owner, intensity: 5, fadeOutSpeed: 40, range: 2);
    }

    public override void Initialize(Shooter shooter, bool bossWeapon, SimpleBullet.ShotDirection shotDirection)
    {
        base.Initialize(shooter, bossWeapon, shotDirection);
        FollowTurret();
    }

    protected override void FollowTurret()
    {
        var hit = Cast();
        var victim = hit == null ? default : Victim.OfBeam(hit.Owner);
        victim.ApplyDamage(DamageThisFrame, DamageTypes.laserDamage, WeaponType);
        CountFrame(hit: victim.IsTarget);
        Draw();
    }

    protected override void Draw()
    {
        var (from, to) = (line.Points[0], line.Points[1]);
        line.Scroll += 4 * Clock.Delta;
        Flicker(laserBeamWidth, 0.8f, 1.2f);
        Glow(from, to);
        Smoke();
        if (--particleEmitCounter >= 0) return;
        particleEmitCounter = particleEmitCounterMax;
        Effects.CreateBeamSparkEffect(Vector3.Lerp(from, to, Dice.Value), Color.White);
    }
}
