using System.Numerics;

namespace Bravura.Tests;

/// <summary>A player without a plan: presses any button and key, drags, types, and pulls at the window. The same seed does the same.</summary>
sealed class Monkey(HeadlessGame game, int seed)
{
    static readonly Key[] keys = [.. Enum.GetValues<Key>().Where(key => key != Key.None)];
    static readonly Key[] usualKeys = [Key.W, Key.A, Key.S, Key.D, Key.Space, Key.Shift, Key.Z, Key.RightMouse, Key.Enter, Key.Escape, Key.Right];
    static readonly Vector2[] windows = [new(1280, 720), new(960, 720), new(1600, 720), new(700, 1000), new(3840, 1080), new(480, 320)];
    static readonly string[] words = ["1", "7", "4711", "Bob", " ", "<b>x</b>", "{0}", "\n", "مرحبا", "戦車", "😀", "'; --", new('W', 300)];

    readonly Random dice = new(seed);

    Vector2 Anywhere => new Vector2(dice.NextSingle(), dice.NextSingle()) * Screen.Size;

    T Any<T>(IReadOnlyList<T> things) => things[dice.Next(things.Count)];

    /// <summary>Does one thing and waits a moment, often too short for the game to be ready. Tells what it was.</summary>
    public string Act()
    {
        if (Stage.SceneName == Scenes.SCENECODE_GAMEPLAY && Clock.Scale > 0 && dice.Next(4) > 0) return Fight();
        string done = dice.Next(100) switch
        {
            < 45 => PressButton(),
            < 55 => Stroke(Anywhere, frames: 1),
            < 67 => Stroke(Anywhere, frames: dice.Next(2, 90)),
            < 88 => HoldKey(Any(usualKeys)),
            < 91 => HoldKey(Any(keys)),
            < 94 => TurnWheel(),
            < 98 => Type(),
            < 99 => Resize(),
            _ => LookAway(),
        };
        game.Frames(dice.Next(3) == 0 ? dice.Next(3) : dice.Next(60));
        return done;
    }

    string Fight()
    {
        foreach (var key in usualKeys[..4]) Controls.SetKey(key, down: dice.Next(3) == 0);
        return dice.Next(10) == 0 ? TurnWheel() : Stroke(Anywhere, frames: dice.Next(2, 120));
    }

    string PressButton()
    {
        var inReach = Stage.All<Button>().Select(button => button.Get<Rect>()).OfType<Rect>()
            .Where(place => Taps.Top(place.ScreenPosition)?.Owner is { } top && (top == place.Owner || top.GetAbove<Button>()?.Owner == place.Owner))
            .Where(place => place.ScreenPosition == Vector2.Clamp(place.ScreenPosition, default, Screen.Size)).ToList();
        if (inReach.Count == 0) return "finds no button";

        // Chooses a name first: else the buttons of fifty levels would leave the back button hardly a chance.
        var kind = Any([.. inReach.GroupBy(place => place.Owner.Name.TrimEnd("0123456789".ToCharArray()))]);
        var button = Any([.. kind]);
        string name = button.Owner.Name;
        var at = button.ScreenPosition;
        for (int clicks = dice.Next(8) == 0 ? 2 : 1; clicks > 0; clicks--) Stroke(at, frames: 1);
        return $"presses {name}";
    }

    string Stroke(Vector2 from, int frames)
    {
        var to = frames > 1 ? Anywhere : from;
        Controls.PointerInWindow = true;
        for (int i = 0; i <= frames; i++)
        {
            Controls.SetPointer(Vector2.Lerp(from, to, (float)i / frames), down: i < frames);
            game.Frames(1);
        }
        return $"strokes from {from} to {to}";
    }

    /// <summary>Some stay down while it does other things.</summary>
    string HoldKey(Key key)
    {
        Controls.SetKey(key, down: true);
        game.Frames(dice.Next(1, 30));
        if (dice.Next(4) > 0) Controls.SetKey(key, down: false);
        return $"holds {key}";
    }

    string TurnWheel() => $"turns the wheel by {Controls.Wheel = dice.Next(-5, 6)}";
    string Type() => $"types {Controls.Typed = Any(words)}";
    string Resize() => $"makes the window {Screen.Size = Any(windows)}";

    string LookAway()
    {
        bool minimises = dice.Next(2) == 0;
        GameLoop.TellFocused(false);
        if (minimises) GameLoop.TellPaused(true);
        game.Frames(dice.Next(30));
        if (!Netplay.IsConnected) game.Skip(TimeSpan.FromMinutes(dice.Next(4) * dice.Next(300)));
        if (minimises) GameLoop.TellPaused(false);
        GameLoop.TellFocused(true);
        return minimises ? "minimises" : "looks at another window";
    }
}
