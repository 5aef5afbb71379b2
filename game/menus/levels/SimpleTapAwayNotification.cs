namespace Bravura.Game;

/// <summary>For a cover that points out the community levels: it brings their button to the front.</summary>
public class SimpleTapAwayNotification : Component
{
    protected override void Started() => Canvas.Main?.Owner.Find("CustomLevelButton")?.MoveToFront();
}
