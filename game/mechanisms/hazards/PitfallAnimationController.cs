namespace Bravura.Game;

/// <summary>Shows something falling into a pit: it shrinks, tumbles and fades. Who comes back may fall again, all else falls once.</summary>
public class PitfallAnimationController(List<SpriteRenderer> spriteRenderers, Action? onResurrectAction, Action? onFallCompleteAction)
{
    const float FallTime = 0.5f, ResurrectDelay = 2; // seconds

    public bool animationInProgress;
    public bool AnimationInProgress => animationInProgress;

    readonly List<Tween> leadingTweens = [];

    /// <summary>False if it falls already.</summary>
    public bool AnimatePitfall()
    {
        if (animationInProgress) return false;
        animationInProgress = true;
        float Turn() => Dice.Range(0f, MathF.Tau);
        var tumbled = Quaternion.CreateFromYawPitchRoll(Turn(), Turn(), Turn());
        foreach (var renderer in spriteRenderers)
        {
            var it = renderer.Owner;
            SetCollider(it, on: false);
            var upright = it.LocalOrientation;
            var fade = renderer.FadeTo(0, FallTime).Ease(Ease.Linear);
            Tween[] fall =
            [
                it.ScaleTo(0, FallTime).Ease(Ease.Linear),
                Tween.Value(it, part => it.LocalOrientation = Quaternion.Slerp(upright, tumbled, part), 0, 1, FallTime).Ease(Ease.Linear),
                fade,
            ];
            if (renderer != spriteRenderers[0]) continue;
            leadingTweens.AddRange(fall);
            if (onFallCompleteAction != null) fade.Then(onFallCompleteAction);
            if (onResurrectAction != null) renderer.After(ResurrectDelay, Resurrect, unscaled: true);
        }
        return true;
    }

    void Resurrect()
    {
        animationInProgress = false;
        foreach (var tween in leadingTweens) tween.Kill();
        leadingTweens.Clear();
        onResurrectAction!();
    }

    public void RestoreSpriteRenderersAndColliders()
    {
        foreach (var renderer in spriteRenderers)
        {
            renderer.Owner.LocalOrientation = Quaternion.Identity;
            renderer.Owner.LocalScale = Vector3.One;
            renderer.Alpha = 1;
            SetCollider(renderer.Owner, on: true);
        }
    }

    static void SetCollider(SceneObject it, bool on)
    {
        if (it.Get<Collider>() is { } collider) collider.Enabled = on;
    }
}
