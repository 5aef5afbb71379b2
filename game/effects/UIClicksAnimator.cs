namespace Bravura.Game;

/// <summary>Sparks where a finger taps on a menu that shows a battlefield. Only with the richer effects.</summary>
public class UIClicksAnimator : Component
{
    readonly record struct UIClicksTouchWatcher(int fingerId, float startedTS, Vector2 startedCoords);

    const float TIME_THRESHOLD = 0.15f; // a tap lasts no longer, in seconds
    static float distanceThreshold => Screen.Height / 35; // a tap moves no farther, in pixels

    readonly List<UIClicksTouchWatcher> UIClicksTouchWatchers = [];
    MainMenuTanksController? mmtc;

    protected override void Started() => mmtc = Stage.First<MainMenuTanksController>();

    protected override void Update()
    {
        if (mmtc == null || !GlobalCommons.newParticleEffectsEnabled) return;
        foreach (var touch in Controls.Touches)
        {
            if (touch.Phase != TouchPhase.Began && !touch.IsOver) continue;
            int known = UIClicksTouchWatchers.FindIndex(watcher => watcher.fingerId == touch.Id);
            if (touch.IsOver && known >= 0 && IsTap(UIClicksTouchWatchers[known], touch)) SpawnClickEffect(touch.Position);
            if (known >= 0) UIClicksTouchWatchers.RemoveAt(known);
            if (touch.Phase == TouchPhase.Began) UIClicksTouchWatchers.Add(new(touch.Id, Clock.Time, touch.Position));
        }
    }

    static bool IsTap(UIClicksTouchWatcher start, Touch end) =>
        Clock.Time - start.startedTS <= TIME_THRESHOLD && Vector2.Distance(start.startedCoords, end.Position) <= distanceThreshold;

    void SpawnClickEffect(Vector2 point) => mmtc!.effectsSpawner?.CreateUIClickEffect(point);
}
