namespace Bravura.Tests;

public class WidgetTests : IDisposable
{
    readonly SceneObject canvas = new("Canvas") { new Canvas() };

    public WidgetTests()
    {
        GameLoop.Reset();
        Stage.Spawn(new SceneObject("Camera") { new Camera { OrthoSize = 6 } }, new Vector3(20, 10, -10));
        Stage.Spawn(canvas);
    }

    public void Dispose()
    {
        Screen.Reset();
        GameLoop.Reset();
    }

    SceneObject Put(SceneObject it) => Stage.Spawn(it, canvas);

    static void Touch(Vector2 at, bool down = true)
    {
        Controls.SetTouch(1, at, down);
        GameLoop.Frame();
    }

    static void Tap(Vector2 at)
    {
        Touch(at);
        Touch(at, down: false);
    }

    /// <summary>The window is 600 pixels high, where a pixel is a canvas unit.</summary>
    [Theory]
    [InlineData(800, 600)]
    [InlineData(1333, 600)]
    public void Anchors_hold_at_every_window_shape(int width, int height)
    {
        var corner = Put(new("Corner") { new Rect("TR", -54, -56, 84, 91) });
        var bar = Put(new("Bar")
        {
            new Rect("bottom", height: 76),
            new SceneObject("Plate") { new Rect("B", -178, 36, 146, 42), new SceneObject("Level") { new Rect("L", 32, 0, 108, 26, "L") } },
        });
        Screen.Size = new(width, height);
        GameLoop.Frame();

        Assert.Equal(new(width - 54, height - 56), corner.Need<Rect>().ScreenPosition, Near);
        Assert.Equal(new(width, 76), bar.Need<Rect>().Size);
        Assert.Equal(new(width / 2f - 178, 36), bar.Need<Rect>("Plate").ScreenPosition, Near);
        var level = bar.Need<Rect>("Level");
        Assert.Equal(new(width / 2f - 178 - 73 + 32 + 54, 36), level.ScreenPosition, Near);
        // An effect put on a widget is seen over it.
        Assert.Equal(level.ScreenPosition, Camera.Main!.WorldToScreen(level.Owner.ToWorld(new(54, 0, 0))), Near);
    }

    [Fact]
    public void In_a_window_narrower_than_4_to_3_all_widgets_shrink_to_fit()
    {
        var corner = Put(new("Corner") { new Rect("TR", -54, -56, 84, 91) });
        Screen.Size = new(600, 900);
        GameLoop.Frame();
        Assert.Equal(new(600 - 54 * 0.75f, 900 - 56 * 0.75f), corner.Need<Rect>().ScreenPosition, Near);
    }

    static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.05f;

    [Fact]
    public void A_widget_keeps_its_layout_or_its_place_when_it_changes_parents()
    {
        var panel = Put(new("Panel") { new Rect("TL", 100, -100, 200, 100) });
        var it = new SceneObject("It") { new Rect("TL", 10, -20, 20, 20) };
        Stage.Spawn(it, panel);
        var rect = it.Need<Rect>();
        Assert.Equal(new Vector2(10, -20), rect.Position);

        var before = rect.ScreenPosition;
        it.SetParent(canvas);
        Assert.Equal(before, rect.ScreenPosition, Near);
        Assert.Equal(new(10, -70), rect.Position, Near);
        it.SetParent(panel, keepPlace: false);
        Assert.Equal(new(10, -70), rect.Position, Near);

        var coin = Stage.Spawn(new SceneObject("Coin") { new Rect("BR", 0, 0, 20, 20) }, it.Position, 0, panel);
        Assert.Equal(rect.ScreenPosition, coin.Need<Rect>().ScreenPosition, Near);

        it.Position = panel.Position; // moved like any object
        Assert.Equal(new(100, -50), rect.Position, Near);
    }

