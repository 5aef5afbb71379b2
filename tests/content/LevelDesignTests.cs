using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Tests;

/// <summary>Every level that comes with the game can be played.</summary>
public class LevelDesignTests
{
    static IEnumerable<int> Numbers => Enumerable.Range(1, LevelsContainer.LevelsCount);

    public static TheoryData<int> Campaign => [.. Numbers];
    public static TheoryData<string> Drawn => [.. Numbers.Select(number => $"{number:000}"), "tutorial", "survival"];

    [Theory, MemberData(nameof(Drawn))]
    public void A_level_can_be_played(string name)
    {
        var grid = new LevelGrid(LevelFiles.Read(name)!);
        Assert.Equal(1, grid.Count(PlayerSpawnChar));
        grid.AssertPlayable(PlayerSpawnChar, cornersOutside: name is "055" or "071");
        Assert.Equal(name == "055" ? "CD" : "", string.Concat(grid.Edge.Select(cell => grid[cell]).Where(kind => kind is not ('9' or 'f')).Order()));
    }

    [Theory, MemberData(nameof(Drawn))]
    public void A_level_runs_without_a_fault(string name)
    {
        using var game = new HeadlessGame();
        if (int.TryParse(name, out int number)) game.StartLevel(number);
        else game.StartLevel(mode: name == "tutorial" ? GameplayMode.TutorialLevel : GameplayMode.SurvivalLevel);
        game.Run(number > 10 ? 1 : 10); // in the larger ones the foes sleep, far from the start
    }

    /// <summary>Look at them in "shots/levels.png" beside the tests.</summary>
    [Fact]
    public void Levels_have_a_picture_without_fog()
    {
        using var game = new HeadlessGame();
        LevelSheet.Save(game, Enumerable.Range(1, 10), Path.Combine(AppContext.BaseDirectory, "shots", "levels.png"));
    }

    [Fact]
    public void There_are_105_levels_in_both_sets()
    {
        LevelsContainer.useOldLevels = true;
        var levels = new LevelsContainer();
        Assert.All((LevelSet[])[levels.allLevels, levels.oldAllLevels], set => Assert.Equal(LevelsContainer.LevelsCount, set.allLevels.Count));
        Assert.Equal(LevelFiles.Read("003"), levels.GetLevelByIndex(2));
        Assert.Null(levels.GetLevelMetadataByIndex(1));
        Assert.Equal(1, new LevelGrid(levels.GetTutorialLevel).RowsUnlike(new(levels.oldAllLevels.tutorialLevel)));
        Assert.True(levels.GetItemsLevel(200) >= 1);
    }

    [Fact]
    public void The_menu_offers_every_level() => // it has full pages only
        Assert.Equal(0, LevelsContainer.LevelsCount % LevelSelectionMenuController.levelsPerScreen);

    [Theory, MemberData(nameof(Campaign))]
    public void A_campaign_level_holds_what_is_planned(int number) => CampaignPlan.Of(number).AssertMetBy(new(LevelFiles.Read($"{number:000}")!));

    [Fact]
    public void The_campaign_brings_each_thing_in_at_its_time_and_uses_it_often_enough()
    {
        var grids = new OldAllLevels().allLevels.Select(rows => new LevelGrid(rows)).ToList();
        List<int> With(char kind) => [.. Enumerable.Range(1, grids.Count).Where(number => grids[number - 1].Count(kind) > 0)];
        string Use(string kinds) => string.Join(' ', kinds.Select(kind => $"{With(kind).FirstOrDefault()}/{With(kind).Count}"));

        // The first level that has it / how many have it
        Assert.Equal("1/29 11/33 21/32 31/31 41/27 51/37 61/42 70/33 75/30 85/21 85/12", Use("5hijklmOPQ⌐"));
        Assert.Equal("6/17 16/23 21/25 31/21 41/41 47/39 52/42 78/22 82/23 96/10 101/5", Use("uvwxyzARST½"));
        Assert.Equal("7/5 17/5 27/5 37/5 47/5 57/17 75/16 78/16 85/13 96/9 101/3", Use("nopqrstUVW¬"));
        Assert.Equal("7/24 76/7 76/4 76/4 83/1 83/1 83/1", Use(LevelGrid.Portals));
        Assert.Equal("1/76 76/30 76/11 94/2 94/1 100/1", Use("fIg╜╣╛"));
        Assert.Equal([3, 3], [With(WallHarderChar)[0], With(WoodenBlockChar)[0]]);
        Assert.Equal(20, grids.Count(grid => grid.EnclosedVoid > 0));
        Assert.Equal(82_697, grids.Sum(grid => grid.Width * grid.Height));
    }
}
