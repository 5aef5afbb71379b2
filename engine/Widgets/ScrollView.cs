namespace Bravura.Engine;

/// <summary>
/// Moves its content under the finger or the wheel: the object below whose name ends in "Content", or else the first child.
/// It takes taps all over its rectangle; a <see cref="Mask"/> clips what stands out.
/// </summary>
public sealed class ScrollView : Widget
{
    const float Glide = 12;        // how eagerly it nears its goal, per second
    const float Braking = 2;       // how fast content slows down after a finger has let go, per second
    const float Slack = 0.4f;      // share of the finger's way that content follows beyond its end
    const float Flick = 250;       // units per second that turn a page
    const float WheelStep = 90;    // units
    const float WheelRest = 0.07f, PageRest = 0.6f; // seconds: one swipe over a touch pad turns the wheel dozens of times, by fractions

    Rect? content;
    Vector2 speed;                 // units per second
    Vector2 pulled;                // since the last frame
    float? goal;                   // where it glides, along the goalAxis
    int goalAxis;
    bool held;
    int pageMeant, pageTold;       // the page it is to rest on, and the last one told to PageChanged
    float laidStep;                // the PageStep at which the pages were laid out
    double lastWheel = -1, lastPage = -1; // when the wheel moved, and when it turned a page

    /// <summary>With pages it goes sideways, otherwise up and down.</summary>
    public ScrollView(bool pages = false) => (Horizontal, Vertical, Pages) = (pages, !pages, pages);

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; }
    /// <summary>Snaps to the children of the content, which it lays out side by side, one page each. Left and right turn them.</summary>
    public bool Pages { get; set; }

    /// <summary>Without it fingers leave it alone, and only the wheel moves it.</summary>
    public bool Pullable { get; set; } = true;

    public Rect Content => content ??= (ContentBelow(Owner) ?? Owner.Children[0]).Need<Rect>();
    Rect View => Content.Owner.Parent!.Need<Rect>();

    static SceneObject? ContentBelow(SceneObject above)
    {
        foreach (var child in above.Children)
            if (!child.Dead && (child.Name.EndsWith("Content") ? child : ContentBelow(child)) is { } found) return found;
        return null;
    }

    /// <summary>
    /// Which part of the content is seen, from (0, 0) for its lower left corner to (1, 1) for its upper right one; beyond while it is pulled
    /// too far. Content that fits is at its top left. Setting it stops the content there.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get => new(Share(0), Share(1));
        set
        {
            Stop();
            for (int axis = 0; axis < 2; axis++)
            {
                var (low, high) = Overhang(axis);
                if (Moves(axis)) Move(axis, high > low ? -value[axis] * (high - low) - low : -Excess(axis));
            }
        }
    }

    float Share(int axis) => Overhang(axis) is var (low, high) && high > low ? -low / (high - low) : axis;

    // --- pages: to the right, or downwards ---

    int Axis => Vertical ? 1 : 0;
    float PageStep => MathF.Max(View.Size[Axis], 1) * (Vertical ? 1 : -1);

    public int PageCount
    {
        get
        {
            int count = 0;
            foreach (var page in Content.Owner.ChildList)
                if (!page.Dead) count++;
            return count;
        }
    }

    /// <summary>The page nearest to the view; setting it glides there.</summary>
    public int Page
    {
        get => Math.Clamp((int)MathF.Round(Content.Position[Axis] / PageStep), 0, Math.Max(PageCount - 1, 0));
        set => GoToPage(value);
    }

    /// <summary>Another page is nearest to the view now.</summary>
    public event Action<int>? PageChanged;

    public void GoToPage(int page, bool atOnce = false)
    {
        if (PageStep != laidStep) LayOutPages();
        speed = default;
        pageMeant = Math.Clamp(page, 0, Math.Max(PageCount - 1, 0));
        (goal, goalAxis) = (pageMeant * PageStep, Axis);
        if (atOnce) Move(Axis, goal.Value - Content.Position[Axis]);
    }

    void LayOutPages()
    {
        laidStep = PageStep;
        int index = 0;
        foreach (var page in Content.Owner.ChildList)
        {
            if (page.Dead || page.Get<Rect>() is not { } rect) continue;
            var at = rect.Position;
            at[Axis] = -index++ * laidStep;
            if (rect.Position != at) rect.Position = at;
        }
    }

    // --- motion ---

    protected internal override void Started()
    {
        if (Pages) GoToPage(pageMeant, atOnce: true);
        else for (int axis = 0; axis < 2; axis++) if (Moves(axis)) Move(axis, -Excess(axis));
        pageTold = Page;
    }

    protected internal override void Update()
    {
        float time = Clock.UnscaledDelta;
        if (Pages && PageStep != laidStep) GoToPage(pageMeant, atOnce: true); // the window has another shape
        if (held) speed = Vector2.Lerp(speed, pulled / time, 0.3f);
        else for (int axis = 0; axis < 2; axis++) if (Moves(axis)) Drift(axis, time);
        pulled = default;
        if (!Pages || Page == pageTold) return;
        pageTold = Page;
        PageChanged?.Invoke(pageTold);
    }

    bool Moves(int axis) => axis == 0 ? Horizontal : Vertical;

    void Drift(int axis, float time)
    {
        float near = 1 - MathF.Exp(-Glide * time);
        if (goal is { } target && axis == goalAxis)
        {
            float way = target - Content.Position[axis];
            Move(axis, MathF.Abs(way) < 0.3f ? way : way * near);
            if (!Pages && MathF.Abs(way) < 0.3f) goal = null;
        }
        else if (Excess(axis) is var excess && excess != 0)
        {
            speed[axis] = 0;
            Move(axis, MathF.Abs(excess) < 0.3f ? -excess : -excess * near);
        }
        else if (speed[axis] != 0)
        {
            speed[axis] *= MathF.Exp(-Braking * time);
            if (MathF.Abs(speed[axis]) < 5) speed[axis] = 0;
            Move(axis, speed[axis] * time);
        }
    }

    void Move(int axis, float way)
    {
        if (way == 0) return;
        var at = Content.Position;
        at[axis] += way;
        Content.Position = at;
    }

    /// <summary>From the view's lower or left edge to the content's, and the same at the other end.</summary>
    (float Low, float High) Overhang(int axis)
    {
        var view = View;
        float scale = axis == 0 ? Content.Owner.LocalScale.X : Content.Owner.LocalScale.Y;
        float low = Content.Owner.LocalPosition.XY()[axis] + Content.Corner[axis] * scale - view.Corner[axis];
        return (low, low + Content.Size[axis] * scale - view.Size[axis]);
    }

    /// <summary>How far the content has been pulled off an edge of the view. Short content rests at the top left.</summary>
    float Excess(int axis)
    {
        var (low, high) = Overhang(axis);
        if (Pages) return 0;
        if (high - low <= 0) return axis == 0 ? low : high;
        return low > 0 ? low : high < 0 ? high : 0;
    }

    // --- fingers and wheel ---

    /// <summary>Stops content that still glides, as a finger put on it does. Pages go on to their goal.</summary>
    public void Stop()
    {
        speed = default;
        if (!Pages) goal = null;
    }

    internal void Pull(Vector2 way)
    {
        held = true;
        goal = null;
        pulled += way;
        bool beyond = Pages && Content.Position[Axis] / PageStep is var at && (at < 0 || at > PageCount - 1);
        for (int axis = 0; axis < 2; axis++)
            if (Moves(axis)) Move(axis, way[axis] * (beyond || Excess(axis) != 0 ? Slack : 1));
    }

    internal void LetGo()
    {
        held = false;
        if (!Pages) return;
        int page = Page;
        if (page == pageMeant && MathF.Abs(speed[Axis]) > Flick) page += MathF.Sign(speed[Axis] / PageStep);
        GoToPage(page);
    }

    /// <summary>Backwards if positive.</summary>
    internal void TurnPage(float way) => GoToPage((int)MathF.Round((goal ?? Content.Position[Axis]) / PageStep) - MathF.Sign(way));

    internal void TurnByWheel(float wheel, float sideways)
    {
        bool toSide = Horizontal && MathF.Abs(sideways) > MathF.Abs(wheel);
        if (toSide) wheel = sideways;
        if (wheel == 0) return; // a swipe to the side moves no list that only goes up and down
        if (Pages)
        {
            double now = Clock.UnscaledTime;
            bool fresh = now - lastWheel > WheelRest, turnedOn = now - lastPage > PageRest && MathF.Abs(wheel) >= 1; // a swipe fades away slowly
            if (fresh || turnedOn)
            {
                TurnPage(wheel);
                lastPage = now;
            }
            lastWheel = now;
            return;
        }
        int axis = toSide || Horizontal && Controls.Held(Key.Shift) ? 0 : Axis;
        if (axis != goalAxis) goal = null;
        float here = Content.Position[axis], there = (goal ?? here) + WheelStep * wheel * (axis == 1 ? -1 : 1);
        Move(axis, there - here);
        there -= Excess(axis); // stops at the ends
        Move(axis, here - Content.Position[axis]);
        (goal, goalAxis) = (there, axis);
    }
}
