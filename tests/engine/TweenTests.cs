namespace Bravura.Tests;

public class TweenTests
{
    readonly SceneObject box;
    readonly SpriteRenderer picture = new();
    readonly Rect rect = new();
    readonly List<string> calls = [];

    public TweenTests()
    {
        GameLoop.Reset();
        box = Stage.Spawn(new SceneObject("box") { picture, rect });
    }

    static void Run(float seconds)
    {
        for (int i = 0; i < MathF.Round(seconds * 60); i++) GameLoop.Frame();
    }

    [Fact]
    public void Runs_after_its_delay_from_the_value_of_that_moment_and_calls_back_in_its_last_frame()
    {
        picture.FadeTo(0, 0.3f).Ease(Ease.Linear).Delay(0.5f).OnStart(() => calls.Add("start")).Then(() => calls.Add("end"));
        Run(0.25f);
        picture.Alpha = 0.8f;
        Run(0.4f);
        Assert.Equal(0.4f, picture.Alpha, 0.001f);
        Run(0.15f - 1 / 60f);
        Assert.Equal(["start"], calls);
        Run(1 / 60f);
        Assert.Equal((0, "start end"), (picture.Alpha, string.Join(" ", calls)));
    }

    [Fact]
    public void At_time_scale_0_only_unscaled_tweens_run()
    {
        box.MoveTo(new(1, 0, 0), 0.5f);
        picture.FadeTo(0, 0.5f).Unscaled().Then(() => calls.Add("faded"));
        Clock.Scale = 0;
        Run(0.5f);
        Assert.Equal((0, 0, 1), (box.Position.X, picture.Alpha, calls.Count));
        Clock.Scale = 1;
        Run(0.5f);
        Assert.Equal(1, box.Position.X);
    }

    [Fact]
    public void Killing_stops_the_tweens_of_one_target_and_calls_back_only_if_it_completes_them()
    {
        picture.FadeTo(0, 1).Then(() => calls.Add("fade"));
        rect.MoveTo(new(10, 0), 1).Then(() => calls.Add("slide"));
        box.ScaleTo(2, 1).Delay(5).Then(() => calls.Add("scale"));
        Run(0.5f);
        Tween.KillAll(box, complete: true);
        Assert.Equal((10, 2), (rect.Position.X, box.Scale));
        Assert.InRange(picture.Alpha, 0.1f, 0.9f);
        Tween.KillAll(picture);
        float alpha = picture.Alpha;
        Run(1);
        Assert.Equal(alpha, picture.Alpha);
        Assert.Equal(["slide", "scale"], calls);
    }

    [Fact]
    public void Ends_quietly_with_its_target()
    {
        picture.FadeTo(0, 0.1f).Then(() => calls.Add("fade"));
        new Sequence().Append(box.ScaleTo(2, 0.1f)).Call(() => calls.Add("sequence"));
        box.Destroy();
        Run(0.5f);
        Assert.Empty(calls);
    }

    [Fact]
    public void A_tween_of_no_length_applies_at_once_unless_it_is_delayed()
    {
        picture.FadeTo(0.5f, 0).Then(() => calls.Add("end"));
        Assert.Equal(0.5f, picture.Alpha);
        box.ScaleTo(3, 0).Delay(0.1f);
        Assert.Equal(1, box.Scale);
        Run(0.2f);
        Assert.Equal((3, 1), (box.Scale, calls.Count));
    }

    [Fact]
    public void Turns_the_short_way()
    {
        box.Rotation = 350;
        box.TurnTo(20, 1).Ease(Ease.Linear);
        Run(0.5f);
        Assert.Equal(5, box.Rotation, 0.01f);
        Run(0.5f);
        Assert.Equal(20, box.Rotation, 0.01f);
    }