    [Fact]
    public void Taps_meet_only_what_lies_on_top_and_is_switched_on()
    {
        int clicks = 0;
        var middle = Screen.Size / 2;
        var group = new Group();
        var button = Put(new("Button") { new Rect("C", 0, 0, 100, 100), group, new Picture(),
            new Button(() => clicks++), new SceneObject { new Rect("all"), new Label() } });
        Tap(middle);
        Tap(middle + new Vector2(70, 0));
        Touch(middle);
        GameLoop.TellFocused(false); // the player went to another window with the button held
        GameLoop.Frame();
        Assert.Equal(1, clicks);

        var locker = Put(new("Locker") { new Rect("all"), new Picture { Alpha = 0 } });
        Tap(middle);
        Assert.Equal(1, clicks);
        var found = new List<Widget>();
        Taps.At(middle, found);
        Assert.Equal(["Locker", "", "Button"], found.Select(it => it.Owner.Name));

        locker.Get<Picture>()!.Enabled = false;
        Tap(middle);
        Assert.Equal(2, clicks);
        locker.Get<Picture>()!.Enabled = true;
        locker.Destroy(); // counts at once
        group.Interactable = false;
        Tap(middle);
        Assert.Equal(2, clicks);
        group.Interactable = true;
        group.BlocksTaps = false;
        found.Clear();
        Taps.At(middle, found);
        Assert.Empty(found);
        button.Need<Button>().Click();
        Assert.Equal(3, clicks);
    }

    [Fact]
    public void A_mask_hides_from_taps_what_stands_out_of_it_also_when_turned_and_scaled()
    {
        var window = Put(new("Window") { new Rect("C", 0, 0, 100, 20), new Mask(),
            new SceneObject("Content") { new Rect("C", 0, 0, 400, 400), new Picture() } });
        window.LocalRotation = 90;
        window.LocalScale = new(2, -1, 1);
        var found = new List<Widget>();
        void Look(float x, float y) { found.Clear(); Taps.At(Screen.Size / 2 + new Vector2(x, y) * Canvas.Scale, found); }
        Look(0, 95);
        Assert.Single(found);
        Look(15, 0);
        Assert.Empty(found);
    }

    [Fact]
    public void Pulling_turns_pages_and_is_no_tap()
    {
        int clicks = 0;
        SceneObject Page() => new("Page") { new Rect("all"), new Picture(), new Button(() => clicks++) };
        var view = new ScrollView(pages: true);
        Put(new("Scroll View") { new Rect("all"), view, new SceneObject("Content") { new Rect("all"), Page(), Page(), Page() } });
        GameLoop.Frame();
        var middle = Screen.Size / 2;
        Touch(middle);
        Assert.True(Taps.Owns(1));
        for (int i = 1; i < 10; i++) Touch(middle - new Vector2(i * 20, 0));
        Touch(middle - new Vector2(200, 0), down: false);
        Clock.Scale = 0; // menus run on while the game stands
        for (int i = 0; i < 90; i++) GameLoop.Frame();
        Assert.False(Taps.Owns(1));
        Assert.Equal(0, clicks);
        Assert.Equal(1, view.Page);
        Assert.Equal(-Canvas.Size.X, view.Content.Position.X, 1f);

        view.GoToPage(2, atOnce: true);
        Assert.Equal(2, view.Page);
        Screen.Size = new(900, 720);
        GameLoop.Frame();
        Assert.Equal(2, view.Page);
    }

    [Theory, InlineData(3), InlineData(0)]
    public void Each_notch_of_a_wheel_turns_a_page_and_so_does_a_whole_swipe_over_a_touch_pad(int notches)
    {
        var view = new ScrollView(pages: true);
        var content = new SceneObject("Content") { new Rect("all") };
        for (int i = 0; i < 9; i++) content.Add(new SceneObject { new Rect("all"), new Picture() });
        Put(new("Scroll View") { new Rect("all"), view, content });
        Controls.Pointer = Screen.Size / 2;
        for (int frame = 0; frame < 120; frame++)
        {
            Controls.Wheel = notches == 0 ? -5 * MathF.Exp(-frame / 20f) : frame % 5 == 0 && frame < notches * 5 ? -1 : 0;
            GameLoop.Frame();
        }
        Assert.Equal(Math.Max(notches, 1), view.Page);
    }

