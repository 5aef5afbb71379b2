using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.GameplayButtonController;
using static Bravura.Game.LaserShooterTargetController;

namespace Bravura.Tests;

/// <summary>The versions of levels with switches, lasers and presses, in assets/levels/switches.</summary>
public class SwitchLevelTests
{
    // What each level has in addition to its campaign plan, written as in the files:
    // ƚ laser shooter, £ its target, ƛ Ơ ¤ mirrors, Ɲ button, ƞ gate, ¥ laser hazard, ¢ press, Ɵ pit, ¦ boulder, © bomb
    static readonly Dictionary<int, string> mechanisms = new()
    {
        [2] = "¥",
        [4] = "ƚ £ ƞ*3 ¦",
        [6] = "ƚ £ Ɲ ƞ*2",
        [7] = "¥*2",
        [8] = "",
        [10] = "ƚ £ ƛ*2 ƞ*5",
        [12] = "ƚ £ ƛ*2 Ɲ ƞ*3",
        [14] = "Ɵ*6 ¥",
        [15] = "Ɲ*2 ©*8",
        [16] = "Ɲ ƞ*3 ¥",
        [18] = "ƚ*2 £*2 Ɲ ƞ*6 ¦",
        [20] = "ƚ £ Ɲ ƞ*3",
        [22] = "ƚ £ ƛ Ɲ ƞ*2",
        [24] = "¢*4",
        [26] = "ƚ £ Ɲ ƞ*3 ¢",
        [28] = "ƚ £ ¤ Ɲ ƞ*3",
        [30] = "Ɵ*6 ¢ ¥*2",
        [32] = "ƚ £ ƛ Ơ Ɲ ƞ*3",
        [35] = "Ɲ*2 ¥*8",
        [38] = "Ɲ ƞ*10 ¥*2 ¦",
        [41] = "ƚ £ Ɲ ƞ*9 ¥",
        [45] = "ƚ*2 £*2 Ɲ*2 ƞ*8 ¦",
        [49] = "¢*3 ¥*2",
        [53] = "Ɵ*18",
        [57] = "ƚ £ ƛ*2 Ɲ ƞ*3 ¥*2",
        [61] = "ƚ*4 £*4 ƞ*12 ¦*4",
        [66] = "¢ ¥*5",
        [71] = "ƚ*2 £*2 ƛ*2 Ɲ*2 ƞ*8 ¦",
        [76] = "¥*5",
    };

    const int MostChangedRows = 15;

    /// <summary>Two bits of floor below the snowflake, which nobody gets to.</summary>
    static readonly IntVector2[] pocketsOfLevel12 = [new(1, 1), new(2, 1), new(3, 1), new(4, 1), new(4, 2), new(12, 1), new(13, 1), new(14, 1), new(15, 1)];

    static CampaignPlan PlanOf(int number)
    {
        var plan = CampaignPlan.Of(number);
        plan = plan with { Things = $"{plan.Things} {mechanisms[number]}" };
        return number switch
        {
            6 => plan with { Size = "11x16" },
            10 => plan with { Size = "12x17" },
            12 => plan with { Size = "18x17" },
            53 => plan with { PortalPairs = 0 },
            _ => plan,
        };
    }

    static List<string>? Read(int number) => LevelFiles.Read($"switches/{number:000}");

    static List<EditorItemMetadata> Records(int number) => CampaignLevelsMetadata.GetMetadataForLevel(number - 1) ?? [];

    public static TheoryData<int> All => [.. mechanisms.Keys];
    public static TheoryData<int> WithGates => [.. mechanisms.Keys.Where(number => mechanisms[number].Contains('ƞ'))];

    [Fact]
    public void Only_the_levels_listed_here_differ_between_the_two_sets()
    {
        var (these, played) = (new AllLevels().allLevels, new OldAllLevels().allLevels);
        var numbers = Enumerable.Range(1, LevelsContainer.LevelsCount).ToList();
        Assert.Equal(mechanisms.Keys, numbers.Where(number => !these[number - 1].SequenceEqual(played[number - 1])));
        Assert.Equal(mechanisms.Keys.Except([8, 53]), numbers.Where(number => CampaignLevelsMetadata.GetMetadataForLevel(number - 1) != null));
    }

    [Theory, MemberData(nameof(All))]
    public void The_version_with_switches_is_its_level_with_the_planned_mechanisms(int number)
    {
        var (grid, played) = (new LevelGrid(Read(number)!), new LevelGrid(LevelFiles.Read($"{number:000}")!));
        grid.AssertPlayable(PlayerSpawnChar, pockets: number == 12 ? pocketsOfLevel12 : [], cornersOutside: number == 71);
        PlanOf(number).AssertMetBy(grid);
        if (number == 8) Assert.Equal(3, grid.RowsUnlike(played));
        if (grid.Size == played.Size) Assert.InRange(grid.RowsUnlike(played), 1, MostChangedRows);
    }

