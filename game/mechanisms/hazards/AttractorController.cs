namespace Bravura.Game;

/// <summary>Pulls tanks and loose things towards the middle of a pit, and tells which of them have come too close.</summary>
public class AttractorController(SceneObject atractorObject)
{
    const float ATTRACT_MAGNITUDE = 0.8f, TOO_CLOSE_DISTANCE = 0.1f; // distances from the middle
    const float ATTRACT_FORCE_MOD = 80, SIMPLECONTROLS_PLAYERATTRACTCOEFF = 0.5f;

    public class EntityInAttractorProximity(GameplayEntity entity)
    {
        public readonly GameplayEntity _gameplayEntity = entity;
        public float _currentDistance;
    }

    public readonly List<EntityInAttractorProximity> entitiesInProximity = [];
    /// <summary>Of the last update only: who was too close earlier may be far away by now.</summary>
    public readonly List<EntityInAttractorProximity> tooCloseEntities = [];

    readonly float CollisionCheckTimespan = Dice.Range(32, 100) / 1000f; // random, or all pits would look about in the same frames
    double LastTimeCheckedCollisions = double.MinValue;

    public bool UpdateAndCheckAttractedAnything()
    {
        tooCloseEntities.Clear();
        entitiesInProximity.RemoveAll(static near => !near._gameplayEntity.IsAlive());
        bool pulled = false;
        if (Player.PlayerDead || Clock.UnscaledTime - CollisionCheckTimespan <= LastTimeCheckedCollisions)
        {
            for (int i = entitiesInProximity.Count - 1; i >= 0; i--) pulled |= CheckRigidBody(entitiesInProximity[i]._gameplayEntity);
            // The player is checked in every frame: a fast tank would be across before the next look about
            if (!Player.PlayerDead && FindEntityInAttractorProximityForGameplayEntity(Player) == null) pulled |= CheckRigidBody(Player);
            return pulled;
        }
        LastTimeCheckedCollisions = Clock.UnscaledTime;
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies) pulled |= CheckRigidBody(enemy);
        foreach (var obstacle in Gameplay.enemiesTracker.AllDestObstacles) pulled |= CheckRigidBody(obstacle);
        return pulled | CheckRigidBody(Player);
    }

    /// <summary>True if it was pulled.</summary>
    public bool CheckRigidBody(GameplayEntity? entity)
    {
        if (entity?.GetRigidBody2D() is not { } body) return false;
        var near = FindEntityInAttractorProximityForGameplayEntity(entity);
        var way = atractorObject.Position2D - body.Position;
        float distance = way.Length();
        if (distance > ATTRACT_MAGNITUDE)
        {
            if (near != null) entitiesInProximity.Remove(near);
            return false;
        }
        if (near == null) entitiesInProximity.Add(near = new(entity));
        near._currentDistance = distance;
        if (entity == Player && Player.PlayerDead) return false;

        float force = (ATTRACT_MAGNITUDE - distance) * ATTRACT_FORCE_MOD * Clock.Delta / Clock.FrameLength;
        if (entity == Player && Profile.UseSimpleControls) force *= SIMPLECONTROLS_PLAYERATTRACTCOEFF;
        body.AddForce(way.Unit() * force);
        if (distance <= TOO_CLOSE_DISTANCE || PitfallTileController.CheckForcedPitfall(entity)) tooCloseEntities.Add(near);
        return true;
    }

    public EntityInAttractorProximity? FindEntityInAttractorProximityForGameplayEntity(GameplayEntity entity)
    {
        foreach (var near in entitiesInProximity)
            if (near._gameplayEntity == entity) return near;
        return null;
    }
}
