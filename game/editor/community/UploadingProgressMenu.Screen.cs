namespace Bravura.Game;

// What it looks like
public partial class UploadingProgressMenu
{
    const float Column = 108; // the middle of what stands beside the balloon

    [Template("Templates/UI/Editor/UploadingProgressMenu")]
    static SceneObject Menu() => new("UploadingProgressMenu")
    {
        new Rect("all"), new UploadingProgressMenu(),
        Looks.Dim(),
        new SceneObject("Panel")
        {
            new Rect("C", 0, 0, 700, 380), Looks.Panel(),
            Looks.Ribbon("Ribbon", new("T", 0, -6, 500, 80), "UploadHeader", 36),
            Looks.Decor("Balloon", new("C", -212, -2, 216, 270), "upload-balloon"),
            Looks.Text("LevelCodeText", new("C", Column, 72, 400, 84), 64), // large for the dots; a sentence shrinks
            Looks.Text("UploadedLevelId", new("C", Column, 2, 400, 56), 44, color: Looks.Gold),
            new SceneObject("Sending", active: false) // while the dots run
            {
                new Rect("C", Column, -30, 110, 110), new Picture("ui-spinner"), new SimpleWaitSpinnerRotator(),
            },
            Named("LevelNameInputField", 50, "UploadLevelName"),
            Named("PlayerNameInputField", -66, "UploadNickname"),
            Looks.Wide("ShareButton", new("C", Column, -78, 280, 68), "orange", "share", "UploadTellFriends", 24),
            Looks.Button("CancelButton", new("B", -112, 4, 180, 84), "violet", "cross", scale: 0.8f).OnKey(Key.Escape),
            Looks.Button("OKButton", new("B", 112, 4, 180, 84), "green", "upload", scale: 0.8f),
        },
    };

    /// <summary>A field with a caption above it. The caption is its child, and so is hidden with it.</summary>
    static SceneObject Named(string name, float y, string words) =>
        Looks.Field(name, new("C", Column, y, 400, 66), Wire.LongestLevelName, size: 28).With(
            Looks.Text("Caption", new("TL/BL", 10, 2, 380, 30), 22, words, TextWeight.Bold, alignX: -1));
}
