using static Bravura.Game.DestructableObstacleTypes;

namespace Bravura.Tests;

// What the bot does about mechanisms: it presses buttons, pushes boulders and mirrors, keeps off pits and waits for blinking beams.
public sealed partial class Bot
{
    const float PushPatience = 3;                      // seconds for one cell
    const float BeamReach = 0.65f, PitReach = 1.1f;    // world units

    SwitchPuzzle? puzzle;
    (SceneObject Piece, Vector2 To, Vector2 Way, float Until)? push;

    static IEnumerable<Vector2> Pits => PitfallTileController.allPitfallTiles.Select(it => it.Owner.Position2D);

    static ComponentWithMetadata Built(EditorItemMetadata record) => Gameplay.ComponentWithMetadataItems.Single(it => it.metadata == record);

    List<SceneObject> Pieces => [.. Obstacles(boulder), .. puzzle!.LooseMirrors.Select(it => Built(it).Owner)];

    /// <summary>To be called before anything has moved or crumbled: it reads the puzzle from the level as it is now.</summary>
    void StudyPuzzle()
    {
        var records = Gameplay.ComponentWithMetadataItems.ConvertAll(it => it.metadata);
        if (records.Count > 0) puzzle ??= new(new([.. Gameplay.currentLevel]), records);
    }

    SwitchPuzzle.State PuzzleState(IntVector2 here) => new(here,
        puzzle!.Buttons.Select((button, i) => ((GameplayButtonController)Built(button)).IsPressed ? 1 << i : 0).Sum(), [.. Pieces.Select(Cell)]);

    /// <summary>A gate that is shut only because a tank blocks the laser beam counts as open.</summary>
    void MarkPitsAndGates(BotMap map)
    {
        foreach (var pit in PitfallTileController.allPitfallTiles) map[Cell(pit.Owner)] = 0;
        foreach (var gate in puzzle?.ClosedGates(PuzzleState(default)) ?? []) map[gate] = 0;
    }

    /// <summary>The bot is already on the cell of the move: it drives to the middle of that, and then pushes the piece, if there is one.</summary>
    void Make(SwitchPuzzle.Move move)
    {
        var (stand, to) = (move.Stand.Position.XY(), move.To.Position.XY());
        way.Enqueue(stand);
        if (move.Piece is { } piece) push = (Pieces[piece], to, (to - stand).Unit(), Clock.PhysicsTime + PushPatience);
    }

    /// <summary>Keeps behind the piece until that has arrived.</summary>
    void Push()
    {
        if (push is not var (piece, to, along, until) || way.Count > 0) return;
        drive = piece.Position2D - 0.5f * along - Position;
        if (Vector2.Dot(to - piece.Position2D, along) < 0.05f || Clock.PhysicsTime > until) (push, drive) = (null, default);
    }

    /// <summary>It gets out of a beam that is on or about to be, and stays out.</summary>
    void MindBeams()
    {
        foreach (var hazard in LaserHazardController.allLaserHazardControllersControllers)
        {
            if ((hazard.Warning.Enabled ? hazard.Warning.Points : hazard.Points) is not [var muzzle, var end]) continue;
            var (from, along) = (muzzle.XY(), (end - muzzle).XY().Unit());
            var away = Position - from - along * Math.Clamp(Vector2.Dot(Position - from, along), 0, Vector3.Distance(muzzle, end));
            if (away.Length() < BeamReach) drive = away;
            else if (away.Length() < 2 * BeamReach && Vector2.Dot(drive, away) < 0) drive = default;
        }
    }
}
