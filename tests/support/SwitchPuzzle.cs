using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EditorItemMetadata.EditorItemDirection;
using static Bravura.Game.GameplayButtonController.ButtonType;

namespace Bravura.Tests;

/// <summary>
/// The buttons, beams and gates of a level as a game on its grid. What breaks or dies is in nobody's way; loose pieces are pushed from cell
/// to cell. It covers only gates whose state follows from where things are: by targets that hold, and buttons that hold or stay pressed.
/// </summary>
sealed partial class SwitchPuzzle
{
    /// <param name="Player">Any cell of those that he can drive to.</param>
    /// <param name="Pressed">A bit for each of <see cref="Buttons"/> that stays down, or on which a foe stands.</param>
    /// <param name="Pieces">The boulders, then the <see cref="LooseMirrors"/>.</param>
    public record State(IntVector2 Player, int Pressed, IntVector2[] Pieces)
    {
        public virtual bool Equals(State? other) => (Player, Pressed) == (other?.Player, other?.Pressed) && Pieces.SequenceEqual(other!.Pieces);
        public override int GetHashCode() => Pieces.Aggregate(HashCode.Combine(Player, Pressed), HashCode.Combine);
    }

    /// <summary>Drive there: onto a button, or behind a piece to push it to the next cell.</summary>
    public record Move(IntVector2 Stand, int? Piece = null, IntVector2 To = default);

    const int MostHits = 5, MostMovesToGetOn = 5;

    public readonly List<EditorItemMetadata> Buttons, LooseMirrors;
    public readonly State Start;

    readonly LevelGrid grid;
    readonly List<EditorItemMetadata> gates, shooters;
    readonly Dictionary<IntVector2, EditorItemMetadata> standing; // all that is in the way and stays where it is, and the gates
    readonly bool[,] solid;
    readonly IntVector2[,][] ways;

    public SwitchPuzzle(LevelGrid grid, List<EditorItemMetadata> records)
    {
        this.grid = grid;
        gates = records.FindAll(it => it.itemChar == ControlledGatesChar);
        shooters = records.FindAll(it => it.itemChar == SPECCHAR_LASERSHOOTER);
        Buttons = records.FindAll(it => it is { itemChar: GameplayButtonChar, buttonType: StaysPressed or Hold });
        LooseMirrors = records.FindAll(it => it.movableRotatable is { movable: true });
        standing = records.Except(LooseMirrors).Where(it => it.itemChar is not (GameplayButtonChar or ControlledBomb)).ToDictionary(CellOf);
        (solid, ways) = (new bool[grid.Width, grid.Height], new IntVector2[grid.Width, grid.Height][]);
        bool IsSolid(IntVector2 cell) =>
            grid.IsSolid(cell) || grid[cell] == PitfallChar || standing.ContainsKey(cell) && grid[cell] != ControlledGatesChar;
        foreach (var cell in grid.Cells)
            (solid[cell.x, cell.y], ways[cell.x, cell.y]) = (IsSolid(cell), [.. grid.WaysFrom(cell).Where(it => !IsSolid(it))]);
        Start = new(grid.Find(PlayerSpawnChar).Single(), 0, [.. grid.Find(Boulder), .. LooseMirrors.Select(CellOf)]);
    }

    IntVector2 CellOf(EditorItemMetadata record) => new(record.coords.x, grid.Height - 1 - record.coords.y);
    static IntVector2 Plus(IntVector2 a, IntVector2 b) => new(a.x + b.x, a.y + b.y);

    // --- what follows from a state ---

    public List<IntVector2> ClosedGates(State state)
    {
        var senders = Buttons.Where((button, i) => (state.Pressed >> i & 1) == 1 || state.Pieces.Contains(CellOf(button))).ToList();
        bool IsOn(EditorItemMetadata it) => it.activeOnStart ^ senders.Count(sender => sender.targetIds!.Contains(it.id)) % 2 == 1;
        senders.AddRange(shooters.FindAll(IsOn).Select(shooter => LitBy(shooter, state)).OfType<EditorItemMetadata>());
        return [.. gates.Where(IsOn).Select(CellOf)];
    }

