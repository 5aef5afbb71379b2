namespace Bravura.Game;

// From a finger to a cell: in scroll mode a tap edits and a drag scrolls, in draw mode every cell that is crossed is edited.
public partial class LevelEditorController
{
    const float TapReachInInches = 0.25f / 2.54f; // a quarter of a centimetre
    const float StrokeStep = 2; // canvas units between the points of a stroke at which a cell is looked for

    bool drawMode;
    int? currentlyTrackedFingerId;
    Vector2 strokeEnd;
    EditorItem? lastDrawnItem;

    public void DrawSwitchClick(bool playSound)
    {
        if (playSound)
        {
            Sound.PlayButtonClickSound();
            if (editorCursorMode != EditorCursorMode.Neutral) return; // portals are placed by taps
        }
        drawMode = !drawMode;
        ScrollView.Pullable = !drawMode;
        ScrollView.Stop();
        BasePanel.Need<Picture>("DrawSwitch").Sprite = Sprite.Need(drawMode ? "ui-switch-draw" : "ui-switch-scroll");

        var hint = BasePanel.Need<Label>("DrawScrollText");
        LocalizedText.Show(hint.Owner, Localized(drawMode ? "EditorDrawMode" : "EditorScrollMode"));
        Tween.KillAll(hint);
        hint.Alpha = 1;
        hint.FadeTo(0, 0.5f).Delay(1);
    }

    void ProcessTouches()
    {
        // The canvas tells a tap from a drag, for the cells as for the scroll view.
        Owner.Need<Canvas>().TapReach = (int)(CameraController.GetDPI() * TapReachInInches) / Canvas.Scale;
        foreach (var touch in Controls.Touches)
        {
            if (touch.Phase == TouchPhase.Began && currentlyTrackedFingerId == null && CheckLevelItemTapEligible(touch.Position))
            {
                currentlyTrackedFingerId = touch.Id;
                strokeEnd = touch.Position;
                lastDrawnItem = null;
            }
            if (touch.Id != currentlyTrackedFingerId) continue;

            if (drawMode && touch.Phase is not (TouchPhase.Stationary or TouchPhase.Canceled)) DrawStrokeTo(touch.Position);
            else if (touch.Phase == TouchPhase.Ended && !Taps.Strayed(touch.Id) && EditableItemAt(touch.Position) is { } item
                && CheckLevelItemTapEligible(touch.Position)) LevelItemClick(item);
            if (touch.IsOver) currentlyTrackedFingerId = null;
        }
    }

    void DrawStrokeTo(Vector2 to)
    {
        var from = strokeEnd;
        strokeEnd = to;
        int steps = 1 + (int)(Vector2.Distance(from, to) / Canvas.Scale / StrokeStep);
        EditorItem? covered = null;
        for (int i = 1; i <= steps && currentlyTrackedFingerId != null; i++)
        {
            var point = Vector2.Lerp(from, to, (float)i / steps);
            if (EditableItemAt(point) is not { } item || item == lastDrawnItem || item == covered) continue;
            if (CheckLevelItemTapEligible(point)) LevelItemClick(lastDrawnItem = item);
            else covered = item;
        }
    }

    /// <summary>Is there a cell at this point of the screen, and nothing above it?</summary>
    bool CheckLevelItemTapEligible(Vector2 point) => Taps.Top(point)?.Owner.Parent == Content.Owner;

    EditorItem? EditableItemAt(Vector2 point)
    {
        if (Content.ToLocal(point) is not { } at) return null;
        var coords = new Point2((int)MathF.Floor((at.X - GridMargin) / GridCell), (int)MathF.Floor((-at.Y - GridMargin) / GridCell));
        return IsEditable(coords) ? ItemAt(coords) : null;
    }
}
