using System.Numerics;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EditorItemMetadata.EditorItemDirection;
using static Bravura.Tests.Workshop;

namespace Bravura.Tests;

public sealed class SwitchTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly Workshop hall;

    public SwitchTests() => hall = new(game);
    public void Dispose() => game.Dispose();

    [Theory]
    //                                                          gate open after: on, off, on, off
    [InlineData(GameplayButtonController.ButtonType.SimpleToggle, true, true, false, false)]
    [InlineData(GameplayButtonController.ButtonType.StaysPressed, true, true, true, true)]
    [InlineData(GameplayButtonController.ButtonType.Hold, true, false, true, false)]
    public void A_button_toggles_as_its_kind_says(GameplayButtonController.ButtonType type, params bool[] open)
    {
        var gate = hall.Put(ControlledGatesChar, 8, 5);
        var button = hall.Put(GameplayButtonChar, 4, 1, linkedTo: [gate, gate]);
        button.buttonType = type;
        button.targetIds!.Add(99); // nothing has this id
        hall.Start();
        for (int step = 0; step < open.Length; step++)
        {
            Player.TankBase.Position2D = Cell(step % 2 == 0 ? 4 : 1, 1);
            game.Run(0.3f);
            Assert.Equal(open[step], !Built<ControlledGatesController>(gate).GatesClosed);
        }
    }

    [Fact]
    public void The_release_of_a_briefly_held_button_comes_late_but_is_not_lost()
    {
        var gate = hall.Put(ControlledGatesChar, 8, 5);
        hall.Put(GameplayButtonChar, 4, 1, linkedTo: gate).buttonType = GameplayButtonController.ButtonType.Hold;
        hall.Start();
        var crate = Obstacle(BonusCrateChar, 4, 1);
        game.Run(0.1f);
        crate.Owner.Destroy();
        game.Run(0.1f);
        Assert.False(Built<ControlledGatesController>(gate).GatesClosed);
        game.Run(0.15f);
        Assert.True(Built<ControlledGatesController>(gate).GatesClosed);
    }

    [Fact]
    public void A_sleeping_tank_keeps_its_button_down_and_no_enemy_is_spawned_on_a_button()
    {
        var far = new Workshop(game, columns: 40);
        var gate = far.Put(ControlledGatesChar, 2, 8);
        var button = far.Put(GameplayButtonChar, 30, 2, linkedTo: gate);
        button.buttonType = GameplayButtonController.ButtonType.Hold;
        EditorItemMetadata[] around = [.. from column in new[] { 30, 31, 32 } from row in new[] { 5, 6, 7 } where (column, row) != (31, 6)
            select far.Put(GameplayButtonChar, column, row)];
        far.Put(Spawner1Char, 31, 6);
        far.Start();
        var tank = LevelItems.Of(EnemySimpleTank1Char)!.Spawn(Cell(30, 2).AtZ(0)).Need<EnemyTankController>();
        game.Frames(2);
        tank.ForceEnableEnemy();
        tank.GetRigidBody2D()!.Freeze = Freeze.All;
        game.Run(0.3f);
        foreach (bool there in new[] { true, true, false })
        {
            if (!there) tank.Owner.Destroy();
            game.Run(6);
            Assert.False(there && tank.enemyEnabled);
            Assert.Equal(there, !Built<ControlledGatesController>(gate).GatesClosed);
        }
        Assert.DoesNotContain(around, it => Built<GameplayButtonController>(it).IsPressed);
    }

    [Fact]
    public void A_bomb_that_is_pushed_over_a_pit_goes_off()
    {
        var record = hall.Put(ControlledBomb, 4, 1);
        hall.Put(PitfallChar, 7, 1);
        hall.Start();
        var bomb = Built<ControlledBombController>(record);
        Controls.SetKey(Key.D, down: true);
        game.RunUntil(() => !bomb.IsAlive());
        Assert.True(Player.HPPercentage < 1);
    }

    [Fact]
    public void Only_an_open_gate_lets_routes_and_shots_through()
    {
        for (int row = 2; row < 9; row++) hall.Put(IndestructableWallChar, 4, row);
        var record = hall.Put(ControlledGatesChar, 4, 1);
        hall.Start();
        var gate = Built<ControlledGatesController>(record);
        gate.Get<DestructableObstacleController>()!.ApplyDamage(1e6f, DamageTypes.explosionDamage);
        foreach (bool open in new[] { false, true, false })
        {
            Assert.Equal(open, Gameplay.PathController.GetPath(Cell(1, 1).AtZ(0), Cell(7, 1).AtZ(0), false, false, false, 1000, true) != null);
            Assert.Equal(open, !Physics.RayCast(Cell(2, 1.4f), Vector2.UnitX, 5, LayerMasks.allObstacleTypesLayerMask, out _));
            gate.ProcessToggle();
            game.Run(0.3f);
        }
    }

    [Theory, InlineData(0.9f), InlineData(1.48f)] // near the wall; between two gates
    public void Closing_gates_put_a_tank_out_and_not_into_the_wall(float row)
    {
        EditorItemMetadata[] gates = [hall.Put(ControlledGatesChar, 4, 1), hall.Put(ControlledGatesChar, 4, 2)];
        foreach (var gate in gates) gate.activeOnStart = false;
        hall.Put(IndestructableWallChar, 4, 3);
        hall.Start();
        Player.TankBase.Position2D = Cell(4.02f, row);
        foreach (var gate in gates) Built<ControlledGatesController>(gate).ProcessToggle();
        game.Run(0.5f);
        Assert.InRange(Player.TankBase.Position2D.X, Cell(4.8f, 0).X, Cell(5.2f, 0).X);
    }

    [Theory, InlineData(2f, true), InlineData(2.201f, false)]
    public void An_armed_bomb_bursts_in_its_time_and_takes_those_in_reach_along(float apart, bool chains)
    {
        var (first, second) = (hall.Put(ControlledBomb, 8, 5), hall.Put(ControlledBomb, 12, 5));
        first.controlledBombLevelItemMetadata = new() { Delay = 1 };
        hall.Start();
        var (bomb, other) = (Built<ControlledBombController>(first), Built<ControlledBombController>(second));
        other.Owner.Position2D = bomb.Owner.Position2D + new Vector2(apart, 0);
        var enemy = hall.Enemy(7, 5);
        bomb.ProcessToggle();
        game.Run(0.9f);
        bomb.ProcessToggle(); // neither disarms it nor starts it anew
        Assert.True(bomb.IsAlive());
        game.RunUntil(() => !bomb.IsAlive(), atMost: 0.2f);
        Assert.Equal(chains, !other.IsAlive());
        Assert.True(enemy.HpPercentage < 1);
    }

    [Fact]
    public void Each_mechanism_is_heard()
    {
        var target = hall.Put(RoundLaserTargetChar, 8, 6);
        target.laserShooterTargetLevelItemMetadata = new() { laserShooterTargetType = LaserShooterTargetController.LaserShooterTargetType.Hold };
        EditorItemMetadata[] linked =
        [
            hall.Put(SPECCHAR_LASERSHOOTER, 5, 6, Right, target), hall.Put(LaserHazard, 9, 5, Right), hall.Put(ControlledGatesChar, 9, 4),
            hall.Put(PressChar, 4, 2, Down), hall.Put(ControlledBomb, 12, 2),
        ];
        foreach (var record in linked) record.activeOnStart = false;
        linked[^1].controlledBombLevelItemMetadata = new() { Delay = 1 };
        hall.Put(GameplayButtonChar, 7, 4, linkedTo: linked).buttonType = GameplayButtonController.ButtonType.Hold;
        hall.Put(PitfallChar, 7, 2);
        hall.Start(6, 4);
        var heard = new HashSet<string?>();
        game.AfterFrame = () => heard.UnionWith(Stage.All<AudioSource>().Where(source => source.IsPlaying).Select(source => source.Clip?.Name));

        Player.TankBase.Position2D = Cell(7, 4);
        game.Run(3.5f);
        Player.TankBase.Position2D = Cell(7, 2);
        game.Run(0.5f);
        SoundInfo[] sounds =
        [
            Sounds.gameplayButtonOff, Sounds.gameplayButtonOn, Sounds.controlledGatesOpen, Sounds.bombBeep, Sounds.bombTick, Sounds.bombTock,
            Sounds.pressStart, Sounds.pressHit, Sounds.pressSettle, Sounds.laserShooterOn, Sounds.laserShooterOff, Sounds.laserHazardStart,
            Sounds.laserFryLoop, Sounds.laserTargetEnabled, Sounds.laserTargetDisabled, Sounds.pitfallFalloff, Sounds.pitfallSound,
        ];
        Assert.Empty(sounds.Select(sound => sound.SoundPath).Except(heard));
    }

    [Fact]
    public void Things_without_settings_or_with_absurd_ones_still_work()
    {
        char[] kinds = [.. EditorChars.GetAllItemChars().Where(c => LevelItems.Of(c)?.Kind == LevelItem.Kinds.Switchable).Distinct()];
        for (int i = 0; i < kinds.Length; i++) hall.Put(kinds[i], 3 + i, 4).targetIds = null;
        var press = hall.Put(PressChar, 3, 1, Right);
        press.pressLevelItemMetadata = new() { Speed = 0.4f, InitialDelay = -5, Interval = 1e9f };
        hall.Start();
        Assert.Equal(kinds.Length + 1, Gameplay.ComponentWithMetadataItems.Count);
        game.RunUntil(() => Built<GameplayPressController>(press).State == GameplayPressController.PressState.Idle, atMost: 1.2f);
        game.RunUntil(() => Built<GameplayPressController>(press).State == GameplayPressController.PressState.Extending, atMost: 3.1f);
    }
}
