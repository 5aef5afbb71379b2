using static Bravura.Game.GameplayButtonController.ButtonType;

namespace Bravura.Tests;

// Tries all that the player can do, and all that foes and blasts can do to him: they press buttons and shove pieces too.
sealed partial class SwitchPuzzle
{
    /// <summary>
    /// Describes a state from which the player never again gets to all foes and to both sides of all gates; null if there is none.
    /// Each piece is tried on every cell, while the others are where they start or where they belong.
    /// </summary>
    public string? FindDeadEnd()
    {
        var solved = Solve();
        bool IsTried(State state) => state.Pieces.Where((cell, i) => cell != Start.Pieces[i] && cell != solved.Pieces[i]).Count() <= 1;
        char[] foes = [.. EditorChars.AllSpawnerChars, .. EditorChars.AllTurretChars, .. EditorChars.AllBossChars];
        var gateCells = gates.ConvertAll(CellOf);
        var goals = foes.SelectMany(grid.Find).Union(gateCells.SelectMany(gate => ways[gate.x, gate.y])).Except(gateCells).ToList();

        var first = Settled(Start);
        var ownMovesTo = new Dictionary<State, List<State>> { [first] = [] };
        var (open, safe) = (new Queue<State>([first]), new Stack<State>());
        while (open.TryDequeue(out var state))
        {
            var room = Room(state);
            bool onHisOwn = !IsHeldByFoe(state);
            if (onHisOwn && goals.TrueForAll(goal => state.Pieces.Contains(goal) || room.Contains(goal))) safe.Push(state);
            foreach (var (_, after) in Moves(state, room).Where(it => IsTried(it.After)))
            {
                var from = Reach(Settled(after));
                if (onHisOwn) from.Add(state);
            }
            foreach (var after in Mishaps(state).Where(IsTried).SelectMany(after => Caught(after, room))) Reach(after);
        }

        var saved = new HashSet<State>();
        while (safe.TryPop(out var state))
            if (saved.Add(state)) ownMovesTo[state].ForEach(safe.Push);
        if (ownMovesTo.Keys.FirstOrDefault(state => !saved.Contains(state) && !IsHeldByFoe(state)) is not { } lost) return null;
        return $"Stuck at {grid.Name(lost.Player)}, with buttons {lost.Pressed:b} down and pieces at {string.Join(' ', lost.Pieces.Select(grid.Name))}";

        List<State> Reach(State state)
        {
            if (ownMovesTo.TryAdd(state, [])) open.Enqueue(state);
            return ownMovesTo[state];
        }
    }

    bool IsHeldByFoe(State state) => Buttons.Where((button, i) => button.buttonType == Hold && (state.Pressed >> i & 1) == 1).Any();

    /// <summary>The same state, with the player on the lowest cell of his room: so it is equal wherever in that room he stands.</summary>
    State Settled(State state) => state with { Player = Lowest(Room(state)) };

    IntVector2 Lowest(List<IntVector2> room) => room.MinBy(cell => cell.y * grid.Width + cell.x);

    /// <summary>What foes and blasts may do. Closed gates do not limit them: foes may be on either side.</summary>
    IEnumerable<State> Mishaps(State state) => Moves(state, Spread(state.Player, state.Pieces)).Select(it => it.After)
        .Concat(Buttons.Index().Where(it => it.Item.buttonType == Hold).Select(it => state with { Pressed = state.Pressed ^ 1 << it.Index }));

    /// <summary>The change may have cut the player's room in parts, and he may have been in any of them.</summary>
    IEnumerable<State> Caught(State after, List<IntVector2> roomBefore)
    {
        IntVector2[] barred = [.. after.Pieces, .. ClosedGates(after)];
        var seen = new bool[grid.Width, grid.Height];
        foreach (var cell in roomBefore.Where(cell => !seen[cell.x, cell.y] && !barred.Contains(cell)))
        {
            var part = Spread(cell, barred);
            part.ForEach(it => seen[it.x, it.y] = true);
            yield return after with { Player = Lowest(part) };
        }
    }
}
