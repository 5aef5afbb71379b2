using System.Numerics;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EditorItemMetadata.EditorItemDirection;
using static Bravura.Tests.Workshop;

namespace Bravura.Tests;

/// <summary>Things of the editor that stand side by side.</summary>
public sealed class EditorSeamTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static void Tunnel(Workshop hall, int from, int to)
    {
        for (int column = from; column <= to; column++)
            foreach (int row in new[] { 3, 5 }) hall.Put(IndestructableWallChar, column, row);
    }

    [Theory, InlineData(8, true), InlineData(11, true), InlineData(20, false)] // falls into a moat behind the gate; is destroyed just behind the gate
    public void A_tank_lost_behind_a_closed_gate_comes_back_on_that_side_of_it(int pit, bool falls)
    {
        var hall = new Workshop(game, columns: 24);
        var gate = hall.Put(ControlledGatesChar, 6, 4);
        gate.activeOnStart = false;
        for (int row = 1; row < 9; row++)
        {
            if (row != 4) hall.Put(row == 8 ? PitfallChar : IndestructableWallChar, 6, row); // no way leads through a pit
            hall.Put(PitfallChar, pit, row);
        }
        hall.Put(GameplayButtonChar, 7, 4, linkedTo: gate).buttonType = GameplayButtonController.ButtonType.StaysPressed;
        hall.Start(2, 4);
        Controls.SetKey(Key.D, down: true);
        game.RunUntil(() => falls ? Player.PitfallAnimationController.AnimationInProgress : Player.TankBase.Position2D.X > Cell(7.3f, 4).X);
        Controls.SetKey(Key.D, down: false);
        if (falls) game.RunUntil(() => !Player.PitfallAnimationController.AnimationInProgress);
        else
        {
            game.Run(0.5f);
            Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
            game.Run(1);
            Player.RevivePlayer();
        }
        Assert.True(Built<ControlledGatesController>(gate).GatesClosed);
        Assert.InRange(Player.TankBase.Position2D.X, Cell(6.5f, 4).X, Cell(pit, 4).X);
    }

    [Theory, InlineData(PressChar), InlineData(Turret1Char), InlineData(Spawner1Char), InlineData(ControlledGatesChar), InlineData(SquareMirrorChar)]
    public void A_closing_gate_puts_nobody_into_what_stands_beside_it(char beside)
    {
        var hall = new Workshop(game);
        var gate = hall.Put(ControlledGatesChar, 2, 4);
        var other = hall.Put(beside, 1, 4);
        gate.activeOnStart = other.activeOnStart = false;
        other.movableRotatable = new() { rotatable = true };
        Tunnel(hall, 1, 6);
        hall.Start(12, 4);
        game.Run(0.2f);
        Player.TankBase.Position2D = Cell(1.8f, 4);
        Built<ControlledGatesController>(gate).ProcessToggle();
        game.Run(0.5f);
        Assert.InRange(Player.TankBase.Position2D.X, Cell(2.8f, 4).X, Cell(4, 4).X);
    }

    [Theory, InlineData(ClearChar, 31, 4), InlineData(Turret1Char, 30, 5), InlineData(EnemySimpleTank1Char, 30, 5)] // those sleep as well
    public void A_closing_gate_moves_a_sleeping_enemy_to_a_free_cell_beside_it(char neighbour, int column, int row)
    {
        var hall = new Workshop(game, columns: 40);
        var gate = hall.Put(ControlledGatesChar, 30, 4);
        gate.activeOnStart = false;
        hall.Put(neighbour, 31, 4);
        hall.Start();
        var foe = LevelItems.Of(EnemySimpleTank1Char)!.Spawn(Cell(30.2f, 4).AtZ(0)).Need<EnemyTankController>();
        game.Run(1);
        Assert.False(foe.enemyEnabled);
        Built<ControlledGatesController>(gate).ProcessToggle();
        Assert.Equal(Cell(column, row), foe.TankBase.Position2D);
    }

    [Fact]
    public void A_tank_amid_several_closing_gates_is_put_outside_all_of_them_on_the_nearer_side()
    {
        var hall = new Workshop(game);
        EditorItemMetadata[] gates = [.. Enumerable.Range(4, 3).Select(column => hall.Put(ControlledGatesChar, column, 4))];
        foreach (var gate in gates) gate.activeOnStart = false;
        Tunnel(hall, 3, 7);
        hall.Start(1, 4);
        Player.TankBase.Position2D = Cell(4.9f, 4);
        foreach (var gate in gates) Built<ControlledGatesController>(gate).ProcessToggle();
        game.Run(0.5f);
        Assert.Equal(Cell(3, 4), Player.TankBase.Position2D);
    }

    [Fact]
    public void A_closing_gate_puts_nobody_through_a_closed_one()
    {
        var hall = new Workshop(game);
        EditorItemMetadata[] gates = [.. Enumerable.Range(5, 4).Select(column => hall.Put(ControlledGatesChar, column, 4))];
        foreach (var gate in gates[1..]) gate.activeOnStart = false;
        Tunnel(hall, 4, 9);
        hall.Start(1, 1);
        Player.TankBase.Position2D = Cell(5.9f, 4);
        Built<ControlledGatesController>(gates[1]).ProcessToggle();
        Assert.Equal(Cell(9, 4), Player.TankBase.Position2D);
    }

    /// <summary>A level is built in the course of many frames: three things in each, the nearest first.</summary>
    [Fact]
    public void Presses_beams_and_spawners_wait_until_everything_stands()
    {
        var hall = new Workshop(game, columns: 36, rows: 30);
        for (int row = 4; row < 16; row++)
            for (int column = 1; column < 25; column++) hall.Put(PitfallChar, column, row);
        for (int row = 13; row < 16; row++)
            for (int column = 21; column < 24; column++) hall.Put((column, row) == (22, 14) ? Spawner1Char : PitfallChar, column, row);
        hall.Put(PressChar, 24, 27, Right);
        hall.Put(Boulder, 25, 27);
        var (near, far) = (hall.Put(LaserHazard, 3, 1, Right), hall.Put(LaserHazard, 33, 20, Left));
        hall.Start();
        game.Run(0.3f);
        Assert.DoesNotContain(Gameplay.enemiesTracker.AllEnemies, it => PitfallTileController.CheckPitfallsNear(it.TankBase.Position, 0.1f));
        game.RunUntil(() => Built<LaserHazardController>(near).BeamShowing);
        game.Frames(1);
        Assert.True(Built<LaserHazardController>(far).BeamShowing);
        game.Run(3);
        Assert.Contains(Gameplay.enemiesTracker.AllDestObstacles, it => it.destructableObstacleType == DestructableObstacleTypes.boulder);
    }
}
