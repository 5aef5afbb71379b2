namespace Bravura.Game;

static class PlayersTankTemplates
{
    [Template("Templates/PlayersTank")]
    static SceneObject PlayersTank() => new("PlayersTank")
    {
        new PlayersTankController
        {
            PlayerTurretsSprites = [.. Enum.GetValues<WeaponTypes>().Select(weapon => Sprite.Load($"player-turret-{weapon.PictureName()}/player"))],
            PlayerBaseSprites = [Sprite.Need("player-hull-1/player"), Sprite.Need("player-hull-2/player")],
            PlayersBaseDestroyedSprite = Sprite.Need("player-hull-wreck/player"),
        },
    };

    [Template("Templates/PlayerTank/PlayerTankBase2D")]
    static SceneObject Hull()
    {
        var hull = new SceneObject("PlayerTankBase2D", layer: "PlayersTankBase")
        {
            new Body { Mass = 1, Inertia = 0.05f, AngularDrag = 22 }, // a quarter turn takes a quarter of a second
            new BoxCollider(0.87f),
            new SpriteRenderer("player-hull-1/player") { Layer = SortingLayers.Tanks, Shadow = 14, Side = 5 },
            new CustomNetplayTransformView(),
            new PlayersTankBaseController(),
            new BushGlimpse(),
            new Clearing(0.5f),
        };
        hull.Tag = Tags.PlayersTankBase;
        return hull;
    }

    [Template("Templates/PlayerTank/PlayerTankTurret")]
    static SceneObject Turret() => new("PlayerTankTurret")
    {
        new SpriteRenderer { Layer = SortingLayers.Tanks, Order = 1, Shadow = 8, Side = 4 }, new BushGlimpse(), TankAvatars.NewTurret(boss: false),
    };
}
