using System.Globalization;
using Raylib_cs;

namespace Bravura.Desktop;

/// <summary>
/// Japanese, Korean or Vietnamese is written with an input method: a program that collects keys, then sends the word that they spell.
/// On Linux the window library tells of the collected keys, too. So Enter, Backspace and the like wait here until the letters of the keys
/// before them have come, which shows whom they were for. Otherwise Enter would end the writing before the last word is there, and Backspace
/// would also delete a letter from before that word.
/// </summary>
static class InputMethod
{
    // In seconds of the game's clock, which slows down with the machine: letters follow their keys sooner, and one another at once.
    const double Patience = 0.25, PatienceBetweenLetters = 0.05;

    static readonly bool present = Environment.GetEnvironmentVariable("XMODIFIERS")?.Contains("@im=") == true; // without it, X11 uses none

    /// <summary>
    /// The player's language needs one, or a Japanese, Korean or Chinese word has come in this run. Many desktops have one running for
    /// everybody: there only Enter waits, as dead keys have no letter either, and a Backspace after them must not get lost.
    /// </summary>
    static bool inUse = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName is "ja" or "ko" or "vi" or "zh";

    static readonly List<KeyboardKey> pending = []; // letter keys whose letters have not come, and the keys that wait for them, in their order
    static readonly HashSet<KeyboardKey> taken = []; // keys that had to wait, until they are released
    static double lastNews; // when a key began to wait, or a letter came
    static bool answered; // the last letter key has its letter

    static bool IsLetter(KeyboardKey key) => key < KeyboardKey.Escape;

    /// <summary>How many are in the unfinished word, as far as we can know.</summary>
    static int Letters => Math.Max(pending.Count(IsLetter) - pending.Count(static key => key is KeyboardKey.Backspace or KeyboardKey.Escape), 0);

    /// <summary>The key is held down, but not for the game.</summary>
    public static bool Has(KeyboardKey key) => taken.Contains(key);

    /// <summary>To be asked about each key that goes down. If it is true, the key has to wait.</summary>
    public static bool Takes(KeyboardKey key)
    {
        if (!present || !Controls.Writing || key > KeyboardKey.End && key != KeyboardKey.KpEnter) return false;
        if (IsLetter(key))
        {
            if (Controls.Held(Key.Control) || Raylib.IsKeyDown(KeyboardKey.LeftAlt)) return false; // the right one types letters such as @
            if (Letters == 0 && key is (KeyboardKey.Space or KeyboardKey.Grave)) return false; // they begin no word, but may switch the alphabet
            pending.Add(key);
            answered = false;
            return false;
        }
        if (Letters == 0 || !inUse && key is not (KeyboardKey.Enter or KeyboardKey.KpEnter)) return false;
        if (key == KeyboardKey.Escape && Letters > 2) pending.RemoveRange(0, Letters - 2); // the second one gives up a word of any length
        pending.Add(key);
        taken.Add(key);
        lastNews = Clock.UnscaledTime;
        return true;
    }

    /// <summary>To be told of each letter. Keys that waited only for this one go on to the game.</summary>
    public static void Hear(int letter)
    {
        lastNews = Clock.UnscaledTime;
        inUse |= letter is >= 0x3000 and < 0xE000;
        if (letter >= 0x3000) EndEastAsianWord(korean: letter is >= 0x3130 and < 0x3190 or >= 0xAC00 and < 0xD7B0);
        else
        {
            bool hasOneKey = letter is < 0x80 or >= 0x400 and < 0x1E00; // others, such as ê and ệ, may have several
            int keys = pending.TakeWhile(IsLetter).Count();
            pending.RemoveRange(0, hasOneKey ? Math.Min(keys, 1) : keys);
            while (pending.Count > 0 && !IsLetter(pending[0])) PassOn(pending[0]);
            answered = true;
        }
    }

    /// <summary>In Japanese and Chinese, the keys that wait have made the word. In Korean they only ended it and still have their usual work to do.</summary>
    static void EndEastAsianWord(bool korean)
    {
        bool wroteOn = pending.Count > 0 && pending[^1] is >= KeyboardKey.A and <= KeyboardKey.Z;
        int next = !wroteOn ? 0 : korean ? 2 : 1; // keys of the next word: a Korean vowel takes the consonant before it along
        if (korean) PassOn(static key => !IsLetter(key) && key != KeyboardKey.Backspace);
        pending.RemoveAll(static key => !IsLetter(key));
        pending.RemoveRange(0, Math.Max(pending.Count - next, 0));
    }

    /// <summary>To be called at each look. If no letters come, the keys that wait were for the input method; only Enter found no word to end.</summary>
    public static void GoOn()
    {
        taken.RemoveWhere(static key => !Raylib.IsKeyDown(key));
        if (!Controls.Writing) pending.Clear();
        if (Has(KeyboardKey.Backspace) && Raylib.IsKeyPressedRepeat(KeyboardKey.Backspace) && !Takes(KeyboardKey.Backspace))
            taken.Remove(KeyboardKey.Backspace); // the unfinished word is deleted, now it is the turn of those before
        if (pending.Count == 0 || Clock.UnscaledTime < lastNews + (answered ? PatienceBetweenLetters : Patience)) return;
        PassOn(static key => key is KeyboardKey.Enter or KeyboardKey.KpEnter);
        int left = answered ? 0 : Letters; // some keys have no letter: Shift and Space may switch to another alphabet
        pending.RemoveAll(static key => !IsLetter(key));
        pending.RemoveRange(left, pending.Count - left);
    }

    static void PassOn(Predicate<KeyboardKey> which)
    {
        foreach (var key in pending.FindAll(which)) PassOn(key);
    }

    static void PassOn(KeyboardKey key)
    {
        pending.Remove(key);
        taken.Remove(key);
        WindowInput.Press(key);
    }
}
