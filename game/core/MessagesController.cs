namespace Bravura.Game;

/// <summary>DarkBG hides the screen behind the box instead of dimming it. Scale is ignored, for questions too: all boxes have one size.</summary>
public record ShowSimpleMessageRequest(string MessageText, float Scale = 1, Action? Action = null, bool DarkBG = false);

public record ShowConfirmationDialogRequest(string Question, Action? YesEvent, Action? NoEvent, float Scale = 1);

/// <summary>
/// Messages and questions that anybody may ask for at any moment. They open one after another, when no other is open and no scene
/// is changing; those asked for in one scene may open in the next.
/// </summary>
public class MessagesController
{
    const int MostServerMessages = 10; // each must be closed before the player can go on

    readonly Queue<ShowSimpleMessageRequest> simpleMessages = [], news = [];
    readonly Queue<ShowConfirmationDialogRequest> confirmations = [];
    readonly Queue<CommunityHelpDialogData> communityHelps = [];

    /// <summary>The law asks for this player's consent. The game does not use it: the ads' own form asks the player.</summary>
    public bool ShowGDPRMessage;

    /// <summary>A message or a question is open.</summary>
    public static bool IsOpen => ConfirmationWindow.Active || SimpleUIMessageController.Active || CommunityHelpDialogController.Active;

    public MessagesController() => AsyncRestCaller.GetServerMessages(ShowServerMessages);

    void ShowServerMessages(WebAnswer answer)
    {
        foreach (string message in (answer.Read<List<string?>>() ?? []).OfType<string>().Take(MostServerMessages))
            ShowNews(message.CutTo(Wire.LongestComment));
    }

    public void ShowSimpleMessage(string text, float scale = 1, Action? action = null, bool darkBG = false) =>
        simpleMessages.Enqueue(new(text, scale, action, darkBG));

    /// <summary>For what may come up at any moment, such as news from the server. It waits until the player has left the level.</summary>
    public void ShowNews(string text) => news.Enqueue(new(text));

    public void ShowConfirmationDialog(string question, Action? yesAction, Action? noAction = null, float scale = 1) =>
        confirmations.Enqueue(new(question, yesAction, noAction, scale));

    public void ShowCommunityHelpDialog(CommunityHelpDialogData dialog) => communityHelps.Enqueue(dialog);

    /// <summary>One of each kind may open in the same frame; the question then lies on top.</summary>
    public void Update()
    {
        if (IsOpen || App.StateFaderController.IsChangingScene) return;
        if (Canvas.Main == null || Stage.SceneName == Scenes.SCENECODE_LOADING) return; // scenes that only lead on
        if (simpleMessages.TryDequeue(out var message) || Stage.SceneName != Scenes.SCENECODE_GAMEPLAY && news.TryDequeue(out message))
            SimpleUIMessageController.ShowMessage(message);
        if (confirmations.TryDequeue(out var question)) ConfirmationWindow.ShowConfirmation(question);
        if (communityHelps.TryDequeue(out var help)) CommunityHelpDialogController.ShowDialog(help);
    }
}
