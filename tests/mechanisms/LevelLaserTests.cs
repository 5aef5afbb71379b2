using System.Numerics;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EditorItemMetadata.EditorItemDirection;
using static Bravura.Tests.Workshop;

namespace Bravura.Tests;

public sealed class LevelLaserTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly Workshop hall;

    public LevelLaserTests() => hall = new(game);
    public void Dispose() => game.Dispose();

    [Fact]
    public void A_beam_ends_at_its_fifth_hit()
    {
        var shooter = hall.Put(SPECCHAR_LASERSHOOTER, 2, 2, Right);
        (int Column, int Row)[] stairs = [(4, 2), (4, 4), (6, 4), (6, 6), (8, 6), (8, 8)];
        for (int i = 0; i < stairs.Length; i++) hall.Put(LaserMirrorChar, stairs[i].Column, stairs[i].Row, i % 2 == 0 ? Up : Down);
        hall.Start();
        game.Frames(2);
        var points = Built<LaserShooterController>(shooter).Points;
        Assert.Equal(6, points.Count);
        for (int i = 0; i < 5; i++) Assert.True(Vector2.Distance(points[i + 1].XY(), Cell(stairs[i].Column, stairs[i].Row)) < 0.1f);
    }

    [Theory]
    //          mirror; the beam meets it so far above its middle; and leaves at this angle
    [InlineData(SquareMirrorChar, 0.34f, 180f)]
    [InlineData(RoundMirrorChar, 0, 180f)]
    [InlineData(RoundMirrorChar, 0.34f, 90f)]
    [InlineData(LaserMirrorChar, 0.2f, 90f)]
    public void A_mirror_turns_the_beam_by_its_shape(char kind, float above, float angle)
    {
        var (shooter, mirror) = (hall.Put(SPECCHAR_LASERSHOOTER, 2, 3, Right), hall.Put(kind, 6, 3));
        hall.Start();
        Built<LaserMirrorController>(mirror).Owner.Position2D -= new Vector2(0, above);
        game.Frames(3);
        var points = Built<LaserShooterController>(shooter).Points;
        Assert.Equal(3, points.Count);
        Assert.Equal(0, Vector2.Distance(Angles.Direction(angle), (points[2] - points[1]).XY().Unit()), 0.05f);
    }

    [Fact]
    public void Bosses_spawners_and_walls_burn_at_their_own_rates()
    {
        EditorItemMetadata[] lasers = [.. new[] { 3, 5, 7 }.Select(row => hall.Put(SPECCHAR_LASERSHOOTER, 2, row, Right))];
        foreach (var laser in lasers) laser.activeOnStart = false;
        hall.Start();
        var boss = hall.Enemy(5, 3, EditorChars.AllBossChars[0]);
        var wall = Obstacle(WallChar, 5, 5);
        var spawner = LevelItems.Of(Spawner1Char)!.Spawn(Cell(3, 7).AtZ(0)).Need<EnemySpawnerController>(); // no tank fits between it and the laser
        game.Frames(2);
        foreach (var laser in lasers) Built<LevelLaser>(laser).ProcessToggle();
        game.Run(1.9f);
        Assert.Equal(1 - 1.9f * 0.1f, boss.HpPercentage, 0.01f);
        Assert.Equal(1 - 1.9f * 0.25f, spawner.HpPercentage, 0.01f);
        Assert.False(wall.IsBroken);
        game.RunUntil(() => wall.IsBroken, atMost: 0.2f);
    }

    [Theory]
    //          target              facing listed holds  gate open: lit, dark, lit
    [InlineData(RoundLaserTargetChar, Up, true, false, true, true, false)]
    [InlineData(FullSquareLaserTarget, Up, true, true, true, false, true)]
    [InlineData(RoundLaserTargetChar, Up, false, true, false, false, false)]
    [InlineData(DirectionalLaserTargetChar, Left, true, true, true, false, true)]
    [InlineData(DirectionalLaserTargetChar, Up, true, true, false, false, false)]
    public void A_target_answers_only_its_own_shooter_and_a_directional_one_only_on_the_side_it_faces(
        char kind, EditorItemMetadata.EditorItemDirection facing, bool listed, bool holds, params bool[] open)
    {
        var gate = hall.Put(ControlledGatesChar, 14, 8);
        var target = hall.Put(kind, 5, 3, facing, gate);
        if (holds) target.laserShooterTargetLevelItemMetadata = new() { laserShooterTargetType = LaserShooterTargetController.LaserShooterTargetType.Hold };
        var shooter = hall.Put(SPECCHAR_LASERSHOOTER, 2, 3, Right, listed ? [target] : []);
        for (int column = 2; column < 14; column++) hall.Put(Boulder, column, 6); // the beam is on long before the gate is built
        hall.Start();
        foreach (bool expected in open)
        {
            game.Run(0.2f);
            Assert.Equal(expected, !Built<ControlledGatesController>(gate).GatesClosed);
            Built<LaserShooterController>(shooter).ProcessToggle();
        }
    }

    [Theory]
    //          holds  gate still open
    [InlineData(false, true, "revival")]
    [InlineData(true, true, "revival")]
    [InlineData(true, false, "pit")]
    [InlineData(true, false, "press")]
    public void A_lit_target_holds_its_gate_open_through_a_revival_but_not_after_its_own_destruction(bool holds, bool open, string happening)
    {
        var gate = hall.Put(ControlledGatesChar, 14, 8);
        var target = hall.Put(RoundLaserTargetChar, 5, 3, linkedTo: gate);
        if (holds) target.laserShooterTargetLevelItemMetadata = new() { laserShooterTargetType = LaserShooterTargetController.LaserShooterTargetType.Hold };
        hall.Put(SPECCHAR_LASERSHOOTER, 2, 3, Right, target);
        hall.Start();
        game.Run(0.2f);
        Assert.False(Built<ControlledGatesController>(gate).GatesClosed);
        var housing = Built<LaserShooterTargetController>(target).Get<DestructableObstacleController>()!;
        if (happening == "revival") Player.RevivePlayer();
        else if (happening == "pit") housing.ProcessPitfall();
        else housing.ApplyDamage(1e6f, DamageTypes.pressDamage);
        game.Run(2.5f);
        Assert.Equal(open, !Built<ControlledGatesController>(gate).GatesClosed);
    }

    [Theory]
    //          laser  campaign, harmless; share lost in a second by the player and by an enemy
    [InlineData(SPECCHAR_LASERSHOOTER, true, false, 0.5f, 0.5f)]
    [InlineData(SPECCHAR_LASERSHOOTER, false, true, 0, 0)]
    [InlineData(LaserHazard, false, false, 0.5f, 0.5f)]
    [InlineData(LaserHazard, true, false, 0.5f, 0)]
    [InlineData(LaserHazard, true, true, 0.5f, 0)]
    public void A_beam_hurts_a_tank_by_its_share_or_goes_out_where_it_may_not(char kind, bool campaign, bool harmless, float ofPlayer, float ofEnemy)
    {
        EditorItemMetadata[] lasers = [hall.Put(kind, 2, 3, Right), hall.Put(kind, 2, 5, Right)];
        foreach (var laser in lasers)
        {
            (laser.activeOnStart, laser.laserHazardLevelItemMetadata) = (false, new() { Duration = 3 });
            laser.damageSettings = new() { damagesEnemies = !harmless, damagesPlayer = !harmless };
        }
        hall.Start(5, 3);
        if (campaign) App.gameplayMode = GameplayMode.RegularLevel;
        var enemy = hall.Enemy(5, 5);
        foreach (var laser in lasers) Built<LevelLaser>(laser).ProcessToggle();
        game.Run(1);
        Assert.Equal(1 - ofPlayer, Player.HPPercentage, 0.01f);
        Assert.Equal(1 - ofEnemy, enemy.HpPercentage, 0.01f);
        Assert.Equal([ofPlayer > 0, ofEnemy > 0], lasers.Select(laser => Built<LevelLaser>(laser).BeamShowing));
    }

    [Theory, InlineData(0, 2), InlineData(1, 1)]
    public void A_laser_hazard_begins_dark_and_pauses_after_a_revival(float delay, float darkAtFirst)
    {
        var record = hall.Put(LaserHazard, 2, 3, Right);
        record.laserHazardLevelItemMetadata = new() { InitialDelay = delay, Interval = 2, Duration = 3 };
        hall.Start();
        var hazard = Built<LaserHazardController>(record);
        Assert.Equal(darkAtFirst, SecondsUntil(showing: true), 0.1f);
        game.Frames(2);
        Assert.Equal(hazard.Points.Select(point => point.XY()), Lit(), (one, other) => Vector2.Distance(one, other) < 0.01f);
        Player.RevivePlayer();
        game.Frames(1);
        Assert.Equal(2, SecondsUntil(showing: true), 0.1f);
        Assert.Equal(1, SecondsUntil(showing: false), 0.1f);
        game.Run(0.1f);
        Assert.Empty(Lit());

        IEnumerable<Vector2> Lit() => hazard.Owner.GetAllBelow<PointLight>().Where(light => light.Enabled).Select(light => light.Owner.Position2D);

        float SecondsUntil(bool showing)
        {
            float from = Clock.Time;
            game.RunUntil(() => hazard.BeamShowing == showing);
            return Clock.Time - from;
        }
    }

    [Fact]
    public void A_shooter_that_is_pushed_keeps_its_beam_until_it_falls_into_a_pit()
    {
        var record = hall.Put(SPECCHAR_LASERSHOOTER, 2, 1, Right);
        record.movableRotatable = new() { movable = true };
        hall.Put(PitfallChar, 5, 1);
        hall.Start();
        var shooter = Built<LaserShooterController>(record);
        Controls.SetKey(Key.D, down: true);
        game.RunUntil(() => !shooter.IsAlive() || shooter.Points[^1].X < Cell(14, 0).X);
        Assert.False(shooter.IsAlive() || shooter.BeamShowing);
    }
}
