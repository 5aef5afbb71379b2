namespace Bravura.Game;

/// <summary>What the panels that teach the sticks have in common.</summary>
static class TutorialPanels
{
    /// <summary>Four corners, sparks that run around them, a heading and what to do. All of it comes in later.</summary>
    public static SceneObject Panel(string name, string lesson, bool right)
    {
        var panel = new SceneObject(name)
        {
            right ? new Rect("BR", -192, 240, 340, 420) : new Rect("BL", 192, 240, 340, 420), new Picture { Tint = Color.Ink },
        };
        Vector2[] corners = [new(-158, 198), new(158, 198), new(158, -198), new(-158, -198)];
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = Looks.Image($"CornerImage{i + 1}", new("C", corners[i].X, corners[i].Y, 40, 40), "ui-corner");
            corner.LocalRotation = -90 * i;
            panel.Add(corner);
        }
        panel.Add(Spark(corners[0], BorderSlideImage.SlidePosition.Up));
        panel.Add(Spark(corners[2], BorderSlideImage.SlidePosition.Down));
        panel.Add(Looks.Text($"{lesson}TutorialText", new("T", 0, -46, 300, 40), 34, color: Looks.Gold));
        panel.Add(Looks.Text($"{lesson}TutoriaDescriptionlText", new("T", 0, -104, 296, 62), 20));
        return panel;
    }

    static SceneObject Spark(Vector2 at, BorderSlideImage.SlidePosition edge) =>
        new("BorderSlideImage") { new Rect("C", at.X, at.Y, 24, 24), new Picture("ui-spark"), new BorderSlideImage(edge) };

    /// <summary>Hides the panel and writes its words: for mouse and keys, for fixed sticks, or for thumbs.</summary>
    public static void Prepare(SceneObject panel, string lesson)
    {
        foreach (var widget in panel.GetAllBelow<Widget>())
            if (widget.Get<BorderSlideImage>() == null) widget.Alpha = 0;
        string sticks = Profile.UseStaticControls ? "Static" : "";
        Write($"{lesson}TutorialText", $"{sticks}{lesson}TutorialHeader");
        Write($"{lesson}TutoriaDescriptionlText", $"{(Device.HasKeyboard ? "Keys" : sticks)}{lesson}TutorialDescr");

        void Write(string text, string key) => LocalizedText.Show(panel.Need(text), Localized(key));
    }

    /// <summary>Corners and sparks.</summary>
    public static void ActivateAllBsis(SceneObject panel)
    {
        foreach (var spark in panel.GetAllBelow<BorderSlideImage>()) spark.Activate();
        foreach (var child in panel.Children)
            if (child.Name.Contains("CornerImage")) child.Need<Picture>().FadeTo(1, 0.5f);
    }
}
