using static Bravura.Game.ControlledBombLevelItemMetadata;

namespace Bravura.Game;

/// <summary>A bomb that a switch arms, for good. It ticks and bursts; any blast sets it off at once.</summary>
public class ControlledBombController : ComponentWithMetadata
{
    const float tickTockInterval = 0.25f; // seconds
    const float Impulse = 5, Radius = 2.2f;

    public static List<ControlledBombController> allControlledBombs = [];

    public required SceneObject Picture;
    public required SpriteRenderer UpperLayer;

    float delay, tickTockTimestamp;
    float? triggeredTimestamp;
    bool soundTick = true, exploded;

    [Template("Templates/Gameplay/ControlledBomb2D")]
    static SceneObject Template()
    {
        var dial = new SpriteRenderer("controlled-bomb-top/player") { Layer = SortingLayers.Walls, Order = 1 };
        var picture = new SceneObject("Picture")
        {
            new SpriteRenderer("controlled-bomb") { Layer = SortingLayers.Walls, Shadow = 8 },
            new SceneObject("UpperLayer") { dial },
        };
        return new("ControlledBomb2D", layer: "DestructableObstacles") // pushed about like a barrel
        {
            new Body { Mass = 2, Drag = 8, Freeze = Freeze.Rotation },
            new CircleCollider(0.43f),
            new ControlledBombController { Picture = picture, UpperLayer = dial },
            picture,
        };
    }

    public static void ResetAllControlledBombs() => allControlledBombs = [];

    public override void Init(EditorItemMetadata metadata)
    {
        base.Init(metadata);
        allControlledBombs.Add(this);
        delay = Math.Clamp((metadata.controlledBombLevelItemMetadata ?? new()).Delay, DelayMin, DelayMax);
        Effects.CreateSpawnerSpawnEffect(Owner.Position);
        UpperLayer.Tint = ItemColor;
    }

    public override void ProcessToggle()
    {
        if (triggeredTimestamp != null) return;
        triggeredTimestamp = tickTockTimestamp = Clock.PhysicsTime;
        Sound.PlayBombBeepSound();
    }

    protected override void Update()
    {
        if (PitfallTileController.WayDown(Owner.Position2D) != null)
        {
            ForceExplosion(); // it was pushed over a pit
            return;
        }
        if (triggeredTimestamp is not { } armed) return;
        if (Clock.PhysicsTime > armed + delay) ForceExplosion();
        else if (Clock.PhysicsTime >= tickTockTimestamp + tickTockInterval) Tick();
    }

    void Tick()
    {
        ControlsAnimator.BumpControl(Picture);
        Blink(UpperLayer, 0.2f);
        tickTockTimestamp = Clock.PhysicsTime;
        Sound.playGameplaySound(soundTick ? Sounds.bombTick : Sounds.bombTock);
        soundTick = !soundTick;
    }

    public void ForceExplosion()
    {
        if (exploded) return;
        exploded = true;
        var at = Owner.Position;
        Owner.Destroy(); // before the blast, which would push it
        new Blast(GlobalBalance.GetExplBarrelDamage(), Impulse, Radius)
        {
            DamageType = DamageTypes.explosiveBarrelDamage,
            Silent = true,
            Wave = true,
        }.GoOff(at);
        Sound.PlaySpawnerExplosionSound();
    }

    /// <summary>A blast sets off the bombs in its reach, and theirs the next ones: a whole chain within this call.</summary>
    public static void ProcessExplosion(Vector3 center, float radius)
    {
        foreach (var bomb in allControlledBombs)
            if (bomb.IsAlive() && Vector2.Distance(bomb.Owner.Position2D, center.XY()) < radius) bomb.ForceExplosion();
    }
}