    [Fact]
    public void Long_content_glides_on_and_stops_at_its_ends()
    {
        var view = new ScrollView();
        Put(new("List") { new Rect("C", 0, 0, 200, 300), view, new SceneObject("ListContent") { new Rect("top", height: 900) } });
        GameLoop.Frame();
        Assert.Equal(0, view.Content.Position.Y);
        var at = Screen.Size / 2;
        Touch(at);
        for (int i = 1; i <= 5; i++) Touch(at += new Vector2(0, 20));
        Touch(at, down: false);
        float lifted = view.Content.Position.Y;
        for (int i = 0; i < 120; i++) GameLoop.Frame();
        Assert.True(view.Content.Position.Y > lifted + 20);
        Controls.Pointer = Screen.Size / 2;
        for (int i = 0; i < 20; i++)
        {
            (Controls.Wheel, Controls.WheelSideways) = (-1, 2); // a touch pad drifts
            GameLoop.Frame();
        }
        for (int i = 0; i < 120; i++) GameLoop.Frame();
        Assert.Equal(600, view.Content.Position.Y, 1f);

        Touch(at = Screen.Size / 2);
        Touch(at -= new Vector2(0, 40));
        view.Owner.Destroy(); // under the finger, which pulls on
        for (int i = 1; i <= 3; i++) Touch(at -= new Vector2(0, 20), down: i < 3);
    }

    [Fact]
    public void Wide_content_tells_its_place_and_follows_the_wheel_even_if_fingers_may_not_pull_it()
    {
        var view = new ScrollView { Horizontal = true, Pullable = false };
        Put(new("Map") { new Rect("C", 0, 0, 200, 300), view, new SceneObject("MapContent") { new Rect("TL/TL", 0, 0, 1100, 700) } });
        view.NormalizedPosition = new(0.5f, 0.25f);
        Assert.Equal(new(-450, 300), view.Content.Position, Near);

        Touch(Screen.Size / 2);
        Touch(Screen.Size / 2 + new Vector2(60, 0));
        Assert.True(Taps.Strayed(1));
        Touch(Screen.Size / 2 + new Vector2(60, 0), down: false);
        (Controls.Pointer, Controls.Wheel) = (Screen.Size / 2, -1);
        Controls.SetKey(Key.Shift, down: true);
        for (int i = 0; i < 60; i++) GameLoop.Frame();
        Assert.Equal(new(0.6f, 0.25f), view.NormalizedPosition, (a, b) => Vector2.Distance(a, b) < 0.001f);
    }

    static void Press(Key key)
    {
        Controls.SetKey(key, down: true);
        GameLoop.Frame();
        Controls.SetKey(key, down: false);
        GameLoop.Frame();
    }

    [Theory]
    [InlineData(false, "one two three four five six seven eight nine ten")]
    [InlineData(true, "one two three four five\nsix seven eight nine\nten")]
    public void Long_pasted_text_scrolls_with_the_caret_and_only_Enter_completes_it(bool multiline, string expected)
    {
        var told = new List<string>();
        var (input, label) = (new TextInput { Multiline = multiline }, new Label("", 20) { AlignX = -1, AlignY = 1 });
        input.Done += text => told.Add(text);
        input.Cancelled += () => told.Add("cancelled");
        Put(new("Comment") { new Rect("C", 0, 0, 160, 50), input, new SceneObject { new Rect("all"), label } });

        input.Focused = true;
        Controls.Typed = "one two three four five\r\nsix seven eight nine\nten";
        GameLoop.Frame();
        Assert.Equal(expected, input.Text);
        Assert.EndsWith("ten", label.Text);
        Assert.DoesNotContain("five", label.Text);
        for (int i = 0; i < expected.Length; i++) Press(Key.Left);
        Assert.StartsWith("one", label.Text);
        Assert.DoesNotContain("nine", label.Text);
        Press(Key.Enter);

        input.Focused = true;
        Controls.Typed = "no";
        Press(Key.Escape);
        Assert.Equal(expected, input.Text);
        input.Focused = true;
        Tap(new(10, 10));
        Assert.Equal([expected, "cancelled"], told);
    }