    EditorItemMetadata? LitBy(EditorItemMetadata shooter, State state)
    {
        var (cell, way) = (CellOf(shooter), Turned(new(0, 1), shooter));
        for (int hits = 0; hits < MostHits; hits++)
        {
            do cell = Plus(cell, way);
            while (!grid.IsSolid(cell) && !standing.ContainsKey(cell) && !state.Pieces.Contains(cell));
            int mirror = Array.IndexOf(state.Pieces, cell) - (state.Pieces.Length - LooseMirrors.Count);
            var hit = mirror >= 0 ? LooseMirrors[mirror] : standing.GetValueOrDefault(cell);
            if (hit?.itemChar != LaserMirrorChar) return hit != null && shooter.targetIds!.Contains(hit.id) ? hit : null;
            var glass = Turned(new(-1, 1), hit);
            if (glass.x * way.x + glass.y * way.y > 0) return null; // the beam hits the back of the mirror
            way = Plus(way, glass);
        }
        return null;
    }

    static IntVector2 Turned(IntVector2 way, EditorItemMetadata record) => record.editorItemDirection switch
    {
        Left => new(-way.y, way.x),
        Right => new(way.y, -way.x),
        Down => new(-way.x, -way.y),
        _ => way,
    };

    /// <summary>Where the player can drive, the nearest cell first.</summary>
    List<IntVector2> Room(State state) => Spread(state.Player, [.. state.Pieces, .. ClosedGates(state)]);

    List<IntVector2> Spread(IntVector2 from, IntVector2[] barred)
    {
        var seen = new bool[grid.Width, grid.Height];
        foreach (var cell in barred.Append(from)) seen[cell.x, cell.y] = true;
        List<IntVector2> reached = [from];
        for (int i = 0; i < reached.Count; i++)
            foreach (var next in ways[reached[i].x, reached[i].y])
            {
                if (!seen[next.x, next.y]) reached.Add(next);
                seen[next.x, next.y] = true;
            }
        return reached;
    }

    // --- moves ---

    /// <summary>All moves that start on a cell of this room, in the order of its cells.</summary>
    IEnumerable<(Move Move, State After)> Moves(State state, List<IntVector2> room)
    {
        var moves = new List<(Move Move, State After)>();
        foreach (var (i, button) in Buttons.Index().Where(it => it.Item.buttonType == StaysPressed && (state.Pressed >> it.Index & 1) == 0))
            moves.Add((new(CellOf(button)), state with { Player = CellOf(button), Pressed = state.Pressed | 1 << i }));
        var closed = ClosedGates(state);
        foreach (var (i, piece) in state.Pieces.Index())
            foreach (var stand in LevelGrid.Sides(piece))
            {
                var to = new IntVector2(2 * piece.x - stand.x, 2 * piece.y - stand.y);
                if (solid[to.x, to.y] || closed.Contains(to) || state.Pieces.Contains(to)) continue;
                moves.Add((new(stand, i, to), state with { Player = piece, Pieces = [.. state.Pieces[..i], to, .. state.Pieces[(i + 1)..]] }));
            }
        return moves.Where(it => room.Contains(it.Move.Stand)).OrderBy(it => room.IndexOf(it.Move.Stand));
    }

    /// <summary>The number of closed gates, and of buttons still to be pressed for good. 0 when the puzzle is solved.</summary>
    public int LeftToDo(State state) =>
        ClosedGates(state).Count + Buttons.Where((button, i) => button.buttonType == StaysPressed && (state.Pressed >> i & 1) == 0).Count();

    /// <summary>The fewest moves after which less is left to do: the first of them, and where they lead. It pushes nothing into a wall.</summary>
    public (Move First, State After)? GetOn(State from)
    {
        int left = LeftToDo(from);
        HashSet<State> seen = [from];
        var open = new Queue<(Move? First, State State, int Moves)>([(null, from, 0)]);
        while (left > 0 && open.TryDequeue(out var step) && step.Moves < MostMovesToGetOn)
            foreach (var (move, after) in Moves(step.State, Room(step.State)))
            {
                if (move.Piece != null && EditorChars.AllDestructableChars.Contains(grid[move.To]) || !seen.Add(after)) continue;
                if (LeftToDo(after) < left) return (step.First ?? move, after);
                open.Enqueue((step.First ?? move, after, step.Moves + 1));
            }
        return null;
    }

    /// <summary>Gets on from the start as often as possible. If <see cref="LeftToDo"/> is 0 then, the puzzle is solved.</summary>
    public State Solve()
    {
        var state = Start;
        while (GetOn(state) is var (_, after)) state = after;
        return state;
    }
}
