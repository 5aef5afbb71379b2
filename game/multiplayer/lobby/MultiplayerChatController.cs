namespace Bravura.Game;

/// <summary>The chat of a lobby. A line goes to the master, and shows when he has added it to the room's text.</summary>
public partial class MultiplayerChatController : Component
{
    TextInput MessageInputField = null!;

    public static MultiplayerChatController Show(SceneObject parent) => Templates.MultiplayerChat.Spawn(parent).Need<MultiplayerChatController>();

    protected override void Started()
    {
        var send = Owner.Arm("SendMessageButton", ProcessSendMessageButtonClick, Feel.Still).Need<Button>();
        MessageInputField = Owner.Need<TextInput>("MessageInputField");
        MessageInputField.Done += line =>
        {
            send.Click();
            MessageInputField.Focused = line != ""; // for the next one
        };
        UpdateText();
    }

    public void UpdateText()
    {
        var content = Owner.Need<Rect>("Content");
        var text = content.Owner.Need<Label>("Text");
        text.Text = Session?.ChatText ?? "";
        content.SizeDelta = content.SizeDelta with { Y = text.PreferredHeight };
    }

    void ProcessSendMessageButtonClick()
    {
        if (MessageInputField.Text == "") return;
        Session!.RaiseChatMessageEvent(WordFilter.ToFamilyFriendlyString(MessageInputField.Text, MessageInputField.MaxLength));
        MessageInputField.Text = "";
    }
}
