namespace Bravura.Game;

/// <summary>Tells the player of an achievement. Several at once stand below each other.</summary>
public class NewAchievementPlate : Component
{
    const float FadeTime = 0.33f, showDelay = 1; // seconds
    const float horizontalShift = -50, RowHeight = 92;

    int row;

    /// <summary>In the order of the achievements.</summary>
    static readonly string[] medals =
        ["tanks", "towers", "spawners", "walls", "levels", "coins", "barrels", "crates", "dodger", "combo",
            "mines", "marksman", "time", "survivor", "penetrator", "missile"];

    public static Sprite MedalOf(AchievementsTracker.Achievement achievement) => Sprite.Need($"medal-{medals[(int)achievement]}");

    public void InitializePlate(AchievementsTracker.Achievement achievement)
    {
        Owner.Need<Picture>("NewAchievementImage").Sprite = MedalOf(achievement);
        var group = Owner.Need<Group>();
        var rect = Owner.Need<Rect>();
        float home = rect.Position.X;
        var plates = Stage.All<NewAchievementPlate>();
        while (plates.Exists(it => it != this && it.row == row)) row++;
        group.Alpha = 0;
        rect.Position += new Vector2(horizontalShift, -row * RowHeight);

        group.FadeTo(1, FadeTime).Unscaled();
        rect.MoveXTo(home, FadeTime).Unscaled().Then(() =>
        {
            Sound.PlayNewAchievementSound();
            group.FadeTo(0, FadeTime).Delay(showDelay).Unscaled();
            rect.MoveXTo(home + horizontalShift, FadeTime).Delay(showDelay).Unscaled().Then(Owner.Destroy);
        });
    }

    [Template("Templates/UI/Ingame/NewAchievementPlate")]
    static SceneObject Plate() => new("NewAchievementPlate")
    {
        new Rect("TL", 116, -204, 176, 66), new Group(), Looks.Plate(), new NewAchievementPlate(),
        Looks.Image("NewAchievementImage", new("L", 36, 2, 94, 94), "medal-tanks"),
        Looks.Image("TrophyIcon", new("R", -46, 1, 54, 54), "icon-trophy"),
    };
}
