using static Bravura.Game.BonusController.BonusType;

namespace Bravura.Game;

/// <summary>What can be picked up.</summary>
static class BonusTemplates
{
    [Template("Templates/Bonuses/CoinBonus")]
    static SceneObject Coin() => new("CoinBonus", layer: "Bonuses")
    {
        new Body { Mass = 0.00012f, Drag = 6, Freeze = Freeze.Rotation }, // so light that the small pushes it gets send it flying
        new CircleCollider(0.25f) { Bounce = 0.5f },
        new SpriteRenderer("coin-bronze") { Layer = SortingLayers.Bonuses, Shadow = 8 },
        new BonusController { bonusType = bronzeCoinBonus },
        Avatars.New(Model.Need("coin")),
    };

    [Template("Templates/Bonuses/HealthBonus2D", "pickup-health", healthBonus)]
    [Template("Templates/Bonuses/FreezeBonus2D", "pickup-freeze", freezeBonus)]
    [Template("Templates/Bonuses/RevealMapBonus2D", "pickup-reveal-map", revealMapBonus)]
    [Template("Templates/Bonuses/DoubleDamageBonus2D", "pickup-double-damage", doubleDamageBonus)]
    [Template("Templates/Bonuses/InvisibilityBonus2D", "pickup-invisibility", invisibilityBonus)]
    [Template("Templates/Bonuses/ShotgunAmmoBonus2D", "pickup-ammo-shotgun", ShotgunAmmoBonus)]
    [Template("Templates/Bonuses/MinigunAmmoBonus2D", "pickup-ammo-minigun", MinigunAmmoBonus)]
    [Template("Templates/Bonuses/CannonAmmoBonus2D", "pickup-ammo-cannon", CannonAmmoBonus)]
    [Template("Templates/Bonuses/HomingRocketAmmoBonus2D", "pickup-ammo-homing-rocket", HomingRocketAmmoBonus)]
    [Template("Templates/Bonuses/LaserAmmoBonus2D", "pickup-ammo-laser", LaserAmmoBonus)]
    [Template("Templates/Bonuses/GuidedRocketAmmoBonus2D", "pickup-ammo-guided-rocket", GuidedRocketAmmoBonus)]
    [Template("Templates/Bonuses/RailgunAmmoBonus2D", "pickup-ammo-railgun", RailgunAmmoBonus)]
    [Template("Templates/Bonuses/MineAmmoBonus2D", "pickup-ammo-mines", MinesAmmoBonus)]
    [Template("Templates/Bonuses/RicochetAmmoBonus2D", "pickup-ammo-ricochet", RicochetAmmoBonus)]
    [Template("Templates/Bonuses/ShockAmmoBonus2D", "pickup-ammo-shocker", ShockAmmoBonus)]
    [Template("Templates/Bonuses/TripleAmmoBonus2D", "pickup-ammo-triple", TripleAmmoBonus)]
    [Template("Templates/Bonuses/FlamethrowerAmmoBonus2D", "pickup-ammo-flamethrower", FlamethrowerAmmoBonus)]
    static SceneObject Bonus(string picture, BonusController.BonusType type) => Bonus(picture, new BonusController { bonusType = type });

    // These serve both looks
    [Template("Templates/Bonuses/MachinegunWeaponBonus", "pickup-weapon-machinegun", MachinegunWeapon)]
    [Template("Templates/Bonuses/ShotgunWeaponBonus", "pickup-weapon-shotgun", ShotgunWeapon)]
    [Template("Templates/Bonuses/MinigunWeaponBonus", "pickup-weapon-minigun", MinigunWeapon)]
    [Template("Templates/Bonuses/CannonWeaponBonus", "pickup-weapon-cannon", CannonWeapon)]
    [Template("Templates/Bonuses/HomingRocketWeaponBonus", "pickup-weapon-homing-rocket", HomingRocketWeapon)]
    [Template("Templates/Bonuses/LaserWeaponBonus", "pickup-weapon-laser", LaserWeapon)]
    [Template("Templates/Bonuses/GuidedRocketWeaponBonus", "pickup-weapon-guided-rocket", GuidedRocketWeapon)]
    [Template("Templates/Bonuses/RailgunWeaponBonus", "pickup-weapon-railgun", RailgunWeapon)]
    [Template("Templates/Bonuses/MineWeaponBonus", "pickup-weapon-mines", MinesWeapon)]
    [Template("Templates/Bonuses/RicochetWeaponBonus", "pickup-weapon-ricochet", RicochetWeapon)]
    [Template("Templates/Bonuses/ShockWeaponBonus", "pickup-weapon-shocker", ShockWeapon)]
    [Template("Templates/Bonuses/TripleWeaponBonus", "pickup-weapon-triple", TripleWeapon)]
    [Template("Templates/Bonuses/flamethrowerWeaponBonus", "pickup-weapon-flamethrower", FlamethrowerWeapon)]
    static SceneObject Upgrade(string picture, BonusController.BonusType type) => TwinTemplates.Token(Bonus(picture, type));

    /// <summary>The controller shrinks these two more than weapons. They are drawn larger, or their signs could not be read.</summary>
    [Template("Templates/Bonuses/SkirmishArmorBonus", "pickup-armor", skirmishModeArmorBonus)]
    [Template("Templates/Bonuses/SkirmishSpeedBonus", "pickup-speed", skirmishModeSpeedBonus)]
    static SceneObject Improvement(string picture, BonusController.BonusType type)
    {
        const float larger = 1.4f;
        var pickup = Upgrade(picture, type);
        pickup.Need<SpriteRenderer>().Size = Sprite.Need(picture).WorldSize * larger;
        pickup.Need<ThreeDimensionalAvatarController>(Avatars.Usual).scaleFactor = larger;
        return pickup;
    }

    [Template("Templates/Bonuses/BombBonus2D")]
    static SceneObject Bomb() => Bonus("pickup-bomb-1",
        new BonusController { bonusType = bombBonus, BombBonusSprites = [Sprite.Need("pickup-bomb-1"), Sprite.Need("pickup-bomb-2")] });

    /// <summary>A trigger, not an obstacle: tanks drive over it.</summary>
    static SceneObject Bonus(string picture, BonusController controller) => new(picture, layer: "Bonuses")
    {
        new CircleCollider(0.35f) { Trigger = true },
        new SpriteRenderer(picture) { Layer = SortingLayers.Bonuses, Shadow = 8 },
        controller,
    };
}
