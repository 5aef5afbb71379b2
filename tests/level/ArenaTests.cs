using System.Numerics;

namespace Bravura.Tests;

public sealed class ArenaTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static readonly char[] foes = [.. EditorChars.AllSpawnerChars, .. EditorChars.AllTurretChars, .. EditorChars.AllBossChars];

    [Theory, InlineData(5), InlineData(30), InlineData(67), InlineData(LevelsContainer.LevelsCount - 1), InlineData(LevelsContainer.LevelsCount)]
    public void Boards_hold_the_foes_of_the_next_level_within_reach_but_not_near_the_start(int levelsCompleted)
    {
        game.Boot();
        (Profile.LevelsCompleted, App.gameplayMode) = (levelsCompleted, GameplayMode.ArenaLevel);
        int next = Math.Min(levelsCompleted, LevelsContainer.LevelsCount - 1);
        var roster = BoardCreator.GetCharsFromLevel(App.levelsContainer.GetLevelByIndex(next), foes).Order();
        int golden = 0, gates = 0;
        for (int i = 0; i < 30; i++)
        {
            var board = new BoardCreator().GenerateLevel(localLevel: true, SpawnBonusCrates: true);
            var grid = new LevelGrid(board.Level);
            grid.AssertPlayable('4');
            Assert.Equal(roster, BoardCreator.GetCharsFromLevel(board.Level, foes).Order());
            Assert.Equal((board.RoomCount, board.RoomCount / 2), (grid.Count('7'), grid.Count('6')));
            var start = Assert.Single(grid.Find('4'));
            Assert.DoesNotContain(grid.Cells, cell => Math.Abs(cell.x - start.x) <= 6 && Math.Abs(cell.y - start.y) <= 6
                && (foes.Contains(grid[cell]) || grid[cell] == 'F'));
            (golden, gates) = (golden + grid.Count('F'), gates + grid.Count('e'));
        }
        Assert.InRange(golden, 1, 15);
        Assert.NotEqual(0, gates);
    }

    [Fact]
    public void A_board_for_a_match_has_a_start_in_each_room_and_portals_that_lead_far()
    {
        game.Boot();
        for (int i = 0; i < 10; i++)
        {
            var board = new BoardCreator(new(RoomCount: 8, Gates: false)).GenerateLevel(localLevel: false, SpawnBonusCrates: true);
            var grid = new LevelGrid(board.Level);
            grid.AssertPlayable('4');
            grid.AssertHolds($"4*{board.RoomCount}", anyNumberOf: "f90186abcdÀÁ");
            foreach (var ends in "ÀÁ".Select(portal => grid.Find(portal).Select(cell => new Vector2(cell.x, cell.y)).ToList()))
                Assert.True(Vector2.Distance(ends[0], ends[1]) >= 15);
        }
    }

    [Theory]
    [InlineData("ArenaButton", 10, GameplayMode.ArenaLevel)]
    [InlineData("SurvivalButton", 20, GameplayMode.SurvivalLevel)]
    public void The_tile_of_a_mode_leads_into_it(string tile, int levelsCompleted, GameplayMode mode)
    {
        game.Boot();
        Profile.LevelsCompleted = levelsCompleted;
        game.Load(Scenes.SCENECODE_LEVELSELECTION);
        game.Run(1);
        game.Click(tile);
        game.RunUntil(() => PerkSelectionDialogController.DialogIsOpen, atMost: 20);
        game.SkipPerks();
        game.Run(2.5f);
        Assert.Equal(mode, Mode);
        Assert.Equal(mode == GameplayMode.ArenaLevel, Gameplay.enemiesTracker.AllSpawners.Count > 0);
        Assert.NotEmpty(Gameplay.enemiesTracker.AllEnemies);
    }
}
