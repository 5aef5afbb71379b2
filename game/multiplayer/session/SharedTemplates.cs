using static Bravura.Game.Templates;

namespace Bravura.Game;

/// <summary>All that one game of a match may put into the others. These are the twins of the tilted look, whatever look is on.</summary>
public static class SharedTemplates
{
    static readonly ITemplateSource[] sources =
    [
        playerTankBaseTemplate, guidedRocketTemplate, mineTemplate, laserBeamTemplate, shockerBeamTemplate, MultiplayerSpecificItemSpawner,
        brickWall, harderBrickWall, specialWall, woodenWall, cornerTopRight, cornerBottomRight, cornerTopLeft, cornerBottomLeft,
        bonusCrateTemplate, explodingBarrelTemplate,
        healthBonusTemplate, freezeBonusTemplate, bombBonusTemplate, invisibilityBonusTemplate, doubleDamageBonusTemplate,
        revealMapBonusTemplate, SkirmishArmorBonus, SkirmishSpeedBonus,
        shotgunAmmoBonus, minigunAmmoBonus, cannonAmmoBonus, homingRocketAmmoBonus, laserAmmoBonus, guidedRocketAmmoBonus,
        railgunAmmoBonus, minesAmmoBonus, RicochetAmmoBonus, ShockAmmoBonus, TripleAmmoBonus,
    ];

    static readonly HashSet<string> paths =
        [.. sources.SelectMany(source => source.Paths), .. Enum.GetValues<WeaponTypes>().Select(GetWeaponTemplatePath).Where(path => path != "")];

    public static bool Contains(string path) => paths.Contains(path);
}
