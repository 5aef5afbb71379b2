namespace Bravura.Game;

/// <summary>What can be picked up.</summary>
static class BonusTemplates
{
    [Template("Templates/Bonuses/CoinBonus", "coin-bronze")]
    [Template("Templates/Bonuses/SkirmishArmorBonus", "pickup-armor")]
    [Template("Templates/Bonuses/SkirmishSpeedBonus", "pickup-speed")]
    [Template("Templates/Bonuses/MachinegunWeaponBonus", "pickup-weapon-machinegun")]
    [Template("Templates/Bonuses/ShotgunWeaponBonus", "pickup-weapon-shotgun")]
    [Template("Templates/Bonuses/MinigunWeaponBonus", "pickup-weapon-minigun")]
    [Template("Templates/Bonuses/CannonWeaponBonus", "pickup-weapon-cannon")]
    [Template("Templates/Bonuses/HomingRocketWeaponBonus", "pickup-weapon-homing-rocket")]
    [Template("Templates/Bonuses/LaserWeaponBonus", "pickup-weapon-laser")]
    [Template("Templates/Bonuses/GuidedRocketWeaponBonus", "pickup-weapon-guided-rocket")]
    [Template("Templates/Bonuses/RailgunWeaponBonus", "pickup-weapon-railgun")]
    [Template("Templates/Bonuses/MineWeaponBonus", "pickup-weapon-mines")]
    [Template("Templates/Bonuses/RicochetWeaponBonus", "pickup-weapon-ricochet")]
    [Template("Templates/Bonuses/ShockWeaponBonus", "pickup-weapon-shocker")]
    [Template("Templates/Bonuses/TripleWeaponBonus", "pickup-weapon-triple")]
    [Template("Templates/Bonuses/flamethrowerWeaponBonus", "pickup-weapon-flamethrower")]
    static SceneObject Bonus(string picture) => new(picture, layer: "Bonuses") { new SpriteRenderer(picture) { Layer = SortingLayers.Bonuses, Shadow = 8 }, new BonusController() };
}
