namespace Bravura.Game;

/// <summary>The hull of an enemy. It notices when it has pushed against another hull for too long.</summary>
public class EnemyTankBaseController : Component
{
    const float BUMP_PREVENT_TIME_MAX = 1; // seconds

    readonly List<TankCollisionWatcher> tankCollisionWatchers = [];
    EnemyTankController? parentTankController;

    public EnemyTankController? GetParentTankController() => parentTankController ??= Owner.Parent?.Get<EnemyTankController>();

    protected override void Created() => Owner.Tag = Tags.EnemyTankBase;

    protected override void ContactStayed(Contact contact)
    {
        var other = contact.Other.Owner;
        if (other.Get<EnemyTankBaseController>() == null) return;
        var watcher = tankCollisionWatchers.Find(it => it.EnemyTankObject == other);
        if (watcher == null)
        {
            tankCollisionWatchers.Add(new(other));
            return;
        }
        watcher.TotalTime += Clock.PhysicsStep;
        if (watcher.TotalTime < BUMP_PREVENT_TIME_MAX) return;
        GetParentTankController()?.ProcessOtherTankStuckBump();
        tankCollisionWatchers.Remove(watcher);
    }

    protected override void ContactEnded(Contact contact) => tankCollisionWatchers.RemoveAll(it => it.EnemyTankObject == contact.Other.Owner);

    /// <summary>For how long another hull has been touched.</summary>
    class TankCollisionWatcher(SceneObject enemyTankObject)
    {
        public SceneObject EnemyTankObject => enemyTankObject;
        public float TotalTime;
    }
}
