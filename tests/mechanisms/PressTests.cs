using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EditorItemMetadata.EditorItemDirection;
using static Bravura.Game.GameplayPressController.PressState;
using static Bravura.Tests.Workshop;

namespace Bravura.Tests;

public sealed class PressTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly Workshop hall;

    public PressTests() => hall = new(game);
    public void Dispose() => game.Dispose();

    /// <summary>Starts with a press in column 3 of row 4, facing right and switched off. Its plate reaches into column 7.</summary>
    GameplayPressController Start(float speed = 0.1f, char inColumn7 = ClearChar, bool hurtsFoes = true, bool hurtsPlayer = true, float delay = 0)
    {
        var record = hall.Put(PressChar, 3, 4, Right);
        record.activeOnStart = false;
        record.pressLevelItemMetadata = new() { Speed = speed, Interval = 0.5f, InitialDelay = delay };
        record.damageSettings = new() { damagesEnemies = hurtsFoes, damagesPlayer = hurtsPlayer };
        hall.Put(inColumn7, 7, 4);
        hall.Start();
        return Built<GameplayPressController>(record);
    }

    float Await(GameplayPressController press, GameplayPressController.PressState state)
    {
        float from = Clock.Time;
        game.RunUntil(() => press.State == state);
        return Clock.Time - from;
    }

    void Stroke(GameplayPressController press)
    {
        press.ProcessActivation();
        Await(press, Extending);
        game.RunUntil(() => press.State is Idle or Broken);
        press.ProcessDeactivation();
    }

    [Fact]
    public void A_press_waits_out_its_delay_returns_at_half_its_speed_and_stands_still_when_switched_off()
    {
        var press = Start(delay: 3);
        press.ProcessToggle();
        Assert.Equal(3, Await(press, Extending), 0.2f); // counted from when it was built
        Assert.Equal(3.5f * 0.3f, Await(press, Contracting), 0.04f);
        press.ProcessToggle();
        game.Run(1);
        press.ProcessToggle();
        Assert.Equal(3.5f * 0.6f, Await(press, Idle), 0.04f);
        Assert.Equal(0.5f, Await(press, Extending), 0.04f);
        Assert.True(GameplayPressController.CheckPressNear(Cell(6, 5).AtZ(0), 2.18f));
        Assert.False(GameplayPressController.CheckPressNear(Cell(6, 7).AtZ(0), 2.18f));
    }

    [Theory]
    //          speed  behind it           hurts  crushed
    [InlineData(0.1f, IndestructableWallChar, true, true)]
    [InlineData(0.3f, IndestructableWallChar, true, true)]
    [InlineData(0.1f, IndestructableWallChar, false, false)]
    [InlineData(0.3f, ClearChar, true, false)]
    [InlineData(0.1f, EnemySimpleTank1Char, true, false)]
    [InlineData(0.3f, EnemySimpleTank1Char, true, false)]
    public void A_tank_is_crushed_only_against_what_cannot_move(float speed, char behind, bool hurts, bool crushed)
    {
        var press = Start(speed, behind == EnemySimpleTank1Char ? ClearChar : behind, hurts);
        var enemy = hall.Enemy(3.84f, 4); // it leans on the press
        if (behind == EnemySimpleTank1Char) hall.Enemy(5, 4);
        Stroke(press);
        Assert.Equal(crushed, !enemy.IsAlive());
    }

    [Fact]
    public void A_press_draws_back_from_a_sleeping_enemy_that_it_may_not_hurt()
    {
        var far = new Workshop(game, columns: 40);
        var record = far.Put(PressChar, 30, 4, Right);
        record.damageSettings = new() { damagesEnemies = false };
        record.pressLevelItemMetadata = new() { InitialDelay = 2 };
        far.Put(EnemySimpleTank1Char, 32, 4);
        far.Start();
        game.Run(1);
        var enemy = Assert.Single(Gameplay.enemiesTracker.AllEnemies);
        Assert.False(enemy.enemyEnabled);
        var press = Built<GameplayPressController>(record);
        Await(press, Contracting);
        Assert.True(press.Plate.Position.X < enemy.TankBase.Position2D.X, "It went over the tank");
    }

    [Theory]
    [InlineData(GameplayMode.EditorLevel, true, 0.8f)]
    [InlineData(GameplayMode.EditorLevel, false, 1)]
    [InlineData(GameplayMode.RegularLevel, true, 1)]
    public void A_press_crushes_the_player_if_set_to_but_never_in_the_campaign(GameplayMode mode, bool hurts, float health)
    {
        var press = Start(inColumn7: IndestructableWallChar, hurtsPlayer: hurts);
        App.gameplayMode = mode;
        Player.TankBase.Position2D = Cell(6, 4);
        Stroke(press);
        Assert.Equal(health, Player.HPPercentage, 0.001f);
    }

    [Theory]
    //          thing; against a wall; crushed
    [InlineData(ControlledBomb, true, true)]
    [InlineData(ControlledBomb, false, false)]
    [InlineData(ControlledGatesChar, false, true)] // it cannot give way
    public void A_press_crushes_bombs_and_gates_too(char item, bool wall, bool crushed)
    {
        var record = hall.Put(item, 6, 4);
        var press = Start(inColumn7: wall ? IndestructableWallChar : ClearChar);
        var thing = Built<ComponentWithMetadata>(record);
        Stroke(press);
        Assert.Equal((crushed, Idle), (!thing.IsAlive(), press.State));
    }

    [Fact]
    public void A_press_stops_the_railgun_even_beside_its_rod()
    {
        Start();
        var enemy = hall.Enemy(6, 4.4f);
        Player.TankBase.Position2D = Cell(1, 4.4f);
        Player.TankTurret.Rotation = -90;
        game.Frames(2);
        ShootingRange.Take(WeaponTypes.railgun);
        Templates.railgunBeamTemplate.Spawn().Need<RailgunBeam>().InitializeBeam(default, false, SimpleBullet.ShotDirection.Forward);
        Assert.Equal(1, enemy.HpPercentage);
    }

    [Theory, InlineData(0.1f), InlineData(0.3f)]
    public void The_third_crush_breaks_a_press_and_frees_the_button_below(float speed)
    {
        var button = hall.Put(GameplayButtonChar, 5, 4);
        var press = Start(speed, IndestructableWallChar);
        foreach (char item in new[] { Boulder, ExplosiveBarrelChar, WallChar })
        {
            Assert.Equal(Idle, press.State);
            Gameplay.LastTimeExplosiveBarrelTriggered = Clock.PhysicsTime + 1; // so that the crushed barrel stands for a while
            var victim = Obstacle(item, 6, 4);
            Stroke(press);
            Assert.True(victim.IsBroken);
            game.Run(0.7f);
        }
        Assert.Equal(Broken, press.State);
        Assert.False(Built<GameplayButtonController>(button).IsPressed);
    }
}
