namespace Bravura.Game;

/// <summary>A finger on the battlefield with tap controls: it picks a target or a place to drive to, anew as long as it is held.</summary>
public class ObservedTouch(TouchesController touchesController, Touch start)
{
    const float dragThresholdCM = 0.25f, inchToCm = 2.54f;
    const float TopsAhead = 0.25f; // in the tilted look a finger on a thing meets the floor so far behind it
    const float SELECTION_COORD_SQUARED_THRESHOLD_ENEMIES = 0.7225f, SELECTION_COORD_SQUARED_THRESHOLD_OBSTACLES = 0.49f;

    /// <summary>The guided rocket heads for it.</summary>
    public static ForceSelectedEntity? LastSelectedDestructableEntity;

    public int TouchId => start.Id;
    bool OutOfInitialBounds;
    /// <summary>A finger that began on a target keeps it until it has clearly moved away.</summary>
    bool? keepsTarget;

    static bool Expired => Gameplay.weaponSwitchController.CurrentState == WeaponSwitchController.WeaponSwitchControllerState.On
        || Gameplay.levelStateController.GameplayStopped || Gameplay.gamePaused || PerkSelectionDialogController.DialogIsOpen;
    static float PixelDragThreshold => (int)(dragThresholdCM * CameraController.GetDPI() / inchToCm);

    public void UpdateTouch(Touch touch)
    {
        OutOfInitialBounds |= Vector2.Distance(start.Position, touch.Position) > PixelDragThreshold;
        if (Expired) return;

        var point = TouchesController.GetWorldTouchPos(touch.Position);
        TouchSelectorCursorController.ShowCursor(point);
        var entity = Pick(point.XY());
        if (entity.IsHPBearerEntity) LastSelectedDestructableEntity = entity;

        if (keepsTarget == true) touchesController.SilenceTouch();
        else touchesController.ProcessForceSelectedEntity(entity);
        keepsTarget = (keepsTarget ?? entity.IsHPBearerEntity) && !OutOfInitialBounds;
    }

    /// <summary>The nearest enemy; a spawner before any enemy; an obstacle that can be broken before both.</summary>
    static ForceSelectedEntity Pick(Vector2 point)
    {
        var entity = new ForceSelectedEntity(point);
        if (TiltedLook) point.Y -= TopsAhead;
        var tracker = Gameplay.enemiesTracker;
        float closest = SELECTION_COORD_SQUARED_THRESHOLD_ENEMIES;
        foreach (var enemy in tracker.AllEnemies)
        {
            if (!enemy.IsAlive() || !enemy.TankBase.IsAlive()) continue;
            float distance = Vector2.DistanceSquared(enemy.TankBase.Position2D, point);
            if (distance >= closest || IsHidden(enemy.TankBase)) continue;
            closest = distance;
            entity.SelectedEnemyTank = enemy;
        }
        foreach (var spawner in tracker.AllSpawners)
            if (IsAt(spawner)) (entity.SelectedEnemyTank, entity.SelectedSpawner) = (null, spawner);
        foreach (var obstacle in tracker.AllDestObstacles)
        {
            if (!obstacle.TakesDamage || !IsAt(obstacle)) continue;
            entity.SelectedEnemyTank = null;
            entity.SelectedSpawner = null;
            entity.SelectedObstacle = obstacle;
        }
        entity.IsHPBearerEntity = entity.GetColliderGO() != null;
        return entity;

        bool IsAt(Component it) => it.IsAlive()
            && Vector2.DistanceSquared(it.Owner.Position2D, point) < SELECTION_COORD_SQUARED_THRESHOLD_OBSTACLES && !IsHidden(it.Owner);
    }

    /// <summary>What lies under the fog is no target: the finger means the ground beside it.</summary>
    static bool IsHidden(SceneObject it) => Gameplay.visibilityController?.IsPointCovered(it.Position) == true;
}
