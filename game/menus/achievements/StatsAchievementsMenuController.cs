using static Bravura.Game.AchievementsTracker;

namespace Bravura.Game;

/// <summary>The cabinet of medals. Pips show how many levels of each are reached; a tap on one tells how it is earned.</summary>
public class StatsAchievementsMenuController : Component
{
    const int PerRow = 8;
    static readonly Vector2 firstMedal = new(-235.2f, 95), medalStep = new(67.2f, -105);

    /// <summary>For each achievement, the number at the end of the keys of its two texts.</summary>
    static readonly int[] textNumbers = [1, 15, 12, 16, 8, 5, 3, 4, 7, 2, 10, 9, 14, 13, 11, 6];

    protected override void Started()
    {
        Owner.Arm("ContinueButton", () => MenuWays.GoTo(Scenes.SCENECODE_UPGRADES), Feel.Press, backKey: true).OnKey(Key.Enter);
        Sound.ToggleMusic(SoundManager.MusicType.MenusMusic);
        foreach (var achievement in Enum.GetValues<Achievement>()) AddMedal(achievement);
        Describe("AchievementsHeader", "TapAchievementForDetails");
        App.SaveGame();
    }

    void AddMedal(Achievement achievement)
    {
        var (row, column) = Math.DivRem((int)achievement, PerRow);
        var place = firstMedal + medalStep * new Vector2(column, row);
        var medal = Put(Templates.achievementItem, place, 0.5f);
        medal.Name = $"{achievement}";
        medal.Need<Picture>().Sprite = NewAchievementPlate.MedalOf(achievement);
        medal.Arm(() => AchievementButtonClick(medal, achievement), Feel.Still);

        var tracker = Profile.AchievementsTracker;
        for (int level = 0; level < tracker.MaxAchievementLevel; level++)
        {
            // Beside the medal, not in it: a tap moves the medal alone.
            var pip = Put(Templates.ahcievementLevelIndicator, place + new Vector2(10 * level - 20, -45), 0.7f);
            if (level < tracker.GetAchievementLevel(achievement)) pip.Need<Picture>().Sprite = Sprite.Need("ui-pip-medal-on");
        }
    }

    static SceneObject Put(TemplateInfo template, Vector2 place, float scale)
    {
        var made = template.Spawn(Screens.Root);
        (made.Need<Rect>().Position, made.Scale) = (place, scale);
        return made;
    }

    void AchievementButtonClick(SceneObject medal, Achievement achievement)
    {
        ControlsAnimator.BumpControl(medal, 0.2f, 0.1f);
        medal.MoveToFront();
        int number = textNumbers[(int)achievement];
        Describe($"AchievementHeader{number}", $"AchievementDescr{number}");
    }

    void Describe(string headerKey, string textKey)
    {
        Owner.Write("DescriptionHeader", Localized(headerKey));
        Owner.Write("DescriptionText", Localized(textKey));
    }

    [Scene(Scenes.SCENECODE_ACHIEVEMENTS)]
    static SceneObject[] Scene() =>
    [
        new("Main Camera") { new Camera() },
        new("Canvas")
        {
            new Canvas(), new StatsAchievementsMenuController(), new ScrollingBackground(),
            Looks.Dim(alpha: 1), // dark behind the hairline gaps between the wall's tiles
            Looks.Tiled("BottomBackgroundImage", new("all", 0, 0, 400, 400), "shop-wall"),
            Looks.Image("Light", new("T/T", 0, 0, 900, 600), "garage-light"),
            new SceneObject("Cabinet") { new Rect("C", 0, -14, 660, 392), Looks.Panel() },
            new SceneObject("Shelf") { new Rect("C", 0, 50, 600, 30), Looks.Sliced("ui-shelf", 15) },
            new SceneObject("Shelf") { new Rect("C", 0, -55, 600, 30), Looks.Sliced("ui-shelf", 15) },
            Looks.Ribbon("Title", new("C", 0, 176, 420, 80), "AchievementsHeader", 36),
            Looks.Text("DescriptionHeader", new("C", 0, -102, 600, 40), 32, color: Looks.Gold),
            Looks.Text("DescriptionText", new("C", 0, -138, 600, 30), 22, weight: TextWeight.Medium),
            Looks.Button("ContinueButton", new("C", 0, -208, 250, 84), "green", words: "ContinueButton", size: 32, scale: 0.8f),
        },
    ];

    [Template("Templates/UI/Achievements/AchievementItem")]
    static SceneObject Medal() => Looks.PictureButton("AchievementItem", new("C", 0, 0, 128, 128), "medal-tanks");

    [Template("Templates/UI/Achievements/AhcievementLevelIndicator")]
    static SceneObject Pip() => Looks.Image("AhcievementLevelIndicator", new("C", 0, 0, 18, 18), "ui-pip-medal-off");
}
