namespace Bravura.Engine;

/// <summary>All tweens under way.</summary>
static class Tweens
{
    static readonly List<Tween> running = [];

    public static void Add(Tween tween) => running.Add(tween);

    /// <summary>A rectangle and its object count as one target, since scale and rotation are tweened on the object.</summary>
    public static object TargetOf(object target) => target is Rect rect ? rect.Owner : target;

    public static void Advance()
    {
        int count = running.Count; // what begins meanwhile waits for the next step
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (!tween.Running || tween.InSequence) continue;
            try
            {
                tween.Advance();
            }
            catch (Exception e)
            {
                Log.Error("A tween", e);
                tween.Kill();
            }
        }
        running.RemoveAll(static tween => !tween.Running || tween.InSequence);
    }

    public static void KillAll(object target, bool complete)
    {
        target = TargetOf(target);
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i].Target == target && !running[i].InSequence) running[i].Kill(complete);
    }

    public static void Reset() => running.Clear();
}