    [Theory, MemberData(nameof(All))]
    public void Each_mechanism_has_its_record_and_each_link_leads_somewhere(int number)
    {
        var grid = new LevelGrid(Read(number)!);
        var records = Records(number);
        var cells = grid.Cells.Where(cell => LevelItems.Of(grid[cell])?.Kind == LevelItem.Kinds.Switchable);
        Assert.Equal(cells.Select(cell => $"{grid.Name(cell)} {(int)grid[cell]:X}").Order(),
            records.Select(it => $"{it.coords.x},{it.coords.y} {(int)it.itemChar:X}").Order());
        Assert.Distinct(records.Select(it => it.id));

        foreach (var record in records)
        {
            var targets = record.targetIds ?? [];
            Assert.True(targets.Count > 0 || KindsLinkedFrom(record.itemChar).Length == 0, $"{record.id} is linked to nothing");
            foreach (int id in targets)
            {
                var target = records.Find(it => it.id == id);
                Assert.True(target != null && KindsLinkedFrom(record.itemChar).Contains(target.itemChar), $"{record.id} cannot work {id}");
                Assert.True(target.color == record.color, $"{record.id} and {id} are linked, but differ in colour");
            }
            bool needsLink = record.itemChar is ControlledGatesChar or RoundLaserTargetChar || !record.activeOnStart;
            Assert.True(!needsLink || records.Exists(it => it.targetIds?.Contains(record.id) == true), $"Nothing works {record.id}");
        }
    }

    static char[] KindsLinkedFrom(char sender) => sender switch
    {
        SPECCHAR_LASERSHOOTER => [RoundLaserTargetChar],
        GameplayButtonChar or RoundLaserTargetChar => [ControlledGatesChar, ControlledBomb, PressChar, LaserHazard, SPECCHAR_LASERSHOOTER],
        _ => [],
    };

    [Theory, MemberData(nameof(All))]
    public void A_version_with_switches_starts_safely_and_runs_without_a_fault(int number)
    {
        using var game = new HeadlessGame();
        (TankGame.LevelToStart, TankGame.StartsWithSwitches) = (number, true);
        game.Load(Scenes.SCENECODE_GAMELOADING);
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_GAMEPLAY && Gameplay.LevelFullyInitialized);
        Assert.Equal(Read(number), Gameplay.currentLevel);
        game.Run(3);
        Assert.True(Player.HPPercentage == 1, "The start is not safe");
    }

    [Theory, MemberData(nameof(WithGates))]
    public void A_puzzle_can_be_solved_and_locks_nobody_in(int number)
    {
        // No switch may flip with each touch: a foe that passes it would shut the gate behind the player.
        var records = Records(number);
        Assert.DoesNotContain(records, it => it is { itemChar: GameplayButtonChar, buttonType: ButtonType.SimpleToggle });
        Assert.All(records.Where(it => it.itemChar == RoundLaserTargetChar),
            target => Assert.Equal(LaserShooterTargetType.Hold, target.laserShooterTargetLevelItemMetadata?.laserShooterTargetType));

        var puzzle = new SwitchPuzzle(new(Read(number)!), records);
        Assert.Equal(records.Count(it => it.itemChar == ControlledGatesChar), puzzle.ClosedGates(puzzle.Start).Count);
        Assert.Equal(0, puzzle.LeftToDo(puzzle.Solve()));
        if (puzzle.FindDeadEnd() is { } deadEnd) Assert.Fail(deadEnd);
    }

    [Theory, MemberData(nameof(WithGates))]
    public void In_the_game_the_gates_stay_shut_until_the_puzzle_is_solved(int number)
    {
        using var game = new HeadlessGame();
        StartWithoutFoes(game, number);
        var gates = Gameplay.ComponentWithMetadataItems.OfType<ControlledGatesController>().ToList();
        game.Run(5);
        Assert.All(gates, gate => Assert.True(gate.GatesClosed));

        bool AllAreOpen() => gates.TrueForAll(gate => !gate.GatesClosed);
        var result = new Bot(game, Bot.Skill.Expert).ClearLevel(atMost: 200, until: AllAreOpen);
        Assert.True(AllAreOpen(), $"{result.Outcome} at {new LevelGrid(Gameplay.currentLevel).Name(result.Place)}");
    }

    [Fact]
    public void In_level_15_all_bombs_go_off_and_spare_the_player_on_their_button()
    {
        using var game = new HeadlessGame();
        StartWithoutFoes(game, 15);
        foreach (var button in Gameplay.ComponentWithMetadataItems.OfType<GameplayButtonController>())
        {
            Player.TankBase.Need<Body>().Position = button.Owner.Position2D;
            game.Run(4);
        }
        Assert.Equal(8, ControlledBombController.allControlledBombs.Count(bomb => !bomb.IsAlive()));
        Assert.Equal(1, Player.HPPercentage);
    }

    static void StartWithoutFoes(HeadlessGame game, int number)
    {
        TankGame.StartsWithSwitches = true;
        game.StartLevel(number);
        Gameplay.levelGoalTransform = new("Goal", x: -1000); // or it would be won at once
        foreach (var spawner in Gameplay.enemiesTracker.AllSpawners.ToList()) spawner.Owner.Destroy();
        game.AfterFrame = () => Gameplay.enemiesTracker.AllEnemies.ToList().ForEach(enemy => enemy.Owner.Destroy());
    }

    [Theory]
    [InlineData("""{"eimi":[{"id":1,"cds":{"x":3,"y":1},"chr":"ab"}]}""")]
    [InlineData("""{"eimi":[{"id":1},null]}""")]
    [InlineData("""{"eimi":[{"id":""")]
    public void A_level_whose_records_cannot_be_read_has_none(string text)
    {
        using var game = new HeadlessGame();
        game.UseOnlyLevelFiles(("switches/002.json", text));
        Assert.Null(CampaignLevelsMetadata.GetMetadataForLevel(1));
    }
}
