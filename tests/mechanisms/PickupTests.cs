using System.Numerics;
using static Bravura.Game.BonusController.BonusType;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Tests;

public sealed class PickupTests : IDisposable
{
    static readonly string[] hall = ["99999999999", "90000000009", "94000000009", "90000000009", "99999999999"];

    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static int Money => Gameplay.levelStateController.currentGameStats!.MoneyCollected;
    static Vector2 Cell(float column, float row) => new Vector2(column, row) * GRID_SIZE;

    [Theory]
    [InlineData(95, 3, 1, 2, 1)]
    [InlineData(95, 12, 0, 1, 13)]
    [InlineData(3, 3, 0, 0, 0)]
    [InlineData(1000, 12, 20, 0, 0)]
    public void Money_becomes_coins(int money, int atLeast, int platinum, int golden, int bronze) =>
        Assert.Equal((platinum, golden, bronze), BonusesSpawner.SplitMoney(money, atLeast));

    [Fact]
    public void Coins_scatter_and_fly_to_a_tank_that_sees_them()
    {
        game.StartLevel("99999999999", "94010000009", "90010000009", "90010000009", "99999999999");
        BonusesSpawner.SpawnCoinsBonus(Cell(2, 2).AtZ(0), 95, increaseCoinCount: false);
        BonusesSpawner.SpawnCoinsBonus(Cell(4, 3).AtZ(0), 3, increaseCoinCount: false); // behind the wall
        Assert.Equal([platinumCoinBonus, goldenCoinBonus, goldenCoinBonus, bronzeCoinBonus, bronzeCoinBonus],
            Gameplay.enemiesTracker.AllBonuses.Select(it => it.bonusType));
        game.Run(0.1f);
        Assert.True(Gameplay.enemiesTracker.AllBonuses.Select(it => it.Owner.Position2D).Distinct().Count() == 5);
        game.Run(2);
        Assert.Equal(95, Money);
        Assert.Single(Gameplay.enemiesTracker.AllBonuses);
    }

    [Fact]
    public void After_a_victory_coins_fly_to_the_tank_through_walls()
    {
        game.StartLevel("99999999999", "94010010009", "90010010009", "90010010009", "99999999999");
        Gameplay.objectPools.InitializeCoin(Cell(9, 1).AtZ(0), platinumCoinBonus);
        LevelItems.Of(EditorCharsHolder.BonusCrateChar)!.Spawn(Cell(9, 3).AtZ(0));
        game.Run(2); // until it lies still
        var coin = Gameplay.enemiesTracker.AllBonuses.Single().Owner;
        float before = coin.Position2D.X, farthest = before;
        Gameplay.levelGoalTransform = null; // won
        for (int i = 0; i < 20; i++)
        {
            game.Frames(1);
            farthest = MathF.Max(farthest, coin.Position2D.X);
        }
        Assert.Equal(before, farthest, 0.01f); // it never moves away
        game.RunUntil(() => Money > 50, atMost: 3); // with those of the crate, which opens by itself
    }

    [Fact]
    public void A_coin_pays_once_however_often_it_touches_and_again_after_its_return_to_the_pool()
    {
        game.StartLevel(hall);
        for (int round = 1; round <= 3; round++)
        {
            Gameplay.objectPools.InitializeCoin(Player.TankBase.Position, goldenCoinBonus);
            var coin = Gameplay.enemiesTracker.AllBonuses.Single();
            Assert.False(coin.PickedUp);
            coin.ProcessContact(Player.TankBase);
            coin.ProcessContact(Player.TankBase);
            Assert.Equal(20 * round, Money);
            game.Frames(2);
            Assert.Equal(20 * round, Money);
        }
    }

