namespace Bravura.Game;

/// <summary>For a cover that points out other players' levels: brings their button to the front. No cover uses it at present.</summary>
public class SimpleTapAwayNotification : Component
{
    protected override void Started() => Canvas.Main?.Owner.Find("CustomLevelButton")?.MoveToFront();
}
