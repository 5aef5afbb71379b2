using static Bravura.Game.WeaponTypes;
using Slot = (Bravura.Game.WeaponTypes Weapon, float BossChance);

namespace Bravura.Game;

/// <summary>Who comes when in survival: the weapon of each tank, and the chance that it is a boss.</summary>
static class SurvivalPacks
{
    public static readonly Slot[] First = [.. Enumerable.Repeat<Slot>((machinegun, 0), 8)];

    static readonly Slot[] heavy = Twice((machinegun, 0.1f), (machinegun, 0.2f), (shotgun, 0.1f), (minigun, 0.1f), (cannon, 0.1f),
        (cannon, 0.1f), (homingRocket, 0.1f), (homingRocket, 0.1f), (suicide, 0), (laser, 0.1f), (railgun, 0.05f));

    /// <summary>Each takes the place of the one before, after so many seconds of the level.</summary>
    public static readonly (float After, Slot[] Pack)[] Tiers =
    [
        (30, [.. First[..5], (shotgun, 0), (shotgun, 0), (shotgun, 0)]),
        (50, Twice((machinegun, 0), (machinegun, 0), (machinegun, 0.1f), (shotgun, 0), (minigun, 0))),
        (70, Twice((machinegun, 0), (machinegun, 0), (machinegun, 0.2f), (shotgun, 0.1f), (minigun, 0))),
        (90, Twice((machinegun, 0), (shotgun, 0), (machinegun, 0.2f), (shotgun, 0.1f), (minigun, 0.1f), (cannon, 0))),
        (120, Twice((machinegun, 0), (machinegun, 0.2f), (shotgun, 0), (shotgun, 0.1f), (minigun, 0.1f), (cannon, 0), (homingRocket, 0))),
        (140, Twice((machinegun, 0.1f), (machinegun, 0.2f), (shotgun, 0.1f), (minigun, 0.1f), (minigun, 0.1f), (cannon, 0.1f),
            (homingRocket, 0), (suicide, 0))),
        (160, Twice((machinegun, 0.1f), (machinegun, 0.2f), (shotgun, 0.1f), (minigun, 0.1f), (minigun, 0.1f), (cannon, 0.1f),
            (homingRocket, 0.1f), (suicide, 0), (laser, 0))),
        (180, Twice((machinegun, 0.1f), (machinegun, 0.2f), (shotgun, 0.1f), (minigun, 0.1f), (cannon, 0.1f), (cannon, 0.1f),
            (homingRocket, 0.1f), (suicide, 0), (laser, 0.05f), (railgun, 0))),
        (200, heavy),
        (220, [.. heavy, (ricochet, 0.05f)]),
        (240, [.. heavy, (ricochet, 0.07f), (triple, 0.05f)]),
        (240, [.. heavy, (ricochet, 0.07f), (triple, 0.05f), (shocker, 0.05f)]), // due at the same time as the one above, so it comes with the next check
    ];

    static Slot[] Twice(params Slot[] half) => [.. half, .. half];

    public static List<SurvivalSpawnedEnemy> Muster(Slot[] pack) =>
        [.. pack.Select(slot => new SurvivalSpawnedEnemy(slot.Weapon, slot.BossChance))];
}
