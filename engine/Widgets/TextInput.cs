namespace Bravura.Engine;

/// <summary>A line of text that the player writes into the label below it. A child "Placeholder" is seen while it is empty.</summary>
public sealed class TextInput : Widget
{
    const float RepeatDelay = 0.4f, RepeatEvery = 0.04f, Blink = 0.5f; // seconds
    static readonly Key[] editing = [Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Home, Key.End];

    string text = "";
    int caret;
    float heldFor, sinceMove;
    Label? label;

    /// <summary>The one that takes the keys now.</summary>
    public static TextInput? Current { get; private set; }

    public string Text
    {
        get => text;
        set
        {
            text = value;
            caret = text.Length;
            Show();
        }
    }
    /// <summary>In characters; 0 for any.</summary>
    public int MaxLength { get; set; }
    public bool Focused
    {
        get => Current == this;
        set
        {
            if (value == Focused) return;
            if (value && Current != null) Current.Focused = false;
            Current = value ? this : null;
            if (!value) Ended?.Invoke(text);
        }
    }
    /// <summary>At each change by the player; and when he has finished.</summary>
    public event Action<string>? Changed, Ended;

    internal Label Label => label ??= FindLabel(Owner) ?? throw new MissingPartException($"{Owner.Path} has no label to write into");

    static Label? FindLabel(SceneObject above)
    {
        if (above.Get<Label>() is { } own) return own;
        foreach (var child in above.Children)
            if (!child.Dead && child.Name != "Placeholder" && FindLabel(child) is { } found) return found;
        return null;
    }

    protected internal override void Created()
    {
        if (text == "") text = Label.Text;
        Label.Wrap = false;
        caret = text.Length;
        Show();
    }

    protected internal override void Deactivated() => Focused = false;

    void Show()
    {
        if (Owner == null) return;
        Label.Text = text;
        if (Owner.Child("Placeholder") is { } hint) hint.Active = text == "";
        sinceMove = 0;
    }

    /// <summary>Begins to write where the finger points.</summary>
    internal void Focus(Vector2 screenPoint)
    {
        if (!Group.Lets(Owner)) return;
        Focused = true;
        sinceMove = 0;
        caret = text.Length;
        if (Label.Rect.ToLocal(screenPoint) is not { } at) return;
        while (caret > 0 && at.X < (Label.CaretAt(caret - 1) + Label.CaretAt(caret)) / 2) caret--;
    }

    internal override void Record(Pass pass, in Matrix4x4 world, Look look, Canvas canvas)
    {
        if (!Focused || sinceMove % (2 * Blink) > Blink) return;
        var place = Label.Owner.World;
        place.M43 = world.M43;
        float x = Label.CaretAt(caret), middle = Label.Rect.Corner.Y + Label.Rect.Size.Y / 2, half = Label.FontSize * 0.55f;
        look.Tint = Label.Tint.WithAlpha(look.Tint.A);
        pass.Fill(look, place, x - 1, middle - half, x + 1, middle + half);
    }

    protected internal override void Update()
    {
        if (!Focused) return;
        sinceMove += Clock.UnscaledDelta;
        foreach (char c in Controls.Typed)
            if (!char.IsControl(c) && (MaxLength == 0 || text.Length < MaxLength)) Change(text.Insert(caret, c.ToString()), caret + 1);
        foreach (var key in editing)
            if (Repeats(key)) Edit(key);
    }

    /// <summary>After all updates: until then everybody can tell whom the keys are for.</summary>
    protected internal override void LateUpdate()
    {
        if (Controls.Pressed(Key.Enter) || Controls.Pressed(Key.Escape)) Focused = false;
    }

    bool Repeats(Key key)
    {
        if (Controls.Pressed(key))
        {
            heldFor = 0;
            return true;
        }
        if (!Controls.Held(key)) return false;
        heldFor += Clock.UnscaledDelta;
        if (heldFor < RepeatDelay) return false;
        heldFor -= RepeatEvery;
        return true;
    }

    void Edit(Key key)
    {
        sinceMove = 0;
        switch (key)
        {
            case Key.Backspace when caret > 0: Change(text.Remove(caret - 1, 1), caret - 1); break;
            case Key.Delete when caret < text.Length: Change(text.Remove(caret, 1), caret); break;
            case Key.Left when caret > 0: caret--; break;
            case Key.Right when caret < text.Length: caret++; break;
            case Key.Home: caret = 0; break;
            case Key.End: caret = text.Length; break;
        }
    }

    void Change(string to, int caretTo)
    {
        (text, caret) = (to, caretTo);
        Show();
        Changed?.Invoke(text);
    }

    internal static void Reset() => Current = null;
}
