namespace Bravura.Game;

/// <summary>What the panels that teach the sticks have in common.</summary>
static class TutorialPanels
{
    public const float FadeSpeed = 2; // a second
    const float BackgroundAlpha = 0.33f, HeldAlpha = 0.25f;

    /// <summary>For thumbs a panel is the zone in which they learn. For mouse and keys it is a small card in the corner, clear of the tank.</summary>
    static Vector2 Size => Device.HasKeyboard ? new(216, 226) : new(340, 420);

    static Rect Place(bool right, float rim = 0)
    {
        var middle = Size / 2 + new Vector2(22, 26);
        return new(right ? "BR" : "BL", right ? -middle.X : middle.X, middle.Y, Size.X + 2 * rim, Size.Y + 2 * rim);
    }

    /// <summary>A whole lesson. It lets taps and clicks through to the level.</summary>
    public static SceneObject Overlay(string name, Component controller, SceneObject panel)
    {
        var overlay = new SceneObject(name) { new Rect("all"), new Group { BlocksTaps = false }, controller };
        if (Device.HasKeyboard) overlay.Add(new SceneObject("Card") { Place(panel.Need<Rect>().Position.X < 0, rim: 14), Looks.Panel(0.7f) });
        overlay.Add(panel);
        return overlay;
    }

    /// <summary>The panel's own shade, and the card beneath it.</summary>
    public static Tween ShowBackground(SceneObject panel)
    {
        panel.Parent!.Find("Card")?.Need<Picture>().FadeTo(1, 0.5f);
        return panel.Need<Picture>().FadeTo(BackgroundAlpha, 0.5f);
    }

    /// <summary>Dims a lesson while the player does what it teaches, and removes it once he has learned it. Returns true when it has gone.</summary>
    public static bool Fade(Group lesson, bool held, bool completed)
    {
        lesson.Alpha = Vectors.Towards(lesson.Alpha, completed ? 0 : held ? HeldAlpha : 1, FadeSpeed * Clock.Delta);
        if (lesson.Alpha > 0) return false;
        lesson.Owner.Destroy();
        return true;
    }

    /// <summary>Four corners, sparks that run around them, a heading and what to do. All of it comes in later.</summary>
    public static SceneObject Panel(string name, string lesson, bool right)
    {
        bool small = Device.HasKeyboard;
        var panel = new SceneObject(name) { Place(right), new Picture { Tint = Color.Ink } };
        float side = small ? 26 : 40, x = Size.X / 2 - side * 0.3f, y = Size.Y / 2 - side * 0.3f;
        Vector2[] corners = [new(-x, y), new(x, y), new(x, -y), new(-x, -y)];
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = Looks.Image($"CornerImage{i + 1}", new("C", corners[i].X, corners[i].Y, side, side), "ui-corner");
            corner.LocalRotation = -90 * i;
            panel.Add(corner);
        }
        panel.Add(Spark(corners[0], side * 0.6f, BorderSlideImage.SlidePosition.Up));
        panel.Add(Spark(corners[2], side * 0.6f, BorderSlideImage.SlidePosition.Down));
        panel.Add(Looks.Text($"{lesson}TutorialText", new("T", 0, small ? -24 : -46, Size.X - 40, small ? 32 : 40), small ? 26 : 34, color: Looks.Gold));
        panel.Add(Looks.Text($"{lesson}TutoriaDescriptionlText", new("T", 0, small ? -64 : -104, Size.X - 36, small ? 46 : 62), small ? 17 : 20));
        return panel;
    }

    static SceneObject Spark(Vector2 at, float size, BorderSlideImage.SlidePosition edge) =>
        new("BorderSlideImage") { new Rect("C", at.X, at.Y, size, size), new Picture("ui-spark"), new BorderSlideImage(edge) };

    /// <summary>Hides the panel and writes its words: for mouse and keys, for fixed sticks, or for thumbs.</summary>
    public static void Prepare(SceneObject panel, string lesson)
    {
        foreach (var widget in panel.Parent!.GetAllBelow<Widget>())
            if (widget.Get<BorderSlideImage>() == null) widget.Alpha = 0;
        string sticks = Profile.UseStaticControls ? "Static" : "";
        Write($"{lesson}TutorialText", $"{sticks}{lesson}TutorialHeader");
        Write($"{lesson}TutoriaDescriptionlText", $"{(Device.HasKeyboard ? "Keys" : sticks)}{lesson}TutorialDescr");

        void Write(string text, string key) => LocalizedText.Show(panel.Need(text), Localized(key));
    }

    /// <summary>Shows the corners, and the sparks that run around them.</summary>
    public static void ActivateAllBsis(SceneObject panel)
    {
        foreach (var spark in panel.GetAllBelow<BorderSlideImage>()) spark.Activate();
        foreach (var child in panel.Children)
            if (child.Name.Contains("CornerImage")) child.Need<Picture>().FadeTo(1, 0.5f);
    }
}
