namespace Bravura.Game;

/// <summary>A scene to try all widgets: "./play --scene Widgets".</summary>
static class WidgetShowcase
{
    [Scene("Widgets")]
    static IEnumerable<SceneObject> Build()
    {
        yield return new("Camera") { new Camera { Background = Color.Parse("#82c87e") } };
        yield return new("Canvas")
        {
            new Canvas(),
            Looks.Tiled("Light", new("all"), "floor-summer-1", 0.6f),
            Texts(), Pages(), List(), Values(), Clocks(), Fading(),
        };
        yield return new("Sign", x: 6.9f, y: -3.9f)
        {
            new Canvas { InWorld = true }, new Rect("C", 0, 0, 352, 168), new Picture("hint-above"),
            new SceneObject("HintLabel") { new Rect("C", 0, -26, 312, 92), new Label("This one stands in the level", 32, TextWeight.Bold) },
        };
    }

    static SceneObject Panel(string name, float x, float y, float width, float height, string title) => new(name)
    {
        new Rect("C", x, y, width, height), Looks.Panel(0.7f),
        new SceneObject("Title") { new Rect("T", 0, 2, width - 40, 30), new Label(title, 24) { Tint = Looks.Gold } },
    };

    static SceneObject Texts()
    {
        var panel = Panel("Texts", -295, 130, 300, 270, "Texts");
        panel.Add(new SceneObject("Rich") { new Rect("T/T", 0, -20, 268, 100),
            new RichLabel("Take <color=#ffd548>250</color> <sprite=coin> and a <size=26>big</size> <b>gift</b>: "
            + "a text wraps in its box, then it shrinks until all of it fits.", 18, TextWeight.Medium) });
        string[] words =
        [
            "Übergröße, façade, İstanbul", "Nhiệm vụ hoàn thành", "Сила, броня, ещё жизнь", "装置をすべて破壊しよう！",
            "생성기를 모두 파괴하세요!", "مهمة جديدة: 12 دبابة",
        ];
        for (int i = 0; i < words.Length; i++)
            panel.Add(new SceneObject(words[i]) { new Rect("T", 0, -134 - i * 21, 268, 20),
                new Label(words[i], 16, i % 2 == 0 ? TextWeight.Bold : TextWeight.Heavy) });
        return panel;
    }

    static SceneObject Pages()
    {
        var panel = Panel("Pages", 30, 130, 300, 270, "Pages");
        var content = new SceneObject("Content") { new Rect("all") };
        foreach (var (paint, icon) in ((string, string)[])[("red", "heart"), ("green", "play"), ("violet", "gear"), ("gold", "trophy")])
        {
            var count = new Label("0", 28);
            content.Add(new SceneObject("Page")
            {
                new Rect("all"),
                new SceneObject("Button")
                {
                    new Rect("C", 0, 20, 120, 130), new Picture($"ui-button-round/{paint} + icon-{icon}"),
                    new Button(() => count.Text = $"{int.Parse(count.Text) + 1}"),
                },
                new SceneObject("Count") { new Rect("C", 0, -75, 200, 34), count },
            });
        }
        panel.Add(new SceneObject("View") { new Rect("all", 0, -6, -30, -50), new Mask(), new ScrollView(pages: true), content });
        return panel;
    }

    static SceneObject List()
    {
        var panel = Panel("List", 320, 40, 230, 450, "List");
        var content = new SceneObject("Content") { new Rect("top", height: 20 * 48) };
        for (int i = 0; i < 20; i++)
            content.Add(new SceneObject($"Row {i + 1}") { new Rect("top", 0, -i * 48, -10, 44), Looks.Plate(),
                new SceneObject("Text") { new Rect("all"), new Label($"Row {i + 1}", 22) } });
        panel.Add(new SceneObject("View") { new Rect("all", 0, -8, -30, -50), new Mask(), new ScrollView(), content });
        return panel;
    }

    static SceneObject Values()
    {
        var panel = Panel("Values", -295, -120, 300, 190, "Values");
        var shown = new Label("0.5", 22);
        var slider = Looks.Slider("Slider", new("C", -30, 34, 210, 44));
        panel.Add(slider);
        slider.Need<UISliderController>().Initialize(0, 1, 0.5f, value => shown.Text = $"{value:0.00}", precision: 2);
        panel.Add(new SceneObject("Value") { new Rect("C", 102, 34, 60, 30), shown });
        panel.Add(new SceneObject("Input")
        {
            new Rect("C", 0, -34, 250, 50), Looks.Slot(), new TextInput { MaxLength = 20 },
            new SceneObject("Text") { new Rect("all", 0, 0, -30, 0), new Label("", 22, TextWeight.Bold) { AlignX = -1 } },
            new SceneObject("Placeholder") { new Rect("all", 0, 0, -30, 0), new Label("Write here", 22, TextWeight.Bold) { AlignX = -1, Alpha = 0.4f } },
        });
        return panel;
    }

    static SceneObject Clocks()
    {
        var panel = Panel("Shares", 30, -120, 300, 190, "Shares");
        for (int i = 0; i < 4; i++)
        {
            var shade = new Picture("ui-shade") { TakesTaps = false };
            panel.Add(new SceneObject("Clock") { new Rect("C", -99 + i * 66, 30, 56, 60), new Picture("ui-button-round/red"),
                new SceneObject("Shade") { new Rect("all"), shade, new Filling { Picture = shade, Offset = i / 4f } } });
        }
        var bar = Looks.BarSegment();
        bar.FillFrom = PictureFill.Left;
        panel.Add(new SceneObject("Bar") { new Rect("C", 0, -42, 240, 26), bar, new Filling { Picture = bar } });
        return panel;
    }

    sealed class Filling : Component
    {
        public required Picture Picture;
        public float Offset;
        protected override void Update() => Picture.Fill = (float)(Clock.UnscaledTime / 4 + Offset) % 1;
    }

    /// <summary>Comes and goes as a whole, turned and mirrored things with it.</summary>
    static SceneObject Fading()
    {
        var group = new Group();
        var panel = new SceneObject("Fading")
        {
            new Rect("B", -132, 44, 500, 60), group, new Pulse { Group = group }, Looks.Plate(),
            new SceneObject("Text") { new Rect("C", 0, 2, 300, 50), new Label("Fades as one", 34) },
        };
        foreach (int side in (int[])[-1, 1])
        {
            var arrow = new SceneObject("Arrow") { new Rect("C", side * 205, 2, 46, 46), new Picture("icon-play") };
            arrow.LocalScale = new(side, 1, 1);
            panel.Add(arrow);
        }
        return panel;
    }

    sealed class Pulse : Component
    {
        public required Group Group;
        protected override void Update() => Group.Alpha = 0.5f + 0.5f * MathF.Cos((float)Clock.UnscaledTime * 1.5f);
    }
}
