namespace Bravura.Game;

// What it looks like
public partial class MultiplayerPlayerSettingsDialogController
{
    const int NicknameLimit = PeerValues.LongestName; // as in the dialog that shares a level: both write the same name

    [Template("Templates/UI/Multiplayer/MultiplayerPlayerSettingsDialog")]
    static SceneObject Dialog() => new("MultiplayerPlayerSettingsDialog")
    {
        new Rect("all"), new Group(), new MultiplayerPlayerSettingsDialogController(),
        Looks.Dim(alpha: 0.88f),
        new SceneObject("Panel") { new Rect("C", 0, 6, 740, 350), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 176, 520, 80), "OnlinePlayerSetup", 34),
        OnlineLooks.Preview("Summer", new("C", -196, 10, 270, 204)),
        Looks.Words("NameText", new("C/L", -36, 96, 360, 30), 22, "OnlineYourName", alignX: -1),
        new SceneObject("LevelIdInputFieldBG")
        {
            new Rect("C", 106, 42, 292, 68),
            Looks.Field("LevelIdInputField", new("all"), NicknameLimit, "OnlineNamePlaceholder", 28, alignX: 0),
        },
        Looks.Button("RandomNicknameButton", new("C", 296, 42, 74, 70), "orange", "online-dice", scale: 0.6f),
        Looks.Wide("TankColorButton", new("C", 146, -52, 372, 78), "orange", "paint", "TankColorsHeader", 28),
        Looks.Ok(new("C", 0, -168)),
    };
}
