namespace Bravura.Tests;

public class ControlsTests
{
    public ControlsTests() => GameLoop.Reset();

    /// <summary>What a frame sees of the fingers.</summary>
    static string Frame()
    {
        string seen = string.Join(", ", Controls.Touches.Select(touch => $"{touch.Id} {touch.Phase} {touch.Position.X} {touch.Delta.X:+0;-0;0}"));
        GameLoop.Frame();
        return seen;
    }

    [Fact]
    public void A_finger_begins_moves_rests_and_ends()
    {
        Controls.SetTouch(3, new(10, 0), true);
        Assert.Equal("3 Began 10 0", Frame());
        Controls.SetTouch(3, new(12, 0), true);
        Controls.SetTouch(3, new(15, 0), true); // the window may tell more often than the game asks
        Assert.Equal("3 Moved 15 +5", Frame());
        Assert.Equal("3 Stationary 15 0", Frame()); // ... or less often
        Controls.SetPointer(new(1, 0), true);
        Controls.SetTouch(3, new(14, 0), false);
        Assert.Equal("3 Ended 14 -1, 0 Began 1 0", Frame());
        Controls.SetPointer(new(-50, 0), false); // let go outside the window
        Assert.Equal("0 Ended -50 -51", Frame());
        Assert.Equal("", Frame());
    }

    [Fact]
    public void Two_clicks_between_two_frames_are_both_seen()
    {
        foreach (bool down in (bool[])[true, false, true, false]) Controls.SetPointer(new(7, 0), down);
        Assert.Equal(["0 Began 7 0", "0 Ended 7 0", "0 Began 7 0", "0 Ended 7 0", ""], [Frame(), Frame(), Frame(), Frame(), Frame()]);
    }

    [Fact]
    public void A_key_is_pressed_or_released_for_one_frame_and_let_go_when_the_window_loses_the_focus()
    {
        (bool, bool, bool) W() => (Controls.Pressed(Key.W), Controls.Held(Key.W), Controls.Released(Key.W));
        Controls.SetKey(Key.W, true);
        Controls.SetPointer(new(5, 0), true);
        Assert.Equal((true, true, false), W());
        Frame();
        Controls.SetKey(Key.W, true);
        Assert.Equal((false, true, false), W());
        GameLoop.TellFocused(false);
        Assert.Equal((false, false, true), W());
        Assert.Equal("0 Canceled 5 0", Frame());
        Assert.Equal((false, false, false), W());
    }
}
