namespace Bravura.Game;

// What it looks like
public partial class MainMenuController
{
    [Scene(Scenes.SCENECODE_MAINMENU)]
    static SceneObject[] MainMenu() =>
    [
        new("Main Camera") { new Camera() },
        TileMap.New(),
        new("Battlefield") { new MainMenuTanksController { FireRockets = true, DoInitialZoom = true, TouchKillsTanks = true, dragCameraAround = true } },
        new("Canvas")
        {
            new Canvas(), new MainMenuController(),
            Looks.Image("TanksText", new("T", 0, -184, 532, 185), "title-tanks"),
            Looks.Image("BravuraText", new("T", 0, -74, 532, 123), "title-bravura"),
            Looks.PlayButton(new("C", 0, -56, 320, 116)),
            Small("OtherPlayersLevelsButton", -174, "players", "MoreLevelsButton"),
            Small("EditorButton", 0, "editor", "EditorButton"),
            Small("SkirmishButton", 174, "versus", "OnlineButton"),
            Looks.Round("InfoButton", new("BL", 48, 46, 66), "violet", "info"),
            Looks.Round("ShareButton", new("BL", 124, 46, 66), "violet", "share"),
            Looks.Round("ICloudButton", new("BL", 200, 46, 66), "violet", "cloud"),
            new SceneObject("MuteMusicButton") { new Rect("BR", -200, 46, 66, 71.5f), new Picture("button-music-on"), new Button(), new MuteMusicButton() },
            new SceneObject("MuteSoundButton") { new Rect("BR", -124, 46, 66, 71.5f), new Picture("button-sound-on"), new Button(), new MuteSoundButton() },
            Looks.Round("SettingsButton", new("BR", -48, 46, 66), "violet", "gear"),
            Looks.Round("TankPoppingModeButton", new("TL", 48, -50, 66), "violet", "target"),
            ShopButtonWithSign(),
        },
    ];

    static SceneObject Small(string name, float x, string icon, string words)
    {
        var button = Looks.Button(name, new("C", x, -170, 150, 76), "orange");
        button.Add(Looks.Image("Icon", new("C", 0, 8, 50, 50), $"icon-{icon}"));
        button.Add(Looks.Tag(words));
        return button;
    }

    static SceneObject ShopButtonWithSign()
    {
        var button = Looks.Round("ShopButton", new("TR", -54, -56, 80), "orange", "coins");
        button.Add(Looks.Image("ExclamationImage", new("TR", -8, -8, 34, 34), "ui-exclamation"));
        return button;
    }
}
