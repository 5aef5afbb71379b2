using System.Numerics;

namespace Bravura.Tests;

public class AchievementsMenuTests
{
    [Fact]
    public void Medals_show_their_levels_and_tell_how_they_are_earned()
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.AchievementsTracker.AllAchievementLevels[(int)AchievementsTracker.Achievement.EnemyRocketsDodger] = 3;
        game.Load(Scenes.SCENECODE_ACHIEVEMENTS);
        game.Run(0.5f);

        var full = Screens.Root.Children.Where(it => it.Get<Picture>()?.Sprite == Sprite.Need("ui-pip-medal-on")).Select(it => it.Need<Rect>().Position);
        Assert.Equal([new(-255, -55), new(-245, -55), new(-235, -55)], full.Select(Vector2.Round));
        foreach (var (medal, header) in (ReadOnlySpan<(string, string)>)[("EnemyRocketsDodger", "Missed me!"), ("Missilolo", "Remote control")])
        {
            game.Click(medal);
            Assert.Equal(header, Stage.Find<Label>("DescriptionHeader")!.Text);
        }
        game.Press(Key.Escape);
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_UPGRADES);
    }
}
