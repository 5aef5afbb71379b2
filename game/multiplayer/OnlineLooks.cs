namespace Bravura.Game;

/// <summary>What the lobbies, the results of a match and the choice of colours need beyond <see cref="Looks"/>.</summary>
public static class OnlineLooks
{
    /// <summary>Of the players list and of the chat. Side by side they leave a gap of 14.</summary>
    public const float ColumnWidth = 384;

    /// <summary>A ribbon whose words are "HeaderText". The sticker "BetaText" keeps beside their end.</summary>
    public static SceneObject Header(Rect place, string words)
    {
        var ribbon = Looks.Ribbon("Header", place, words, 36, "HeaderText");
        ribbon.Need("HeaderText").Add(new SceneObject("BetaText", rotation: -12)
        {
            new Rect("C", 0, 28, 70, 35), new Picture("online-sticker"), new HeaderSticker(),
            Looks.Words("Text", new("C", 0, 0, 54, 24), 17, "OnlineSticker", Color.Ink),
        });
        return ribbon;
    }

    /// <summary>A large button with a picture, a heading and a line that explains it.</summary>
    public static SceneObject Card(string name, Rect place, string paint, string picture, string heading, string words) => new(name)
    {
        place, new Group(), Looks.ButtonFace(paint, 1), new Button(),
        Looks.Image("Picture", new("T/T", 0, -20, 280, 170), picture),
        Looks.Text("Text", new("B", 0, 80, place.SizeDelta.X - 40, 42), 32, heading),
        Looks.Words("Hint", new("B", 0, 43, place.SizeDelta.X - 44, 34), 19, words, Color.Ink),
    };

    /// <summary>"TankBottom" with its child "TankUpper". Tint both; the hull's paint does not reach the turret.</summary>
    public static SceneObject Tank(float side, float heading = 0, float turretTurn = 0)
    {
        var green = Color.Parse(GlobalGameStats.DefaultPlayerBodyColor);
        return new("TankBottom", rotation: heading)
        {
            new Rect("C", 0, 0, side, side), new Picture("player-hull-1/player") { Tint = green },
            new SceneObject("TankUpper", rotation: turretTurn) { new Rect("all"), new Picture("player-turret-machinegun/player") { Tint = green } },
        };
    }

    /// <summary>The tank on a patch of "Summer", "Desert" or "Winter".</summary>
    public static SceneObject Preview(string season, Rect place, float heading = -20)
    {
        float side = place.SizeDelta.Y * 0.72f;
        return new("TankDisplayBlock" + season)
        {
            place, new Picture($"colours-ground-{season.ToLowerInvariant()}"),
            new SceneObject("Shadow", rotation: heading)
            {
                new Rect("C", 0, -side * 0.1f, side, side), new Picture("player-hull-1") { Tint = Color.Ink.WithAlpha(0.3f), Flash = 1 },
            },
            Tank(side, heading, -25),
        };
    }

    /// <summary>The ground of a lobby. No level stands yet, so it hides all below and reaches beyond the safe area.</summary>
    public static SceneObject Camp(string season)
    {
        var earth = Color.Parse(season == "summer" ? "#82c87e" : "#ecc988");
        var camp = new SceneObject("Camp")
        {
            new Rect("all"),
            new SceneObject("Earth") { new Rect("all", 0, 0, 400, 400), new Picture { Tint = earth } }, // else the seams between the tiles would show
            Looks.Tiled("Ground", new("all", 0, 0, 400, 400), $"lobby-ground-{season}", 0.6f),
            Looks.Tiled("Tracks", new("C", 0, -226, 2400, 36), "ui-tracks", 0.6f),
        };
        foreach (var (x, y) in bushes) camp.Add(Looks.Image("Bush", new("C", x, y, 76, 76), $"bush-{season}"));
        camp.Add(Looks.Image("Crate", new("C", -470, -30, 66, 66), "crate-bonus"));
        camp.Add(Looks.Image("Barrel", new("C", 462, 96, 66, 66), "barrel-exploding"));
        camp.Add(Looks.Pennants());
        return camp;
    }

    static readonly (float X, float Y)[] bushes = [(-516, 130), (-566, 84), (-640, -110), (520, -70), (474, -116), (630, 150), (664, 100)];

    /// <summary>"WaitIndicatorImage": a radar that searches around the player's tank.</summary>
    public static SceneObject Radar(Rect place) => new("WaitIndicatorImage")
    {
        place, new Picture("lobby-radar"),
        new SceneObject("Beam") { new Rect("C", 0, 6, 200, 200), new Picture("lobby-radar-beam"), new SimpleWaitSpinnerRotator() },
        Looks.PlayersTank(new("C", 0, 6, 72, 72)),
    };

    public static SceneObject BackButton() => Looks.Round("OKButton", new("BL", 52, 56, 76), "violet", "back");
    public static SceneObject FeedbackButton() => Looks.Round("FeedbackButton", new("BR", -48, 50, 62), "violet", "mail");
}