    [Fact]
    public void The_player_writes_into_a_text_input()
    {
        string ended = "";
        var input = new TextInput { MaxLength = 8 };
        input.Ended += text => ended = text;
        Put(new("Name") { new Rect("C", 0, 0, 200, 40), input, new SceneObject { new Rect("all"), new Label("", 20) },
            new SceneObject("Placeholder") { new Rect("all"), new Label("Your name", 20) } });

        Controls.Typed = "no";
        GameLoop.Frame();
        Tap(Screen.Size / 2);
        Assert.Same(input, TextInput.Current);
        Controls.Typed = "Bravura Tanks";
        GameLoop.Frame();
        Press(Key.Left);
        Press(Key.Backspace);
        Assert.Equal("Bravur ", input.Text);
        Assert.False(input.Owner.Child("Placeholder")!.Active);
        Tap(new(10, 10));
        Assert.Equal((null, "Bravur "), (TextInput.Current, ended));

        input.Focused = true;
        bool back = false;
        IEnumerator<Wait> Menu()
        {
            while (true)
            {
                back |= Controls.BackPressed;
                yield return Wait.NextFrame;
            }
        }
        Routine.Start(Menu());
        Press(Key.Escape);
        Assert.Equal((null, false), (TextInput.Current, back)); // Escape only ends the writing, and does not go back
        Press(Key.Escape);
        Assert.True(back);
    }

    [Theory]
    [InlineData("１２", "３４", "1234")]
    [InlineData("١٢", " دبابة", "١٢ دبابة")]
    public void A_number_gets_plain_digits_and_words_keep_their_own(string first, string then, string expected)
    {
        var input = new TextInput();
        Put(new("Room") { new Rect("C", 0, 0, 200, 40), input, new SceneObject { new Rect("all"), new Label("", 20) } });
        input.Focused = true;
        foreach (string typed in (string[])[first, then])
        {
            Controls.Typed = typed;
            GameLoop.Frame();
        }
        input.Focused = false;
        Assert.Equal(expected, input.Text);
    }

    static void Command(Key key, Key with = Key.Control)
    {
        Controls.SetKey(with, down: true);
        Press(key);
        Controls.SetKey(with, down: false);
    }

    [Fact]
    public void Control_chooses_copies_and_cuts_the_text_and_Tab_leads_to_the_next_field_that_a_finger_could_reach()
    {
        TextInput Field(float y, string text)
        {
            var input = new TextInput { MaxLength = 6 };
            Put(new("Field") { new Rect("C", 0, y, 200, 40), input, new SceneObject { new Rect("all"), new Label(text, 20) } });
            return input;
        }
        var (player, hidden, level) = (Field(60, "Ann"), Field(5000, ""), Field(-60, "Level"));
        string ended = "", clipboard = "";
        player.Ended += text => ended = text;
        Controls.CopyToClipboard = text => clipboard = text;

        player.Focused = true;
        Command(Key.C); // nothing is chosen
        Command(Key.X);
        Assert.Equal(("", "Ann"), (clipboard, player.Text));
        Command(Key.A);
        Command(Key.C);
        Controls.Typed = "Robert";
        GameLoop.Frame();
        Assert.Equal(("Ann", "Robert"), (clipboard, player.Text));
        Controls.SetKey(Key.Alt, down: true); // on some keyboards, Control and Alt together write letters
        Command(Key.A);
        Controls.SetKey(Key.Alt, down: false);
        Press(Key.Backspace);
        Assert.Equal("Rober", player.Text);

        Press(Key.Tab);
        Assert.Equal((level, "Rober"), (TextInput.Current, ended));
        Controls.Typed = "Maze";
        GameLoop.Frame();
        Assert.Equal(("Rober", "", "Maze"), (player.Text, hidden.Text, level.Text));
        Press(Key.Tab);
        Assert.Same(player, TextInput.Current);
        Command(Key.Tab, with: Key.Shift);
        Assert.Same(level, TextInput.Current);
        Tap(level.Rect.ScreenPosition + new Vector2(90, 0)); // behind the text, which puts the caret at its end
        Controls.Typed = "s";
        GameLoop.Frame();
        Command(Key.A);
        Command(Key.X);
        Assert.Equal(("Mazes", ""), (clipboard, level.Text));
    }
}
