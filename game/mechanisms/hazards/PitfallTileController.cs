using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

/// <summary>Cracked floor that gives way when something comes near or a blast reaches it. Cracked or open, it pulls things in and swallows them.</summary>
public class PitfallTileController : Component, FlashableItem
{
    const float CrumbleDistance = 0.4f; // under the player it gives way as soon as it pulls
    const float RimDistance = 0.35f; // nearer to the middle, the player's tracks have no hold
    const float CrumbleTime = 1, TiltedCrumbleTime = 0.75f; // seconds
    const float SameLine = GRID_SIZE / 10;

    public static List<PitfallTileController> allPitfallTiles = [];

    public required SpriteRenderer Ground, FarWall, FallingTileAnimationSR;

    AttractorController attractorController = null!;
    ItemFlasher itemFlasher = null!;

    public bool Crumbled { get; private set; }

    [Template("Templates/Gameplay/PitfallTile")]
    static SceneObject Template()
    {
        var ground = new SpriteRenderer("pit-cracks") { Layer = SortingLayers.Pits };
        var farWall = new SpriteRenderer("pit-wall") { Layer = SortingLayers.Pits, Order = 1, Enabled = false };
        var piece = new SpriteRenderer { Layer = SortingLayers.Pits, Order = 2, Size = new(GRID_SIZE), Enabled = false };
        return new("PitfallTile", layer: "PitfallTile")
        {
            new BoxCollider(1) { Trigger = true }, // for enemies: they choose ways that it does not cross
            ground,
            new PitfallTileController { Ground = ground, FarWall = farWall, FallingTileAnimationSR = piece },
            new SceneObject("FarWall") { farWall },
            new SceneObject("FallingTileAnimationGO") { piece },
        };
    }

    public static void ResetAllPitfallTiles() => allPitfallTiles = [];

    protected override void Started()
    {
        allPitfallTiles.Add(this);
        (itemFlasher, attractorController) = (new(this), new(Owner));
    }

    protected override void Update()
    {
        itemFlasher.Update();
        if (Gameplay.levelStateController.GameplayStopped || !attractorController.UpdateAndCheckAttractedAnything()) return;
        foreach (var near in attractorController.tooCloseEntities)
        {
            if (near._gameplayEntity.ProcessPitfall()) Sound.PlayAt(Owner.Position, Sounds.pitfallSound, 0.5f);
            ProcessTileFalloffAnimation();
        }
        foreach (var near in attractorController.entitiesInProximity)
            if (near._gameplayEntity == Player || near._currentDistance < CrumbleDistance) ProcessTileFalloffAnimation();
    }

    public void FlashItem() => FallingTileAnimationSR.Flash = true;
    public void UnflashItem() => FallingTileAnimationSR.Flash = false;

    // --- crumbling ---

    void ProcessTileFalloffAnimation()
    {
        if (Crumbled) return;
        Crumbled = true;
        var at = Owner.Position;
        Sound.PlayAt(at, Sounds.pitfallFalloff);
        Gameplay.ProcessLevelItemChange(at.X / GRID_SIZE, Gameplay.currentLevel.Count - 1 - at.Y / GRID_SIZE, EditorCharsHolder.VoidChar);
        ShowHole();
        DropFloor();
        itemFlasher.Flash(fromSelection: false);
    }

    /// <summary>Holes one above the other become one: only the uppermost shows a far wall.</summary>
    void ShowHole()
    {
        (Ground.Sprite, Ground.Size) = (Sprite.Need("pit-depth"), new(GRID_SIZE * 1.02f)); // no seam between two
        FarWall.Enabled = HoleAt(Vector2.UnitY) == null;
        if (HoleAt(-Vector2.UnitY) is { } below) below.FarWall.Enabled = false;

        PitfallTileController? HoleAt(Vector2 way) =>
            allPitfallTiles.Find(pit => pit.Crumbled && Vector2.Distance(pit.Owner.Position2D, Owner.Position2D + way * GRID_SIZE) < SameLine);
    }

    void DropFloor()
    {
        var piece = FallingTileAnimationSR;
        piece.Enabled = true;
        piece.Sprite = (Gameplay._tilesType switch
        {
            TileMap.TilesType.WinterTiles => App.Sprites.SnowTile,
            TileMap.TilesType.DesertTiles => App.Sprites.DesertTile,
            _ => App.Sprites.GrassTile,
        })._Sprite;
        var tumbled = TiltedLook ? Angles.TurnZ(Dice.Range(0f, 360f)) : PitfallAnimationController.AnyOrientation();
        PitfallAnimationController.Tumble(piece, tumbled, TiltedLook ? TiltedCrumbleTime : CrumbleTime).Then(() => piece.Enabled = false);
    }

    // --- all pits ---

    /// <summary>A blast makes the tiles in its reach fall.</summary>
    public static void ProcessExplosion(Vector3 center, float radius)
    {
        foreach (var pit in allPitfallTiles)
            if (pit.IsAlive() && Vector2.Distance(pit.Owner.Position2D, center.XY()) < radius) pit.ProcessTileFalloffAnimation();
    }

    /// <summary>Is there a pit within that distance, on both axes?</summary>
    public static bool CheckPitfallsNear(Vector3 position, float distance)
    {
        foreach (var pit in allPitfallTiles)
        {
            if (!pit.IsAlive()) continue;
            var way = Vector2.Abs(pit.Owner.Position2D - position.XY());
            if (way.X <= distance && way.Y <= distance) return true;
        }
        return false;
    }

    /// <summary>From a place inside the rim of a pit to its middle; none on firm ground.</summary>
    public static Vector2? WayDown(Vector2 position)
    {
        foreach (var pit in allPitfallTiles)
            if (pit.IsAlive() && Vector2.Distance(pit.Owner.Position2D, position) < RimDistance) return pit.Owner.Position2D - position;
        return null;
    }

    /// <summary>Is it wedged between two pits? Pulled both ways, it would never reach the middle of either.</summary>
    public static bool CheckForcedPitfall(GameplayEntity entity)
    {
        if (entity.GetRigidBody2D() is not { } body) return false;
        int inColumn = 0, inRow = 0;
        foreach (var pit in allPitfallTiles)
        {
            var way = Vector2.Abs(pit.Owner.Position2D - body.Position);
            if (way.X >= GRID_SIZE || way.Y >= GRID_SIZE) continue;
            if (way.X < SameLine) inColumn++;
            else if (way.Y < SameLine) inRow++;
        }
        return inColumn >= 2 || inRow >= 2;
    }
}
