namespace Bravura.Game;

/// <summary>The hull of a player's tank tells what it pushes.</summary>
public class PlayersTankBaseController : Component
{
    PlayersTankController tank = null!;

    protected override void Created() => tank = Owner.Parent!.Need<PlayersTankController>();

    protected override void Started() => InitPlayerLight();

    void InitPlayerLight() =>
        AddLight(TiltedLook ? -3 : 98.06f, LightingSettings.Instance.PlayerLightRange, LightingSettings.Instance.PlayerLightIntensity);

    void AddLight(float z, float range, float intensity)
    {
        if (!GlobalCommons.VertexLightingEnabled) return;
        var light = Templates.playerLight.Spawn(Owner).Need<PointLight>();
        (light.Owner.LocalPosition, light.Range, light.Intensity) = (new(0, 0, z), range, intensity);
    }

    protected override void ContactStarted(Contact contact) => Push(contact.Other.Owner);
    protected override void ContactStayed(Contact contact) => Push(contact.Other.Owner);

    void Push(SceneObject it)
    {
        if (it.Layer == PhysicsLayers.DestructableObstacles.LayerId && it.GetAbove<Body>() != null) tank.SlowDown();
        else if (it.Layer == PhysicsLayers.EnemyTankBase.LayerId)
        {
            tank.SlowDown();
            if (!Gameplay.levelStateController.IsFreezeActive) it.GetAbove<EnemyTankController>()?.ProcessPlayerCollision();
        }
    }
}
