namespace Bravura.Game;

/// <summary>Shows something falling into a pit: it shrinks, tumbles and fades. The player comes back and may fall again; all else falls once.</summary>
public class PitfallAnimationController(List<SpriteRenderer> spriteRenderers, Action? onResurrectAction, Action? onFallCompleteAction)
{
    const float FallTime = 0.5f, ResurrectDelay = 2; // seconds

    public bool animationInProgress;
    public bool AnimationInProgress => animationInProgress;

    /// <summary>False if it falls already.</summary>
    public bool AnimatePitfall()
    {
        if (animationInProgress) return false;
        animationInProgress = true;
        var tumbled = AnyOrientation();
        foreach (var renderer in spriteRenderers)
        {
            SetSolid(renderer.Owner, on: false);
            var fade = Tumble(renderer, tumbled, FallTime);
            if (renderer != spriteRenderers[0]) continue;
            if (onFallCompleteAction != null) fade.Then(onFallCompleteAction);
            if (onResurrectAction != null) renderer.After(ResurrectDelay, Resurrect, unscaled: true);
        }
        return true;
    }

    public static Quaternion AnyOrientation() =>
        Quaternion.CreateFromYawPitchRoll(Dice.Range(0f, MathF.Tau), Dice.Range(0f, MathF.Tau), Dice.Range(0f, MathF.Tau));

    /// <summary>Lets a picture drop into the depth. Returns its fade.</summary>
    public static Tween Tumble(SpriteRenderer renderer, Quaternion tumbled, float seconds)
    {
        var it = renderer.Owner;
        var upright = it.LocalOrientation;
        it.ScaleTo(0, seconds).Ease(Ease.Linear);
        Tween.Value(it, part => it.LocalOrientation = Quaternion.Slerp(upright, tumbled, part), 0, 1, seconds).Ease(Ease.Linear);
        return renderer.FadeTo(0, seconds).Ease(Ease.Linear);
    }

    void Resurrect()
    {
        animationInProgress = false;
        foreach (var renderer in spriteRenderers) // the delay goes on in a pause, the fall does not: it may not be over yet
        {
            Tween.KillAll(renderer, complete: true);
            Tween.KillAll(renderer.Owner, complete: true);
        }
        onResurrectAction!();
    }

    public void RestoreSpriteRenderersAndColliders()
    {
        foreach (var renderer in spriteRenderers)
        {
            renderer.Owner.LocalOrientation = Quaternion.Identity;
            renderer.Owner.LocalScale = Vector3.One;
            renderer.Alpha = 1;
            SetSolid(renderer.Owner, on: true);
        }
    }

    /// <summary>What falls also stops: without its collider it would sail through walls.</summary>
    static void SetSolid(SceneObject it, bool on)
    {
        if (it.Get<Collider>() is { } collider) collider.Enabled = on;
        if (it.Get<Body>() is { } body) body.Simulated = on;
    }
}
