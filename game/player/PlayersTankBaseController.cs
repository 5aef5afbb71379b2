namespace Bravura.Game;

/// <summary>The hull of a player's tank: the own one, which slows down when it pushes something, or in a match another player's.</summary>
public partial class PlayersTankBaseController : Component
{
    const float ColliderScale = 0.833f; // so that it turns round in a corridor one cell wide

    PlayersTankController? ptc; // none if it is another player's
    PointLight? light;

    protected override void Created()
    {
        ptc = Owner.Parent?.Get<PlayersTankController>();
        Owner.Need<BoxCollider>().Size *= ColliderScale;
        if (Get<NetView>() is { } view) EnterMatch(view);
    }

    protected override void Started()
    {
        var lighting = LightingSettings.Instance;
        if (IsNetworkPlayer) AddLight(GlobalCommons.lightHeight, lighting.EnemyLightRange, lighting.EnemyLightIntensity);
        else AddLight(TiltedLook ? -3 : 98.06f, lighting.PlayerLightRange, lighting.PlayerLightIntensity);
    }

    void AddLight(float z, float range, float intensity)
    {
        if (!GlobalCommons.VertexLightingEnabled) return;
        light = Templates.playerLight.Spawn(Owner).Need<PointLight>();
        light.Owner.LocalPosition = new(0, 0, z);
        light.Range = range;
        light.Intensity = intensity;
    }

    protected override void ContactStarted(Contact contact) => Push(contact.Other.Owner);
    protected override void ContactStayed(Contact contact) => Push(contact.Other.Owner);

    void Push(SceneObject it)
    {
        if (ptc == null) return;
        if (it.Layer == PhysicsLayers.DestructableObstacles.LayerId && it.GetAbove<Body>() != null) ptc.SlowDown();
        else if (it.Layer == PhysicsLayers.EnemyTankBase.LayerId)
        {
            ptc.SlowDown();
            if (!Gameplay.levelStateController.IsFreezeActive) it.GetAbove<EnemyTankController>()?.ProcessPlayerCollision();
        }
    }
}
