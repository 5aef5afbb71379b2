using System.Text;

namespace Bravura.Game;

/// <summary>Puts the text of a key into the label beside it, once, in its first frame.</summary>
public class LocalizedText(string key) : Component
{
    public readonly string LocalizationKey = key;

    protected override void Started()
    {
        if (Get<Label>() != null) Show(Owner, Localized(LocalizationKey));
    }

    /// <summary>Writes words of the player's language that may wrap.</summary>
    public static void Show(SceneObject text, string words)
    {
        text.Need<Label>().Text = words;
        ApplyArabicFixToTextComponent(text);
    }

    /// <summary>Words of the player's language and numbers, one after the other: in Arabic the first stands on the right.</summary>
    public static string Join(params object?[] parts) => string.Concat(LocalizationManager.Instance.ApplyArabicFix ? parts.Reverse() : parts);

    /// <summary>Call it after setting a text that may wrap: Arabic reads from right to left, but from the top line to the bottom one.</summary>
    public static void ApplyArabicFixToTextComponent(SceneObject text)
    {
        if (!LocalizationManager.Instance.ApplyArabicFix || text.Get<Label>() is not { } label) return;
        label.OutlineShare = 0.6f; // an outline of the usual width would swallow the dots of Arabic letters
        FixArabTextForTextComponent(label);
    }

    /// <summary>The words stand in display order, so a label would begin with the end of a paragraph. It wraps them the other way
    /// round instead, and then every line gets its own words back in order.</summary>
    public static void FixArabTextForTextComponent(Label label)
    {
        var lines = new StringBuilder();
        foreach (var paragraph in label.Text.Replace("\r", "").Split('\n'))
        {
            string backwards = TurnWords(paragraph);
            label.Text = backwards;
            var starts = label.LineStarts;
            for (int i = 0; i < starts.Count; i++)
            {
                int end = i + 1 < starts.Count ? starts[i + 1] : backwards.Length;
                lines.Append(TurnWords(backwards[starts[i]..end]).Trim()).Append('\n');
            }
        }
        label.Text = lines.ToString().TrimEnd('\n');
    }

    static string TurnWords(string line) => string.Join(' ', line.Split(' ').Reverse());
}
