namespace Bravura.Game;

// What it looks like
public partial class MultiplayerChatController
{
    [Template("Templates/UI/Multiplayer/MultiplayerChat")]
    static SceneObject Chat() => new("MultiplayerChat")
    {
        new Rect("C/T", 199, 165.5f, OnlineLooks.ColumnWidth, 324), Looks.Panel(1), new MultiplayerChatController(),
        new SceneObject("MessagesScrollView")
        {
            new Rect("T/T", 0, -21, 344, 220), Looks.Sliced("ui-slot", 20, 0.7f), new ScrollView(),
            new SceneObject("Viewport")
            {
                new Rect("all", 0, 0, -24, -14), new Mask(),
                new SceneObject("Content") // it grows upwards, so the newest line stays in view
                {
                    new Rect("bottom"),
                    new SceneObject("Text") { new Rect("all"), new Label("", 19, TextWeight.Medium) { AlignX = -1, AlignY = -1, ShrinkToFit = false } },
                },
            },
        },
        new SceneObject("MessageInputFieldBG")
        {
            new Rect("BL/L", 19, 52, 274, 52),
            Looks.Field("MessageInputField", new("all"), NetplayMultiplayerController.LongestChatLine, "ChatPlaceholder", 21),
        },
        Looks.Button("SendMessageButton", new("BR/R", -19, 52, 68, 54), "green", "send", scale: 0.5f),
    };
}
