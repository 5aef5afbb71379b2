namespace Bravura.Engine;

/// <summary>Brings fingers and keys to buttons, scroll views and text inputs.</summary>
public static class Taps
{
    /// <summary>A finger that went down on a widget.</summary>
    sealed class Press(int id, Vector2 start, Widget on)
    {
        public readonly int Id = id;
        public readonly Vector2 Start = start;
        public readonly Widget On = on;
        public readonly Button? Button = Above<Button>(on.Owner);
        public readonly float Reach = Above<Canvas>(on.Owner)!.TapReach;
        public Vector2 Last = start;
        public ScrollView? Pulling;
        public bool Strayed, Over, Lifted;
    }

    static readonly List<Press> presses = [];
    static readonly List<Widget> hits = [];
    static readonly List<Button> buttons = [];
    static readonly List<ScrollView> views = [];
    static readonly List<TextInput> inputs = [];

    /// <summary>Did this finger go down on a widget? Then it is none of the level's business until it is lifted.</summary>
    public static bool Owns(int touchId) => Find(touchId) != null;

    /// <summary>Has this finger, which went down on a widget, left its canvas's <see cref="Canvas.TapReach"/>? Then it is no tap any more.</summary>
    public static bool Strayed(int touchId) => Find(touchId) is { Strayed: true };

    /// <summary>The widget on which this finger went down.</summary>
    public static Widget? BeganOn(int touchId) => Find(touchId)?.On;

    /// <summary>A button has taken the back key in this frame.</summary>
    public static bool BackTaken { get; private set; }

    static Press? Find(int touchId)
    {
        foreach (var press in presses)
            if (press.Id == touchId) return press;
        return null;
    }

    /// <summary>All widgets under a screen point that take taps, top first, into the caller's list.</summary>
    public static void At(Vector2 screenPoint, List<Widget> found)
    {
        int first = found.Count;
        for (int i = 0; i < Canvas.All.Count; i++)
            if (Canvas.All[i] is { InWorld: false, TakesTaps: true } canvas)
                Collect(canvas.Owner, canvas.FromScreen(screenPoint).XY(), found);
        found.Reverse(first, found.Count - first);
    }

    static void Collect(SceneObject at, Vector2 point, List<Widget> found)
    {
        if (at.Dead || !at.ActiveInScene) return;
        var components = at.ComponentList;
        Vector2? local = null;
        foreach (var component in components)
        {
            if (!component.Running) continue;
            if (component is Group { BlocksTaps: false }) return;
            if (component is not (Mask or Widget { TakesTaps: true })) continue;
            local ??= Rect.Flatten(at, point);
            if (local == null) return; // squeezed to nothing, like all below it
            if (component is Widget widget && widget.Covers(local.Value)) found.Add(widget);
            if (component is Mask && !at.Need<Rect>().Holds(local.Value))
            {
                while (found.Count > 0 && found[^1].Owner == at) found.RemoveAt(found.Count - 1);
                return;
            }
        }
        foreach (var child in at.ChildList) Collect(child, point, found);
    }

    /// <summary>The widget that a tap at this screen point would meet.</summary>
    public static Widget? Top(Vector2 point)
    {
        hits.Clear();
        At(point, hits);
        return hits.Count > 0 ? hits[0] : null;
    }

    static T? Above<T>(SceneObject? at) where T : Component
    {
        for (; at != null; at = at.Parent)
            if (at.Get<T>() is { Enabled: true } found) return found;
        return null;
    }

    internal static void Handle()
    {
        presses.RemoveAll(static press => !StillDown(press));
        for (int i = 0; i < Controls.Touches.Count; i++)
        {
            var touch = Controls.Touches[i];
            if (touch.Phase == TouchPhase.Began)
            {
                if (Find(touch.Id) is { } old) presses.Remove(old);
                Begin(touch);
            }
            else if (Find(touch.Id) is { } press) GoOn(press, touch);
        }
        HandleKeys();
        if ((Controls.Wheel != 0 || Controls.WheelSideways != 0) && Top(Controls.Pointer) is { } below)
            Above<ScrollView>(below.Owner)?.TurnByWheel(Controls.Wheel, Controls.WheelSideways);
    }

