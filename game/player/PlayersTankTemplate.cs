namespace Bravura.Game;

static class PlayersTankTemplate
{
    [Template("Templates/PlayersTank")]
    static SceneObject PlayersTank()
    {
        var hull = new SceneObject("TankBase", layer: "PlayersTankBase")
        {
            new Body(), new BoxCollider(0.67f),
            new SpriteRenderer("player-hull-1/player") { Layer = SortingLayers.Tanks, Tint = Color.Parse("#6DE400"), Shadow = 14, Side = 5 },
        };
        var turret = new SceneObject("TankTurret") { new SpriteRenderer("player-turret-machinegun/player") { Layer = SortingLayers.Tanks, Order = 1, Tint = Color.Parse("#6DE400"), Shadow = 8, Side = 4 } };
        return new("PlayersTank") { new PlayersTankController { tankBase = hull, tankTurret = turret }, hull, turret };
    }

    [Template("Templates/AutoaimPointer")]
    static SceneObject AutoaimPointer() => new("AutoaimPointer") { new AutoaimPointerController() };
}