    [Fact]
    public void Punch_and_shake_go_out_and_settle_on_the_old_value()
    {
        box.Scale = 0.7f;
        rect.Position = new(30, -7);
        box.PunchScale(new(0.25f), 0.15f);
        box.PunchRotation(10, 1);
        rect.Shake(0.4f, 10);
        float largest = 0, left = 0, right = 0, farthest = 0;
        for (int i = 0; i < 60; i++)
        {
            GameLoop.Frame();
            largest = MathF.Max(largest, box.Scale);
            left = MathF.Max(left, Angles.Between(0, box.Rotation));
            right = MathF.Min(right, Angles.Between(0, box.Rotation));
            farthest = MathF.Max(farthest, Vector2.Distance(rect.Position, new(30, -7)));
        }
        Assert.InRange(largest, 0.9f, 0.95f);
        Assert.InRange(left, 9, 10);
        Assert.InRange(right, -10, -6);
        Assert.InRange(farthest, 5, 10);
        Assert.Equal((0.7f, 0, new Vector2(30, -7)), (box.Scale, box.Rotation, rect.Position));
    }

    [Fact]
    public void A_sequence_keeps_its_order()
    {
        var sequence = new Sequence()
            .Append(picture.FadeTo(0, 0.5f).Ease(Ease.Linear))
            .Join(box.MoveTo(new(2, 0, 0), 0.25f))
            .Call(() => calls.Add($"faded {picture.Alpha}"))
            .Pause(1)
            .Append(picture.FadeTo(1, 0.5f).Ease(Ease.Linear).Then(() => calls.Add("shown")))
            .Insert(1, box.MoveTo(new(7, 0, 0), 0));
        sequence.Then(() => calls.Add("end"));
        Assert.Equal(2, sequence.Length);
        Assert.Equal((1, 0), (picture.Alpha, box.Position.X));

        Run(0.25f);
        Assert.Equal((0.5f, 2), (MathF.Round(picture.Alpha, 3), box.Position.X));
        Run(0.5f);
        Assert.Equal((0, 2), (picture.Alpha, box.Position.X));
        sequence.JumpTo(1.5f);
        Assert.Equal((0, 7), (picture.Alpha, box.Position.X));
        Run(0.25f);
        Assert.Equal(0.5f, picture.Alpha, 0.001f);
        Run(0.25f);
        Assert.Equal(["faded 0", "shown", "end"], calls);
    }

    [Fact]
    public void Loops_go_back_and_forth()
    {
        box.ScaleTo(2, 0.5f).Ease(Ease.InOutSine).Loop(-1, yoyo: true);
        var sequence = new Sequence().Append(picture.FadeTo(0, 0.25f)).Call(() => calls.Add("round")).Append(picture.FadeTo(0.5f, 0.25f));
        sequence.Loop(3);
        Run(0.5f);
        Assert.Equal(2, box.Scale, 0.001f);
        Run(0.01f);
        Assert.InRange(picture.Alpha, 0.8f, 1); // begins anew
        Run(0.5f - 1 / 60f);
        Assert.Equal(1, box.Scale, 0.001f);
        Run(1);
        Assert.Equal((0.5f, 3, 1), (picture.Alpha, calls.Count, MathF.Round(box.Scale, 3)));
    }

    [Fact]
    public void Easings_start_at_0_end_at_1_and_ease_where_they_say()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (MathF.Round(Easing.At(ease, 0), 5), MathF.Round(Easing.At(ease, 1), 5)));
            float middle = Easing.At(ease, 0.5f);
            if (ease.ToString().StartsWith("InOut") || ease == Ease.Linear) Assert.Equal(0.5f, middle, 0.0001f);
            else Assert.Equal(ease.ToString().StartsWith("Out"), middle > 0.5f);
        }
        Assert.Equal(0.875f, Easing.At(Ease.OutCubic, 0.5f), 0.0001f);
    }

    [Fact]
    public void A_step_makes_no_garbage()
    {
        for (int i = 0; i < 100; i++) box.MoveTo(new(1, 0, 0), 10);
        Tween.Value(box, _ => { }, from: 0, to: 1, seconds: 10);
        Run(0.5f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Tweens.Advance();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
