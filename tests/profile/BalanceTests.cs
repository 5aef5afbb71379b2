namespace Bravura.Tests;

public sealed class BalanceTests : IDisposable
{
    readonly HeadlessGame game = new();

    public BalanceTests() => GlobalCommons.instance = new() { globalGameStats = new() };
    public void Dispose() => game.Dispose();

    static void Play(int level, GameplayMode mode = GameplayMode.RegularLevel) => (App.SelectedLevel, App.gameplayMode) = (level, mode);

    [Fact]
    public void Upgrades_cost_what_the_shop_always_asked()
    {
        int[][] prices =
        [
            [0, 40, 90, 200, 550, 900],
            [1400, 500, 550, 650, 700, 750],
            [7900, 2300, 2500, 2700, 3100, 3500],
            [17500, 5200, 5500, 5800, 6400, 7000],
            [26500, 7600, 8100, 8700, 9900, 11100],
            [40000, 11700, 12200, 13400, 14600, 15500],
            [86500, 27000, 27500, 29500, 31000, 33500],
            [199500, 60000, 62000, 66000, 70000, 73000],
            [349000, 113500, 119500, 125000, 130500, 136500],
            [99500, 32500, 34000, 35500, 37000, 39000],
            [99500, 32500, 34000, 35500, 37000, 39000],
            [99500, 32500, 34000, 35500, 37000, 39000],
            [466500, 155500, 166500, 178000, 189500, 201000],
            [583000, 194000, 205500, 217000, 228500, 239500],
            [980000, 326500, 342500, 358500, 374500, 390000],
            [15500, 31500, 167000, 249500, 320000, 390000],
        ];
        Assert.Equal(prices, PlayerBalance.WeaponsUpgradesCost);
        Assert.Equal(9797030, PlayerBalance.WeaponsUpgradesCost.Sum(weapon => weapon.Sum()));
        Assert.Equal([90, 250, 500, 1300, 2600, 5200, 10400, 13000, 15500, 20500], PlayerBalance.speedUpgradeCost);
        Assert.Equal([950, 1900, 3900, 7800, 15500, 31000, 62000, 124500, 249500, 374500, 499500, 624000, 749000, 874000, 999000],
            PlayerBalance.armorUpgradeCost);
    }

    [Fact]
    public void Upgrades_give_what_they_always_gave()
    {
        Assert.Equal([0, 62, 66, 70, 76, 80, 84, 37, 39], PlayerBalance.AmmoMax[(int)WeaponTypes.shotgun]); // rounded up in single precision
        Assert.Equal([0, 22, 24, 26, 30, 32, 34, 14, 15], PlayerBalance.AmmoMax[(int)WeaponTypes.mines]);
        Assert.Equal([160, 240, 340, 460, 600, 760, 940, 1140, 1360, 1600, 1860, 2140, 2440, 2760, 3100, 3460], PlayerBalance.armorUpgradeValues);
        Assert.Equal((5, 7.7777767f), (PlayerBalance.speedUpgradeValues[0], PlayerBalance.speedUpgradeValues[10]));
        Assert.Equal([0, 3.588f, 3.978f, 4.3212f, 4.68f, 5.031f, 5.421f], PlayerBalance.TripleDamageValues.Select(damage => MathF.Round(damage, 5)));
    }

    [Fact]
    public void An_online_match_has_its_own_balance_once_it_has_arrived()
    {
        Play(level: 1, GameplayMode.SkirmishLevel);
        Assert.Equal(160, PlayerBalance.armorUpgradeValues[0]);
        Assert.Equal(35, App.SelectedLevelBalanceFactor);

        PlayerBalance.MultiplayerGameBalance = Json.Read<MultiplayerGameBalance>("""{"Speed":6,"WDC":[1,2]}""")!;
        Assert.Equal([6, 0, 0], PlayerBalance.speedUpgradeValues[..3]);
        Assert.Equal(400, PlayerBalance.armorUpgradeValues[0]);
        Assert.Equal(3, PlayerBalance.shotguDamageValues[1]);
        Assert.Equal(155, PlayerBalance.railgunDamageValues[1]); // the list that came is too short
    }

