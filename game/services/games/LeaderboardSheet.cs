using System.Globalization;

namespace Bravura.Game;

/// <summary>The screen of the <see cref="LocalGamesService"/>. It is ink on paper, so that nobody takes it for a part of the game's world.</summary>
static class LeaderboardSheet
{
    const float RowHeight = 44;

    public static bool IsOpen => Stage.Find("LeaderboardSheet") != null;

    public static void Show(LocalGamesService service)
    {
        var sheet = new SceneObject("LeaderboardSheet")
        {
            new Rect("all"), new Group(),
            Looks.Dim(),
            new SceneObject("Paper") { new Rect("C", 0, 20, 740, 490), Looks.Sliced("ui-field", 22) },
            Looks.Words("Header", new("C", 0, 216, 660, 50), 40, "LeaderboardHeader", Color.Ink),
            Plain("Nickname", new("C", 0, 174, 660, 30), 24, service.UserName ?? "", Looks.Faint),
            Board("HiScoreBoard", -176, "icon-trophy", "LeaderboardScore", service, SocialWorker.HiScoreBoard),
            Board("SurvivalBoard", 176, "icon-survival", "SurvivalButton", service, SocialWorker.SurvivalBoard),
            Looks.Words("Notice", new("C", 0, -160, 660, 26), 19, "LeaderboardLocal", Looks.Faint),
            Looks.Ok(new("C", 0, -226)),
        };
        Stage.Spawn(sheet, Screens.Root).Appear(0.2f);
        sheet.Arm("OKButton", () => sheet.Vanish(0.2f), Feel.Still);
    }

    static SceneObject Board(string name, float x, string icon, string words, LocalGamesService service, string boardId)
    {
        var scores = service.Board(boardId);
        var board = new SceneObject(name)
        {
            new Rect("C", x, 120, 310, 44),
            Looks.Image("Icon", new("L", 22, 0, 42, 42), icon),
            Looks.Words("Text", new("L/L", 54, 0, 250, 34), 26, words, Color.Ink, alignX: -1),
            new SceneObject("Line") { new Rect("B", 0, -5, 310, 4), new Picture { Tint = Color.Ink } },
        };
        for (int place = 1; place <= LocalGamesService.PlacesOn(boardId); place++)
        {
            float y = -10 - RowHeight * place;
            board.Add(Plain("Place", new("L", 22, y, 40, 32), 24, $"{place}.", Looks.Faint));
            if (place > scores.Count) continue;
            var (points, date) = scores[place - 1];
            board.Add(Plain("Points", new("L/L", 54, y, 140, 34), 26, ShopMenuController.ConvertIntToCoinsString(int.CreateSaturating(points)), Color.Ink, -1));
            board.Add(Plain("Date", new("R/R", -4, y, 106, 26), 17, date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture), Looks.Faint, 1));
        }
        return board;
    }

    static SceneObject Plain(string name, Rect place, float size, string text, Color color, int alignX = 0) =>
        Looks.Words(name, place, size, color: color, alignX: alignX).Saying(text);
}
