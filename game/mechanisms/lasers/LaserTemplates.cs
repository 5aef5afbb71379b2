using static Bravura.Game.DestructableObstacleController;
using static Bravura.Game.DestructableObstacleTypes;

namespace Bravura.Game;

/// <summary>The lasers of a level, their mirrors and targets. All face up; those with a body lose it unless their record lets them move.</summary>
static class LaserTemplates
{
    const float Side = 0.92f; // a laser's own collider must end before its muzzle

    static SpriteRenderer Casing(string picture) => new(picture) { Layer = SortingLayers.Walls, Shadow = 8 };
    static SpriteRenderer ColoredPart(string picture) => new($"{picture}/player") { Layer = SortingLayers.Walls, Order = 1 };

    static SceneObject Tagged(this SceneObject it, string tag)
    {
        it.Tag = tag;
        return it;
    }

    [Template("Templates/LaserHazard2D")]
    static SceneObject Hazard()
    {
        var top = ColoredPart("laser-hazard-top");
        var warning = new LineRenderer { Layer = SortingLayers.LaserRailgunBeams, Enabled = false };
        return new("LaserHazard2D", layer: "DestructableObstacles")
        {
            new BoxCollider(Side),
            Casing("laser-hazard"),
            Housing(laserHazard),
            new LaserHazardController { UpperLayer = top, Warning = warning },
            new SceneObject("UpperLayer") { top },
            new SceneObject("Warning") { warning },
        };
    }

    [Template("Templates/LaserShooter2D")]
    static SceneObject Shooter()
    {
        var top = ColoredPart("laser-shooter-top");
        return new("LaserShooter2D", layer: "DestructableObstacles")
        {
            new Body(),
            new BoxCollider(Side),
            Casing("laser-shooter"),
            Housing(laserShooter),
            new LaserShooterController { UpperLayer = top },
            new SceneObject("UpperLayer") { top },
        };
    }

    // --- mirrors ---

    static SceneObject Mirror(string picture, Collider collider) => new(picture, layer: "DestructableObstacles")
    {
        new Body(), collider, Casing(picture), Housing(laserMirror), new LaserMirrorController(),
    };

    /// <summary>Only its glass reflects. That faces the top left and runs through the middle, so that a beam stays in the middle of its cells.</summary>
    [Template("Templates/Walls/LaserMirror2D")]
    static SceneObject SlantedMirror()
    {
        var mirror = Mirror("laser-mirror", new CornerCollider(0.88f, right: 1, up: -1) { Offset = new(0.02f, -0.02f) });
        mirror.Add(new SceneObject("NestedMirror", layer: "DestructableObstacles", rotation: 45)
        {
            new BoxCollider(1.2f, 0.06f) { Offset = new(0, -0.03f) },
        }.Tagged(Tags.Mirror));
        return mirror;
    }

    [Template("Templates/Walls/LaserMirrorRound2D")]
    static SceneObject RoundMirror() => Mirror("laser-mirror-round", new CircleCollider(0.48f)).Tagged(Tags.Mirror);

    [Template("Templates/Walls/LaserMirrorSquare2D")]
    static SceneObject SquareMirror() => Mirror("laser-mirror-square", new BoxCollider(Side)).Tagged(Tags.Mirror);

    // --- targets ---

    static SceneObject Target(string picture, Collider collider)
    {
        var eye = ColoredPart("laser-target-top");
        return new(picture, layer: "DestructableObstacles")
        {
            new Body(),
            collider,
            Casing(picture),
            Housing(laserTarget),
            new LaserShooterTargetController { UpperLayerSprite = eye },
            new SceneObject("UpperLayerSprite") { eye },
        };
    }

    /// <summary>Only a beam from the front lights it.</summary>
    [Template("Templates/Gameplay/LaserShooterTarget")]
    static SceneObject DirectionalTarget()
    {
        var target = Target("laser-target", new BoxCollider(Side, 0.8f) { Offset = new(0, -0.06f) });
        target.Add(new SceneObject("TargetCollider", layer: "DestructableObstacles", y: 0.38f)
        {
            new BoxCollider(0.7f, 0.12f),
        }.Tagged(Tags.LaserShooterTarget));
        return target.Wearing("laser-target").DyedLike(target.Need<SpriteRenderer>("UpperLayerSprite")); // it serves both looks
    }

    [Template("Templates/Gameplay/RoundLaserShooterTarget2D")]
    static SceneObject RoundTarget() => Target("laser-target-round", new CircleCollider(0.48f)).Tagged(Tags.LaserShooterTarget);

    [Template("Templates/Gameplay/FullSquareLaserShooterTarget2D")]
    static SceneObject SquareTarget() => Target("laser-target-square", new BoxCollider(Side)).Tagged(Tags.LaserShooterTarget);

    // --- beams ---

    [Template("Templates/LaserHazardBeamGraphics")]
    [Template("Templates/LaserShooterBeamGraphics")]
    static SceneObject Beam()
    {
        var band = new LineRenderer { Layer = SortingLayers.LaserRailgunBeams, Sprite = Sprite.Need("beam-level") };
        return new("LevelBeam") { band, new NewLaserBeamEffect { Band = band }, BeamCore.Of(band, width: 0.07f) };
    }

    [Template("Templates/Effects/BeamHitPoint")]
    static SceneObject Flare() => new("BeamHitPoint")
    {
        new SpriteRenderer("beam-end") { Layer = SortingLayers.LaserRailgunBeams, Order = 1, Size = new(0.11f, 0.11f) },
        new BeamHitPointController(),
    };
}
