namespace Bravura.Engine;

/// <summary>
/// Text that the player writes into the label below it. The label shows as much as it has room for, around the caret.
/// A child "Placeholder" is seen while it is empty. Enter ends the writing, Escape brings back the text from before, Tab leads to the next input.
/// </summary>
public sealed class TextInput : Widget
{
    const float RepeatDelay = 0.4f, RepeatEvery = 0.04f, Blink = 0.5f; // seconds
    const float ChosenAlpha = 0.25f;
    const int Longest = 4000; // characters, whatever the clipboard holds
    static readonly Key[] editing = [Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.End];

    string text = "", textBefore = "";
    int caret, firstShown;
    float heldFor, sinceMove;
    Vector2 shownIn;
    bool allChosen; // the next letter replaces everything
    Label? label;

    /// <summary>The one that takes the keys now.</summary>
    public static TextInput? Current { get; private set; }

    public string Text
    {
        get => text;
        set
        {
            text = textBefore = value;
            caret = text.Length;
            Show();
        }
    }
    /// <summary>In characters; 0 for any.</summary>
    public int MaxLength { get; set; }
    /// <summary>Lines wrap, and Enter with Shift begins a new one.</summary>
    public bool Multiline { get; init; }
    public bool Focused
    {
        get => Current == this;
        set
        {
            if (value == Focused) return;
            if (value && Current != null) Current.Focused = false;
            Current = value ? this : null;
            if (!value && text.All(char.IsDigit))
                text = string.Concat(text.Select(char.GetNumericValue)); // no room's number has Arabic or Japanese digits
            textBefore = text;
            Show();
            if (!value) Ended?.Invoke(text);
        }
    }
    /// <summary>Changed: at each change by the player. Ended: when he has stopped writing, in whatever way.</summary>
    public event Action<string>? Changed, Ended;
    /// <summary>After <see cref="Ended"/>, if it was by Enter.</summary>
    public event Action<string>? Done;
    /// <summary>After <see cref="Ended"/>, if it was by Escape.</summary>
    public event Action? Cancelled;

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
        (Label.Wrap, Label.ShrinkToFit) = (Multiline, false);
        Text = text == "" ? Label.Text : text;
    }

    protected internal override void Deactivated() => Focused = false;

    // --- what is seen ---

    void Show()
    {
        if (Owner is not { Dead: false }) return;
        if (Owner.Child("Placeholder") is { } hint) hint.Active = text == "";
        sinceMove = 0;
        shownIn = Label.Rect.Size;
        allChosen = false;
        int inView = Focused ? caret : 0;
        firstShown = Math.Min(firstShown, inView);
        Label.Text = Multiline ? LinesAround(inView) : LettersAround(inView);
    }

    string LinesAround(int inView)
    {
        Label.Text = text;
        var starts = Label.LineStarts;
        int room = Label.RoomForLines, line = Label.LineAt(inView);
        int first = Math.Clamp(Math.Min(Label.LineAt(firstShown), starts.Count - room), Math.Max(line - room + 1, 0), line);
        firstShown = starts[first];
        if (first + room >= starts.Count) return text[firstShown..];
        int end = starts[first + room];
        return text[firstShown..(text[end - 1] == '\n' ? end - 1 : end)];
    }

    string LettersAround(int inView)
    {
        if (shownIn.X <= 0 || Fits(0, text.Length)) return text[(firstShown = 0)..];
        int first = inView, end = inView;
        while (first > firstShown && Fits(Before(first), end)) first = Before(first);
        while (end < text.Length && Fits(first, Behind(end))) end = Behind(end);
        while (first > 0 && Fits(Before(first), end)) first = Before(first);
        return text[(firstShown = first)..end];
    }

    bool Fits(int first, int end)
    {
        Label.Text = text[first..end];
        return Label.PreferredWidth <= shownIn.X;
    }

    // Two characters may be one letter.
    int Before(int index) => index - (index > 1 && char.IsLowSurrogate(text[index - 1]) ? 2 : 1);
    int Behind(int index) => index + (index + 1 < text.Length && char.IsHighSurrogate(text[index]) ? 2 : 1);

    internal override void Record(Pass pass, in Matrix4x4 world, Look look, Canvas canvas)
    {
        if (!Focused || !allChosen && sinceMove % (2 * Blink) > Blink) return;
        var place = Label.Owner.World;
        place.M43 = world.M43;
        float half = Label.FontSize * 0.55f;
        look.Tint = Label.Tint.WithAlpha(look.Tint.A * (allChosen ? ChosenAlpha : 1));
        if (!allChosen)
        {
            var at = Label.CaretAt(caret - firstShown);
            pass.Fill(look, place, at.X - 1, at.Y - half, at.X + 1, at.Y + half);
            return;
        }
        var starts = Label.LineStarts;
        for (int line = 0; line < starts.Count; line++)
        {
            var from = Label.CaretAt(starts[line]);
            var to = Label.CaretAt(line + 1 < starts.Count ? starts[line + 1] - 1 : Label.Text.Length);
            pass.Fill(look, place, MathF.Min(from.X, to.X), from.Y - half, MathF.Max(from.X, to.X), from.Y + half);
        }
    }

    // --- writing ---

    /// <summary>Begins to write where the finger points.</summary>
    internal void Focus(Vector2 screenPoint)
    {
        if (!Group.Lets(Owner)) return;
        caret = Label.Rect.ToLocal(screenPoint) is { } at ? firstShown + NearestTo(at) : text.Length;
        sinceMove = 0;
        allChosen = false;
        Focused = true;
    }

    internal void ChooseAll()
    {
        (Focused, caret) = (true, text.Length);
        Show();
        allChosen = text != "";
    }

    /// <summary>Among what the label shows: on the nearest line, the nearest place.</summary>
    int NearestTo(Vector2 point)
    {
        (int Index, (float, float) Way) best = (0, (float.MaxValue, 0));
        for (int i = 0; i <= Label.Text.Length; i++)
        {
            if (i < Label.Text.Length && char.IsLowSurrogate(Label.Text[i])) continue;
            var way = Vector2.Abs(Label.CaretAt(i) - point);
            if ((way.Y, way.X).CompareTo(best.Way) < 0) best = (i, (way.Y, way.X));
        }
        return best.Index;
    }

    bool BreaksLine => Multiline && Controls.Held(Key.Shift);

    protected internal override void Update()
    {
        if (shownIn != Label.Rect.Size) Show();
        if (!Focused) return;
        sinceMove += Clock.UnscaledDelta;
        if (Controls.Commanding) Obey();
        if (Controls.Typed != "") Insert(Controls.Typed);
        if (Controls.Pressed(Key.Enter) && BreaksLine) Insert("\n");
        foreach (var key in editing)
            if (Repeats(key)) Edit(key);
    }

    /// <summary>After all updates: until then, others can see from <see cref="Current"/> that Enter and Escape are meant for this input.</summary>
    protected internal override void LateUpdate()
    {
        if (!Focused) return;
        if (Controls.Pressed(Key.Escape))
        {
            if (text != textBefore) Change(textBefore, textBefore.Length);
            Focused = false;
            Cancelled?.Invoke();
        }
        else if (Controls.Pressed(Key.Enter) && !BreaksLine)
        {
            Focused = false;
            Done?.Invoke(text);
        }
    }

    void Obey()
    {
        if (Controls.Pressed(Key.A) || Controls.Pressed(Key.Q)) ChooseAll(); // a French keyboard has its A there
        if (!allChosen || !Controls.Pressed(Key.C) && !Controls.Pressed(Key.X)) return;
        Controls.CopyToClipboard?.Invoke(text);
        if (Controls.Pressed(Key.X)) Change("", 0);
    }

    void Insert(string typed)
    {
        int room = (MaxLength == 0 ? Longest : MaxLength) - (allChosen ? 0 : text.Length);
        string letters = string.Concat(typed.ReplaceLineEndings(Multiline ? "\n" : " ").Where(c => c == '\n' || !char.IsControl(c)).Take(room));
        if (letters != "" && char.IsHighSurrogate(letters[^1])) letters = letters[..^1];
        if (letters == "") return;
        if (allChosen) Change(letters, letters.Length);
        else Change(text.Insert(caret, letters), caret + letters.Length);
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
        switch (key)
        {
            case Key.Backspace or Key.Delete when allChosen: Change("", 0); return;
            case Key.Backspace when caret > 0: Change(text[..Before(caret)] + text[caret..], Before(caret)); return;
            case Key.Delete when caret < text.Length: Change(text[..caret] + text[Behind(caret)..], caret); return;
            case Key.Left when allChosen: caret = 0; break;
            case Key.Left when caret > 0: caret = Before(caret); break;
            case Key.Right when caret < text.Length: caret = Behind(caret); break;
            case Key.Up or Key.Down when Multiline:
                Label.Text = text;
                caret = NearestTo(Label.CaretAt(caret) + new Vector2(0, key == Key.Up ? 1.4f : -1.4f) * Label.FontSize);
                break;
            case Key.Home: caret = 0; break;
            case Key.End: caret = text.Length; break;
        }
        Show();
    }

    void Change(string to, int caretTo)
    {
        (text, caret) = (to, caretTo);
        Show();
        Changed?.Invoke(text);
    }

    internal static void Reset() => Current = null;
}
