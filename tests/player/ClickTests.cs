using static Bravura.Game.GlobalCommons;
using static Bravura.Tests.Bot;

namespace Bravura.Tests;

/// <summary>Click to drive. Places are column and row from the top left.</summary>
public sealed class ClickTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    public ClickTests()
    {
        game.Boot();
        Profile.SimpleControlsChosen = true;
    }

    static ForceSelectedEntity? Target => Gameplay.touchesController.ForceSelectedEntity;

    static Vector2 At(float column, float row) => new Vector2(column, Gameplay.currentLevel.Count - 1 - row) * GRID_SIZE;

    /// <summary>Rows are parted by spaces; 'P' is a pit.</summary>
    void Start(string rows, float column, float row, bool fog = false)
    {
        game.StartLevel(rows.Replace('P', EditorCharsHolder.PitfallChar).Split(' '));
        if (!fog) Gameplay.visibilityController!.RevealAllImmediate();
        Gameplay.levelStateController.FreezeEnemies();
        Player.TankBase.Position2D = At(column, row);
        game.Run(0.5f);
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies.FindAll(it => it.enemyType == EnemyTankController.EnemyTypes.tank)) enemy.Owner.Destroy();
    }

    void Click(float column, float row) => new ClickPilot(game).Click(At(column, row));

    [Fact]
    public void A_level_can_be_won_with_clicks_alone()
    {
        game.StartLevel(3);
        game.AfterFrame = Player.PickupHealthBonus; // the pilot does not dodge
        Assert.True(new ClickPilot(game).ClearLevel(atMost: 120));
    }

    [Theory]
    [InlineData("round pits", "9999999 940P009 900P009 9000009 9999999", 1, 1, 5, 1)]
    [InlineData("round a spawner", "9999999 9405009 9000009 9999999", 1, 1, 5, 1)]
    [InlineData("out of a steel corner", "999999 949909 90B009 900009 999999", 1.6f, 2.4f, 3, 2)]
    [InlineData("out of a brick corner", "999999 949909 90a009 900009 999999", 1.6f, 2.4f, 3, 2)]
    [InlineData("into a steel corner", "999999 909949 90B009 900009 999999", 4, 1, 1.6f, 2.4f)]
    public void A_click_drives_the_tank_unhurt_round_pits_and_corners(string way, string rows, float fromColumn, float fromRow, float column, float row)
    {
        Start(rows, fromColumn, fromRow);
        Click(column, row);
        game.RunUntil(() => !Player.HasPath);
        Assert.True(Vector2.Distance(Position, At(column, row)) < 0.2f && Player.HPPercentage == 1, way);
    }

    [Fact]
    public void However_it_is_turned_the_tank_does_not_get_stuck_at_the_tip_of_a_corner()
    {
        Start("99999999 94000009 90090009 90000009 99999999", 1, 1);
        for (int rotation = 20; rotation < 360; rotation += 45)
        {
            (Player.TankBase.Position2D, Player.TankBase.Rotation) = (At(2, 1.4f), rotation);
            game.Run(1); // the view comes to rest
            Click(6, 1.4f);
            game.RunUntil(() => !Player.HasPath);
            Assert.Equal(0, Vector2.Distance(Position, At(6, 1.4f)), 0.2f);
        }
    }

    [Fact]
    public void A_fast_tank_does_not_slide_out_of_a_bend()
    {
        Profile.TankSpeedLevel = PlayerBalance.MaxSpeedUpgradeLevel;
        Start("9999999 94000P9 9999099 9999099 9999999", 1, 1);
        Click(4, 3);
        game.AfterFrame = () => Assert.InRange(Position.X, 0, At(4.2f, 1).X);
        game.RunUntil(() => !Player.HasPath);
        Assert.Equal(0, Vector2.Distance(Position, At(4, 3)), 0.2f);
    }

    [Theory]
    [InlineData("9999999 940P009 9999999", 5)]
    [InlineData("9999999 940P009 9000009 9999999", 3)]
    public void A_route_leads_into_a_pit_that_is_clicked_or_bars_the_only_way(string rows, int column)
    {
        Start(rows, 1, 1);
        Click(column, 1);
        game.RunUntil(() => Player.PitfallAnimationController.animationInProgress, atMost: 3);
    }

    [Fact]
    public void Where_its_shots_would_graze_steel_the_tank_drives_on()
    {
        Start("99999 94099 90019 99999", 2.05f, 1.16f);
        Click(3, 2);
        Assert.True(Player.HasPath);
        game.RunUntil(() => Gameplay.enemiesTracker.AllDestObstacles.Count == 0, atMost: 5);
    }

    [Fact]
    public void A_target_that_the_guided_rocket_cannot_reach_is_refused()
    {
        Profile.WeaponsLevels[(int)WeaponTypes.guidedRocket] = 1;
        Profile.LastSelectedWeapon = WeaponTypes.guidedRocket;
        Start("99999999 940700u9 99999999", 1, 1);
        Click(6, 1);
        Assert.Null(Target);
        Click(3, 1);
        game.RunUntil(() => Gameplay.weaponsController.ActiveGuidedRocket.IsAlive(), atMost: 1);
        Gameplay.weaponsController.ProcessSkirmishWeaponPickup(WeaponTypes.laser);
        Assert.Equal(WeaponTypes.guidedRocket, Gameplay.weaponsController.SelectedWeapon); // the weapon cannot change while a guided rocket flies
    }

    [Fact]
    public void The_tank_stops_for_a_choice_of_perks_and_does_not_drive_to_a_button()
    {
        const string row = " 9000000009";
        Start("9999999999" + row + row + " 9004000009" + row + row + row + row + " 9999999999", 3, 3);
        Click(7, 3);
        Assert.True(Player.HasPath);
        PerkSelectionDialogController.ShowDialog();
        Assert.False(Player.HasPath);
        game.SkipPerks();

        App.MessagesController.ShowSimpleMessage("Hello");
        game.Run(1);
        game.Click("OKButton");
        Assert.False(Player.HasPath);
        game.Run(0.5f);
        game.Tap(Screen.Size * new Vector2(0.5f, 0.4f)); // the same place
        Assert.True(Player.HasPath);
    }

    [Fact]
    public void A_foe_under_the_fog_does_not_take_the_click_from_the_ground_beside_it()
    {
        Start("99999 94009 99909 999u9 99999", 1, 1, fog: true);
        Assert.True(Gameplay.visibilityController!.IsPointCovered(At(3, 3).AtZ(0)));
        Click(3, 2.4f);
        Assert.True(Player.HasPath);
    }

    [Theory]
    [InlineData(5, 1)] // the ground
    [InlineData(5, 3)] // a wall round the corner
    public void A_revived_tank_waits_for_a_new_click(int column, int row)
    {
        Start("9999999 9400009 9999909 9999919 9999999", 1, 1);
        Player.ApplyDamageAndCheckDead(Player.MaxHP, DamageTypes.bombBonusDamage);
        Click(column, row);
        Player.RevivePlayer();
        var revivedAt = Position;
        game.Run(1);
        Assert.Equal(0, Vector2.Distance(revivedAt, Position), 0.05f);
    }
}
