namespace Bravura.Game;

/// <summary>The small movements of all screens: how widgets come in, and how they answer a press.</summary>
public static class ControlsAnimator
{
    /// <summary>The widget fades in while it slides back from a shifted place and a changed size. It is hidden at once, also with a delay.
    /// If nothing is to change, neither action is called.</summary>
    public static void FadeInControl(SceneObject control, Vector2 coordsShift, float scaleFactor, float duration, float delay = 0, bool withAlpha = true,
        Action? onComplete = null, float targetAlpha = 1, Action? onStart = null)
    {
        Tween? first = null;
        void Run(Tween tween)
        {
            tween.Ease(Ease.OutCubic).Delay(delay).Unscaled();
            first ??= tween;
        }

        if (withAlpha && control.Get<Group>() is { } group)
        {
            group.Alpha = 0;
            Run(Tween.Value(group, () => group.Alpha, alpha => group.Alpha = alpha, targetAlpha, duration));
        }
        else if (withAlpha && control.Get<Widget>() is { } widget)
        {
            widget.Alpha = 0;
            Run(widget.FadeTo(targetAlpha, duration));
        }
        if (coordsShift != default && control.Get<Rect>() is { } rect)
        {
            var home = rect.Position;
            rect.Position += coordsShift;
            Run(rect.MoveTo(home, duration));
        }
        if (scaleFactor != 1)
        {
            var size = control.LocalScale;
            control.LocalScale = size * scaleFactor;
            Run(control.ScaleTo(size, duration));
        }
        if (onComplete != null) first?.Then(onComplete);
        if (onStart != null) first?.OnStart(onStart);
    }

    /// <summary>The answer of a button that leads to another screen: it shrinks at once and grows a little beyond its size.</summary>
    public static void PressControl(SceneObject control, float growth = 1.1f)
    {
        float scale = control.Scale;
        control.Scale = 0.7f * scale;
        control.ScaleTo(new Vector3(growth * scale, growth * scale, control.LocalScale.Z), 0.17f);
    }

    /// <summary>A short elastic punch. It ends slides and changes of size that still run, but lets a fade run on.</summary>
    public static void BumpControl(SceneObject control, float duration = 0.15f, float bumpScale = 0.25f, int vibrato = 10)
    {
        if (control.Get<Rect>() is { } rect) Tween.KillAll(rect, complete: true);
        Tween.KillAll(control, complete: true);
        control.PunchScale(new(bumpScale), duration, vibrato).Unscaled();
    }
}
