namespace Bravura.Tests;

public sealed class AtlasTests
{
    [Theory]
    [InlineData(3840, 2160, false)]
    [InlineData(5120, 1440, true)]
    public void Even_on_a_large_screen_no_picture_is_painted_twice_in_a_level(int width, int height, bool tilted)
    {
        using var game = new HeadlessGame(tilted: tilted);
        Screen.Size = new(width, height);
        game.StartLevel(5, untilBuilt: false);
        Drawing.Record();
        var first = (Atlas.Number, LetterPages.Version);
        game.AfterFrame = () =>
        {
            Drawing.Record();
            Assert.Equal(first, (Atlas.Number, LetterPages.Version));
        };
        game.RunUntil(() => Gameplay.LevelFullyInitialized);
        new Bot(game, Bot.Skill.Careful).ClearLevel(atMost: 8);
    }

    [Fact]
    public void Surplus_atlas_pages_are_dropped_with_the_scene_or_earlier_if_ever_more_are_painted()
    {
        using var game = new HeadlessGame();
        var budget = new PageBudget(usual: 5);
        Assert.False(budget.IsSpent(pages: 30, newScene: false)); // a single frame may need any number
        Assert.True(budget.IsSpent(pages: 30, newScene: true));
        Assert.True(budget.IsSpent(pages: 60, newScene: false));
        budget.Renew();
        Assert.False(budget.IsSpent(pages: 60, newScene: false));
    }
}