    [Fact]
    public void Damage_and_ammunition_follow_the_mode_whichever_was_played_first()
    {
        PlayerBalance.MultiplayerGameBalance = new() { WAC = [1, 0.5] };
        foreach (bool match in new[] { true, false, true })
        {
            Play(level: 1, match ? GameplayMode.SkirmishLevel : GameplayMode.RegularLevel);
            Assert.Equal(match ? 113.3f * 0.77f : 113.3f, PlayerBalance.LaserDamageValues[1], 0.01f);
            Assert.Equal(match ? 31 : 62, PlayerBalance.AmmoMax[(int)WeaponTypes.shotgun][1]);
        }
    }

    [Theory]
    // level, enemy, spawner, crate, special crate
    [InlineData(1, 6, 12, 18, 72)]
    [InlineData(11, 24, 48, 72, 288)]
    [InlineData(21, 42, 85, 126, 504)]
    [InlineData(41, 71, 143, 213, 852)]
    [InlineData(61, 95, 191, 285, 1140)]
    [InlineData(101, 132, 264, 396, 1584)]
    public void Later_levels_have_more_loot(int level, int enemy, int spawner, int crate, int specialCrate)
    {
        Play(level);
        Assert.Equal((enemy, spawner, crate, specialCrate), (MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: false),
            MoneyLootCounter.GetSpawnerMoneyLoot(), MoneyLootCounter.GetCrateCoinsLoot(), MoneyLootCounter.GetSpecialCrateCoinsLoot()));
    }

    [Theory]
    // level, factor for the hit points of bosses, damage of a cannon, of a laser
    [InlineData(6, 5, 18, 68.3f)]
    [InlineData(17, 5, 23.5f, 68.3f)]
    [InlineData(18, 6, 24, 68.3f)]
    [InlineData(37, 6, 33.5f, 68.3f)]
    [InlineData(38, 8, 34, 68.3f)]
    [InlineData(59, 8, 44.5f, 106.3f)]
    [InlineData(60, 10, 45, 108.3f)]
    [InlineData(74, 10, 52, 136.3f)]
    [InlineData(75, 12, 52.5f, 138.3f)]
    public void Later_levels_have_stronger_enemies(int level, float boss, float cannon, float laser)
    {
        Play(level);
        Assert.Equal((boss, cannon, laser),
            (EnemiesBalance.BossHPCoeff, EnemiesBalance.GetEnemyDamage(WeaponTypes.cannon), EnemiesBalance.GetEnemyDamage(WeaponTypes.laser)));
    }

    [Theory]
    // the player's next level, the level played before, factor for the hit points of bosses
    [InlineData(9, 100, 5), InlineData(60, 1, 10)]
    public void In_players_levels_bosses_follow_what_the_player_has_reached(int level, int playedBefore, float boss)
    {
        App.globalGameStats.LevelsCompleted = level - 1;
        foreach (var mode in new[] { GameplayMode.CustomLevel, GameplayMode.EditorLevel })
        {
            Play(playedBefore, mode);
            Assert.Equal(boss, EnemiesBalance.BossHPCoeff);
        }
    }

    [Fact]
    public void The_arena_pays_more()
    {
        Play(level: 1, GameplayMode.ArenaLevel);
        Assert.Equal((7, 26), (MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: false), MoneyLootCounter.GetCrateCoinsLoot()));
    }

    [Fact]
    public void A_clock_that_went_back_costs_one_wait_for_the_prize()
    {
        var player = App.globalGameStats;
        (player.PrizeLevel, player.LastTimeGotPrize) = (1, Clock.Now.AddHours(3));
        Assert.InRange(GlobalBalance.GetTimeLeftForPrize(initialCheck: true).TotalSeconds, 1799, 1800);
        Assert.InRange(GlobalBalance.GetTimeLeftForPrize(initialCheck: false).TotalSeconds, 1799, 1800);
    }
}