    [Fact]
    public void Only_a_damaged_tank_takes_health()
    {
        game.StartLevel(hall);
        BonusesSpawner.SpawnSpecificBonus(Player.TankBase.Position, healthBonus);
        game.Frames(3);
        Assert.Single(Gameplay.enemiesTracker.AllBonuses);
        Player.ApplyDamageAndCheckDead(Player.MaxHP / 2, DamageTypes.bulletDamage, ignoreDamageMultiplier: true);
        game.Frames(3); // it still stands there
        Assert.Empty(Gameplay.enemiesTracker.AllBonuses);
        Assert.InRange(Player.HPPercentage, 0.7f, 0.8f);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Each_pickup_of_a_level_gives_what_its_picture_shows(bool tilted)
    {
        TankGame.TiltedAtStart = tilted;
        game.StartLevel("99999999999", "94009000009", "99999999999"); // with a room out of sight
        var weapons = Gameplay.weaponsController;
        Array.Fill(weapons.weaponsLevels, 1);
        Array.Fill(weapons.weaponsAmmoMax, 100);
        Array.Fill(weapons.weaponsAmmo, 1);
        Player.ApplyDamageAndCheckDead(Player.MaxHP * 0.7f, DamageTypes.bulletDamage, ignoreDamageMultiplier: true);
        game.Run(1);
        var items = EditorChars.GetAllItemChars().Where(it => LevelItems.Of(it) != null && LevelItems.PictureOf(it)?.Contains("pickup-") == true);
        foreach (char item in items)
        {
            var thing = LevelItems.Of(item)!.Spawn(Cell(2, 1).AtZ(0));
            game.Frames(1);
            var crate = thing.Get<DestructableObstacleController>(); // some lie in one
            crate?.ApplyDamage(1000, DamageTypes.bulletDamage);
            var pickup = Gameplay.enemiesTracker.AllBonuses.Single();
            Assert.Equal(crate?.forcedBonus ?? pickup.bonusType, pickup.bonusType);
            string picture = pickup.Get<SpriteRenderer>()!.Sprite!.Name;
            var before = Riches();
            pickup.ProcessContact(Player.TankBase);
            game.Frames(2);
            Assert.Equal(picture, Riches().Zip(before).FirstOrDefault(it => it.First.Amount > it.Second.Amount).First.Name);
        }

        // The first that has grown counts, as one thing may bring another: a weapon some ammunition, new armour full health.
        static List<(string Name, float Amount)> Riches()
        {
            var (weapons, level) = (Gameplay.weaponsController, Gameplay.levelStateController);
            return
            [
                .. weapons.weaponsLevels.Select((it, weapon) => ($"pickup-weapon-{((WeaponTypes)weapon).PictureName()}", (float)it)),
                .. weapons.weaponsAmmo.Select((it, weapon) => ($"pickup-ammo-{((WeaponTypes)weapon).PictureName()}", it)),
                ("pickup-armor", Player.CurrentArmorLevel), ("pickup-speed", Player.CurrentSpeedLevel), ("pickup-health", Player.HPPercentage),
                ("pickup-freeze", level.GetActiveBonusPercentage(freezeBonus)),
                ("pickup-invisibility", level.GetActiveBonusPercentage(invisibilityBonus)),
                ("pickup-double-damage", level.GetActiveBonusPercentage(doubleDamageBonus)),
                ("pickup-bomb-1", -Player.HPPercentage), ("pickup-reveal-map", -Gameplay.visibilityController!.UncoverPercentage),
            ];
        }
    }

    [Fact]
    public void A_bomb_explodes_after_a_moment()
    {
        game.StartLevel(hall);
        BonusesSpawner.SpawnSpecificBonus(Player.TankBase.Position + new Vector3(GRID_SIZE, 0, 0), bombBonus);
        game.Run(1.1f);
        Assert.Equal(1, Player.HPPercentage);
        game.Run(0.2f);
        Assert.InRange(Player.HPPercentage, 0.75f, 0.99f);
        Assert.Empty(Gameplay.enemiesTracker.AllBonuses);
    }

    [Fact]
    public void Crates_give_what_the_player_needs()
    {
        game.StartLevel(hall);
        List<BonusController.BonusType> Bag() => BonusesSpawner.FillBag(Cell(5, 2), BonusesSpawner.GetEligibleWeaponAmmoBonuses());
        int Count(BonusController.BonusType type) => Bag().Count(it => it == type);
        int Hidden() => Gameplay.visibilityController!.UncoverPercentage > 0.25f ? 3 : 0;
        Assert.Equal(5 + Hidden(), Bag().Count);
        Profile.LevelsCompleted = 7;
        Assert.Equal(bombBonus, Bag()[0]);
        Player.ApplyDamageAndCheckDead(Player.MaxHP * 0.91f, DamageTypes.bulletDamage, ignoreDamageMultiplier: true);
        Assert.Equal((5, 27, 0), (Count(coinBonus), Count(healthBonus), Count(bombBonus)));

        BonusesSpawner.SpawnRandomBonus(Cell(9, 3).AtZ(0), [healthBonus]); // no enemy is left
        Assert.All(Gameplay.enemiesTracker.AllBonuses, it => Assert.InRange(it.bonusType, bronzeCoinBonus, platinumCoinBonus));
        Assert.NotEmpty(Gameplay.enemiesTracker.AllBonuses);
    }

    [Fact]
    public void Where_weapons_lie_about_crates_hold_ammunition_for_those_that_were_found()
    {
        game.Boot();
        Profile.WeaponsLevels[(int)WeaponTypes.cannon] = 1;
        game.StartLevel("99999", $"940{EditorCharsHolder.SinglePlayerLaser}9", "99999");
        Assert.Empty(BonusesSpawner.GetEligibleWeaponAmmoBonuses());
        Gameplay.weaponsController.ProcessSkirmishWeaponPickup(WeaponTypes.laser);
        Assert.Equal([WeaponTypes.laser], BonusesSpawner.GetEligibleWeaponAmmoBonuses());
    }

    [Fact]
    public void A_perk_is_not_offered_again_in_the_next_three_offers()
    {
        game.Boot();
        var offers = Enumerable.Range(0, 40).Select(_ => PerksState.GetPerksToIssue()).ToList();
        Assert.All(offers, offer => Assert.Equal(3, offer.Distinct().Count()));
        for (int i = 3; i < offers.Count; i++)
            Assert.Equal(12, offers.GetRange(i - 3, 4).SelectMany(offer => offer).Distinct().Count());
        PerksState.MaxIssuedPerksQueueSize = 100;
        for (int i = 0; i < 10; i++) Assert.Equal(3, PerksState.GetPerksToIssue().Count);
    }

    [Fact]
    public void A_wreck_collects_nothing_but_a_revived_tank_does()
    {
        game.StartLevel(hall);
        Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
        game.Run(1.5f);
        var coin = Gameplay.enemiesTracker.AllBonuses[0];
        coin.ProcessContact(Player.TankBase);
        Assert.Equal(0, Money);
        Player.RevivePlayer();
        coin.ProcessContact(Player.TankBase);
        Assert.True(Money > 0);
    }

    [Theory, InlineData(freezeBonus, 5), InlineData(invisibilityBonus, 6), InlineData(doubleDamageBonus, 5)]
    public void A_timed_bonus_ends(BonusController.BonusType bonus, float seconds)
    {
        game.StartLevel(hall);
        var template = bonus switch
        {
            freezeBonus => Templates.FreezeBonus2D,
            invisibilityBonus => Templates.InvisibilityBonus2D,
            _ => Templates.DoubleDamageBonus2D,
        };
        template.Spawn(Player.TankBase.Position);
        var level = Gameplay.levelStateController;
        game.RunUntil(() => level.IsAnyActiveBonusActive);
        float from = Clock.PhysicsTime;
        game.RunUntil(() => !level.IsAnyActiveBonusActive);
        Assert.Equal(seconds, Clock.PhysicsTime - from, 0.05f);
    }
}
