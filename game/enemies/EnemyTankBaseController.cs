namespace Bravura.Game;

/// <summary>The hull of an enemy. It notices when it has pushed against another hull for too long.</summary>
public class EnemyTankBaseController : Component
{
    const float BUMP_PREVENT_TIME_MAX = 1; // seconds

    readonly List<TankCollisionWatcher> tankCollisionWatchers = [];
    EnemyTankController? parentTankController;

    public EnemyTankController? GetParentTankController() => parentTankController ??= Owner.Parent?.Get<EnemyTankController>();

    /// <summary>The hull glows in a colour that tells its weapon, if things may glow.</summary>
    public static void SetupLight(WeaponTypes weapon, SceneObject hull)
    {
        if (hull.KeepGlow() is not { } glow) return;
        (glow.Range, glow.Intensity) = (LightingSettings.Instance.EnemyLightRange, LightingSettings.Instance.EnemyLightIntensity);
        glow.Color = EnemyWeapons.Of(weapon) is { } row ? Color.Parse(row.Light) : Color.White;
    }

    protected override void Created() => Owner.Tag = Tags.EnemyTankBase;

    protected override void ContactStayed(Contact contact)
    {
        var other = contact.Other.Owner;
        if (other.Get<EnemyTankBaseController>() == null) return;
        int index = IndexOf(other);
        if (index < 0)
        {
            tankCollisionWatchers.Add(new(other));
            return;
        }
        var watcher = tankCollisionWatchers[index];
        watcher.TotalTime += Clock.PhysicsStep;
        if (watcher.TotalTime < BUMP_PREVENT_TIME_MAX) return;
        tankCollisionWatchers.RemoveAt(index);
        GetParentTankController()?.ProcessOtherTankStuckBump();
    }

    protected override void ContactEnded(Contact contact)
    {
        int index = IndexOf(contact.Other.Owner);
        if (index >= 0) tankCollisionWatchers.RemoveAt(index);
    }

    int IndexOf(SceneObject hull)
    {
        int index = tankCollisionWatchers.Count - 1;
        while (index >= 0 && tankCollisionWatchers[index].EnemyTankObject != hull) index--;
        return index;
    }

    /// <summary>For how long another hull has been touched.</summary>
    class TankCollisionWatcher(SceneObject enemyTankObject)
    {
        public SceneObject EnemyTankObject => enemyTankObject;
        public float TotalTime;
    }
}
