namespace Bravura.Game;

// What it looks like
public partial class AllLevelsCompleteSceneController
{
    [Scene(Scenes.SCENECODE_ALLLEVELSCOMPLETE)]
    static SceneObject[] AllLevelsComplete() =>
    [
        new("Main Camera") { new Camera() },
        new("Canvas")
        {
            new Canvas(), new AllLevelsCompleteSceneController(),
            Looks.Rays(50, new Sway { Turn = 4 }),
            new SceneObject("Glow") { new Rect("C", 0, 40, 460, 460), new Picture("finale-glow"), new Sway { Turn = -9 } },
            Burst(-330, 160, 140, "laser"), Burst(322, 132, 170, "coral"), Burst(-462, 56, 130, "gold"), Burst(470, 30, 120, "green"),
            Burst(-590, 160, 160, "minigun"), Burst(596, 164, 140, "shocker"),
            Looks.Pennants(),
            new SceneObject("Hill") { new Rect("C/T", 0, -70, 1600, 240), new Picture("finale-hill"), new GrowToWindow() },
            Loser(-590, -204, "enemy", "shotgun", -62), Loser(-462, -182, "boss", "laser", -56), Loser(-346, -240, "enemy", "minigun", -40),
            Loser(592, -200, "boss", "railgun", 62), Loser(462, -176, "enemy", "machinegun", 56), Loser(336, -236, "boss", "cannon", 40),
            Looks.Image("Coins", new("C", 186, -72, 173, 122), "coins-4"),
            new SceneObject("Cup")
            {
                new Rect("C", 0, 20, 304, 304), new Picture("finale-cup"),
                Looks.PlayersTank(new("C", 0, 50, 92, 92), heading: -12, turretTurn: -20),
            },
            new SceneObject("Confetti") { new Rect("all"), new Confetti() },
            new SceneObject("Tankman") { new Rect("C/B", -212, -132, 174, 210), new Picture("mascot-cheer"), new Sway { Hop = 16 } },
            new SceneObject("Title") { new Rect("C", 0, 226, 476, 110), new Picture("title-bravura"), new Sway { Pulse = 0.03f } },
            Looks.Ribbon("Ribbon", new("C", 0, -164, 560, 80), "CampaignWon", 36),
            Looks.Button("ContinueButton", new("B", 0, 50, 270, 80), "green", words: "ContinueButton", size: 32, scale: 0.8f),
        },
    ];

    static SceneObject Burst(float x, float y, float side, string paint) => new("Burst")
    {
        new Rect("C", x, y, side, side), new Picture($"finale-burst/{paint}"), new Sway { Pulse = 0.12f, Turn = 12 },
    };

    /// <summary>A beaten foe with a white flag.</summary>
    static SceneObject Loser(float x, float y, string kind, string weapon, float heading)
    {
        float side = kind == "boss" ? 112 : 88;
        var hull = $"{kind}-hull-{weapon}";
        return new("Loser")
        {
            new Rect("C", x, y),
            new SceneObject("Shadow", rotation: heading)
            {
                new Rect("C", 0, -10, side, side), new Picture(hull) { Tint = Color.Ink.WithAlpha(0.3f), Flash = 1 },
            },
            new SceneObject("Hull", rotation: heading) { new Rect("C", 0, 0, side, side), new Picture(hull) },
            new SceneObject("Flag")
            {
                new Rect("C", 0, 10, 60, 80) { Pivot = new(0.12f, 0) }, new Picture("finale-flag"), new Sway { Wave = 14 },
            },
            new SceneObject("Turret", rotation: heading) { new Rect("C", 0, 0, side, side), new Picture($"{kind}-turret-{weapon}") },
        };
    }
}
