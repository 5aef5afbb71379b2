using System.Numerics;

namespace Bravura.Tests;

public sealed class SurvivalTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static SurvivalModeController Survival => Gameplay.SurvivalModeController!;
    static List<EnemyTankController> Enemies => Gameplay.enemiesTracker.AllEnemies;
    static int Count(DestructableObstacleTypes type) => Gameplay.enemiesTracker.GetDestObstacleTypeCount(type);

    void Start()
    {
        game.Boot();
        Profile.LevelsCompleted = 20;
        PerksState.LevelsCompletedRequiredForPerks = 1000; // the fight would wait for the choice of a perk
        game.StartLevel(7, GameplayMode.SurvivalLevel);
        game.RunUntil(() => Enemies.Count > 0);
    }

    /// <summary>Nothing happens in the time between.</summary>
    static void SkipTo(float seconds)
    {
        double skipped = seconds - Clock.SceneTime;
        Clock.ExactTime += skipped;
        Clock.ExactPhysicsTime += skipped;
    }

    static void Destroy(int tanks)
    {
        foreach (var enemy in Enemies[..tanks]) enemy.ApplyDamage(1e6f, DamageTypes.bulletDamage);
    }

    [Fact]
    public void The_pack_of_enemies_grows_at_set_times_by_one_step_a_refill()
    {
        Start();
        Assert.Equal(8, Enemies.Count(it => it is { IsBoss: false, weaponController.WeaponType: WeaponTypes.machinegun }));
        Assert.All(Enemies, it => Assert.True(Vector2.Abs(it.TankBase.Position2D - Player.TankBase.Position2D) is { X: >= 7 } or { Y: >= 7 }));
        Assert.DoesNotContain(Enemies, it => Gameplay.visibilityController!.IsPointCovered(it.TankBase.Position));

        SkipTo(30.1f);
        game.Frames(2);
        Assert.Equal((8, 11), (Survival.enemiesPack.Count, Enemies.Count)); // shotguns have replaced three of the pack, which fight on

        foreach (var (after, size) in new[] { (50, 10), (70, 10), (90, 12), (120, 14), (140, 16), (160, 18), (180, 20), (200, 22), (220, 23), (240, 24) })
        {
            var before = Survival.enemiesPack;
            Assert.Same(before, PackAt(after - 0.1f));
            Assert.NotSame(before, PackAt(after + 0.1f));
            Assert.Equal(size, Survival.enemiesPack.Count);
        }
        Assert.Equal(25, PackAt(242).Count);
        Assert.Same(Survival.enemiesPack, PackAt(999));

        static List<SurvivalSpawnedEnemy> PackAt(float seconds)
        {
            SkipTo(seconds);
            Survival.UpdateEnemiesPack();
            return Survival.enemiesPack;
        }
    }

    [Fact]
    public void Survival_waits_for_the_choice_of_a_perk_and_offers_none_that_is_useless_there()
    {
        game.Boot();
        Profile.LevelsCompleted = 20;
        game.StartLevel(mode: GameplayMode.SurvivalLevel, untilBuilt: false);
        game.RunUntil(() => PerkSelectionDialogController.DialogIsOpen);
        game.Run(60);
        Assert.Empty(Enemies);
        game.SkipPerks();
        game.Run(5);
        Assert.Equal(8, Enemies.Count);

        PerksState.MaxIssuedPerksQueueSize = 100;
        var offers = Enumerable.Range(0, 50).SelectMany(_ => PerksState.GetPerksToIssue());
        Assert.DoesNotContain(offers, perk => perk is PerksState.PerkType.MoreCoins or PerksState.PerkType.XRayVision);
    }

    [Fact]
    public void New_enemies_appear_clear_of_others_and_are_bosses_by_the_chance_of_their_place_in_the_pack()
    {
        Start();
        List<SceneObject> others = [.. Enemies.Select(it => it.TankBase), .. Gameplay.enemiesTracker.AllDestObstacles.Select(it => it.Owner)];
        for (int i = 0; i < 50; i++)
        {
            var point = Survival.GetSpawnPoint().XY();
            Assert.DoesNotContain(others, it => Vector2.Abs(it.Position2D - point) is { X: < 1.5f, Y: < 1.5f });
        }

        Survival.ReinitPackEnemies([new(WeaponTypes.cannon, bossChance: 1), new(WeaponTypes.cannon, bossChance: 0)]);
        game.RunUntil(() => Enemies.Count == 10, atMost: 2.1f);
        Assert.Equal([true, false], Enemies[8..].Select(it => it.IsBoss));
    }

    [Fact]
    public void A_freeze_stops_the_refills_but_not_the_crates()
    {
        Start();
        Gameplay.levelStateController.FreezeEnemies();
        Destroy(tanks: 3);
        Gameplay.enemiesTracker.AllDestObstacles.Find(it => it.destructableObstacleType == DestructableObstacleTypes.bonusCrate)!
            .ApplyDamage(1e6f, DamageTypes.bulletDamage);
        game.Run(2.5f);
        Assert.Equal((5, 3, 14), (Enemies.Count, Count(DestructableObstacleTypes.bonusCrate), Count(DestructableObstacleTypes.explosiveBarrel)));

        game.RunUntil(() => !Gameplay.levelStateController.IsFreezeActive, atMost: 30);
        game.Frames(2);
        Assert.Equal(8, Enemies.Count);
    }

    [Fact]
    public void Kills_raise_the_level_and_in_the_end_are_paid_and_reach_the_board()
    {
        game.Boot();
        Profile.DidLoginWithSocialService = true;
        SocialWorker.instance!.ProcessAuth();
        Start();
        int money = Profile.Money;
        Destroy(tanks: 5);
        Assert.Equal(1, App.SelectedLevel);
        Destroy(tanks: 1);
        Assert.Equal(2, App.SelectedLevel);
        Destroy(tanks: 1);

        Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
        game.RunUntil(() => Profile.Money != money);
        Assert.Equal((int)(MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: true) * 7 * 1.3f), Profile.Money - money);
        Assert.Equal(20, Profile.LevelsCompleted);
        game.Run(0.5f);
        Assert.Equal(7, ((LocalGamesService)SocialWorker.instance.Service).SignedIn!.Boards[SocialWorker.SurvivalBoard].Single().Points);
    }
}
