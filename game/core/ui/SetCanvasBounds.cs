namespace Bravura.Game;

/// <summary>
/// Keeps every scene's widgets inside the safe part of the screen, away from notches and round corners: all that lies on the
/// canvas moves under one new root, to which every dialog that opens later belongs too.
/// </summary>
public class SetCanvasBounds : Component
{
    /// <summary>False draws bars over the unsafe margins.</summary>
    public static bool RemoveCovers = true;

    Canvas? currentCanvas;
    SceneObject uiRoot = null!;

    /// <summary>Parent of all screens and dialogs.</summary>
    public SceneObject UIRectTransform
    {
        get
        {
            CheckBounds();
            return uiRoot;
        }
    }

    protected override void Created() => Stage.SceneActivated += SceneActivated;
    protected override void Destroyed() => Stage.SceneActivated -= SceneActivated;

    void SceneActivated(string scene) => CheckBounds();

    public void CheckBounds()
    {
        var canvas = Canvas.Main;
        if (currentCanvas.IsAlive() && canvas == currentCanvas) return;
        currentCanvas = canvas;
        if (canvas == null) return;

        var widgets = canvas.Owner.Children.ToArray();
        uiRoot = new SceneObject("BaseRectTransform") { new Rect("all") };
        canvas.Owner.Add(uiRoot);
        foreach (var widget in widgets) widget.SetParent(uiRoot, keepPlace: false);
        ApplySafeArea(canvas);
    }

    void ApplySafeArea(Canvas canvas)
    {
        var (x, y, width, height) = Screen.SafeArea;
        float right = Screen.Width - (x + width), top = Screen.Height - (y + height);
        DebugHelper.Log($"ApplySafeArea: x:{x} y:{y} area.width:{width} area.height:{height}");
        DebugHelper.Log($"ApplySafeArea.toString: {Screen.SafeArea}");
        DebugHelper.Log($"Screen: width:{Screen.Width} height:{Screen.Height}");

        var root = uiRoot.Need<Rect>();
        root.AnchorMin = new(x / Screen.Width, y / Screen.Height);
        root.AnchorMax = new((x + width) / Screen.Width, (y + height) / Screen.Height);

        if (RemoveCovers) return;
        if (y > 0) Cover("B", "T", Canvas.Size.X, y);
        if (top > 0) Cover("T", "B", Canvas.Size.X, top);
        if (x > 0) Cover("L", "R", x, Canvas.Size.Y);
        if (right > 0) Cover("R", "L", right, Canvas.Size.Y);

        // Outside one edge of the root, above everything. A quarter larger than its margin, so that no gap shows.
        void Cover(string edge, string pivot, float coverWidth, float coverHeight)
        {
            if (edge is "B" or "T") coverHeight *= 1.25f;
            else coverWidth *= 1.25f;
            var bar = new SceneObject("VisibleAreaCover") { new Rect(edge, 0, 0, coverWidth, coverHeight, pivot), new Picture { Tint = Color.Ink } };
            uiRoot.Add(bar);
            bar.SetParent(canvas.Owner);
        }
    }
}