    /// <summary>One button in a frame: what it opens or closes changes what the other keys would reach.</summary>
    static void HandleKeys()
    {
        BackTaken = false;
        if (!Controls.AnyPressed) return;
        if (TextInput.Current is { } input)
        {
            if (Controls.Pressed(Key.Tab)) GoOnFrom(input);
            return;
        }
        buttons.Clear();
        for (int i = 0; i < Canvas.All.Count; i++) Canvas.All[i].Owner.GetAllBelow(buttons);
        foreach (var button in buttons)
        {
            if (!button.Keys.Exists(Controls.Pressed) || !CanReach(button)) continue;
            BackTaken = button.Keys.Contains(Key.Escape) && Controls.BackPressed;
            button.Click();
            return;
        }
        int turn = (Controls.Pressed(Key.Left) ? 1 : 0) - (Controls.Pressed(Key.Right) ? 1 : 0);
        if (turn == 0) return;
        views.Clear();
        for (int i = 0; i < Canvas.All.Count; i++) Canvas.All[i].Owner.GetAllBelow(views);
        views.Find(static view => view.Pages && CanReach(view))?.TurnPage(turn);
    }

    /// <summary>To the next text input that a finger could reach, with Shift to the one before, around the ends.</summary>
    static void GoOnFrom(TextInput input)
    {
        inputs.Clear();
        for (int i = 0; i < Canvas.All.Count; i++) Canvas.All[i].Owner.GetAllBelow(inputs);
        inputs.RemoveAll(it => it != input && !(CanReach(it) && Group.Lets(it.Owner)));
        int next = inputs.IndexOf(input) + (Controls.Held(Key.Shift) ? inputs.Count - 1 : 1);
        if (inputs.Count > 1) inputs[next % inputs.Count].ChooseAll();
    }

    /// <summary>Its middle is on the screen, and a finger would meet it there.</summary>
    static bool CanReach<T>(T it) where T : Component
    {
        if (!it.Running) return false;
        var middle = it.Owner.Need<Rect>().ScreenPosition;
        return middle == Vector2.Clamp(middle, default, Screen.Size) && Top(middle) is { } top && Above<T>(top.Owner) == it;
    }

    static bool StillDown(Press press)
    {
        foreach (var touch in Controls.Touches)
            if (touch.Id == press.Id) return true;
        LetGo(press);
        return false;
    }

    static void Begin(Touch touch)
    {
        var on = Top(touch.Position);
        if (TextInput.Current is { } input && (on == null || Above<TextInput>(on.Owner) != input)) input.Focused = false;
        if (on == null) return;
        var press = new Press(touch.Id, touch.Position, on) { Over = true };
        presses.Add(press);
        for (var view = Above<ScrollView>(on.Owner); view != null; view = Above<ScrollView>(view.Owner.Parent)) view.Stop();
        if (press.Button != null) press.Button.Pressed = true;
    }

    static void GoOn(Press press, Touch touch)
    {
        var moved = (touch.Position - press.Last) / Canvas.Scale;
        press.Last = touch.Position;
        if (!press.Strayed && (touch.Position - press.Start) / Canvas.Scale is var way
            && MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) >= press.Reach)
        {
            press.Strayed = true;
            press.Pulling = ViewFor(press.On, way);
            moved = way;
        }
        if (press.Pulling is { Running: true } view) view.Pull(moved); // a key may have closed it under the finger

        if (press.Button != null)
            press.Button.Pressed = press.Over = press.Pulling == null && Top(touch.Position) is { } top && Above<Button>(top.Owner) == press.Button;
        if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled)) return;
        LetGo(press);
        if (touch.Phase == TouchPhase.Canceled || press.Pulling != null) return;
        if (press.Over) press.Button?.Click();
        if (!press.Strayed && Above<TextInput>(press.On.Owner) is { Running: true } input) input.Focus(touch.Position);
    }

    /// <summary>The nearest scroll view that moves in that direction.</summary>
    static ScrollView? ViewFor(Widget on, Vector2 way)
    {
        for (var view = Above<ScrollView>(on.Owner); view != null; view = Above<ScrollView>(view.Owner.Parent))
            if (view.Pullable && (view.Horizontal && view.Vertical || view.Horizontal == MathF.Abs(way.X) > MathF.Abs(way.Y))) return view;
        return null;
    }

    static void LetGo(Press press)
    {
        if (press.Lifted) return;
        press.Lifted = true;
        if (press.Button != null) press.Button.Pressed = false;
        if (press.Pulling is { } view && view.IsAlive()) view.LetGo();
    }

    internal static void Reset() => presses.Clear();
}
