using System.Numerics;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Tests.Workshop;

namespace Bravura.Tests;

public sealed class PitTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly Workshop hall;

    public PitTests() => hall = new(game);
    public void Dispose() => game.Dispose();

    static PitfallTileController Pit(int column, int row) =>
        PitfallTileController.allPitfallTiles.Single(pit => Vector2.Distance(pit.Owner.Position2D, Cell(column, row)) < 0.1f);

    [Fact]
    public void A_tank_that_drives_into_a_pit_at_full_speed_comes_back_on_its_own_trail_and_stays()
    {
        hall.Put(PitfallChar, 12, 4);
        hall.Start(1, 4);
        game.AfterFrame = Workshop.CheckTurret;
        for (int i = 0; i < 20; i++) Player.UpgradeTankSpeed();
        Controls.SetKey(Key.D, down: true);
        game.RunUntil(() => Player.PitfallAnimationController.AnimationInProgress);
        game.Run(1.9f);
        Assert.True(Vector2.Distance(Player.TankBase.Position2D, Cell(12, 4)) < 0.15f, "It stops where it falls");
        Assert.Equal(VoidChar, Gameplay.currentLevel[4][12]);
        Controls.SetKey(Key.D, down: false);
        game.Run(1);
        Assert.InRange(Player.TankBase.Position2D.X, Cell(2, 0).X, Cell(10, 0).X);
        Assert.Equal(Cell(0, 4).Y, Player.TankBase.Position2D.Y, 0.05f);
        Assert.Equal(0.8f, Player.HPPercentage, 0.001f);
        Assert.Same(Player.TankBase, Physics.OverlapPoint(Player.TankBase.Position2D)?.Owner);
    }

    [Theory, InlineData(false, 0), InlineData(false, 10), InlineData(true, 0), InlineData(true, 10)]
    public void A_tank_falls_unless_its_course_only_grazes_the_pit(bool clicks, int speedUpgrades)
    {
        hall.Put(PitfallChar, 8, 4);
        hall.Put(PitfallChar, 8, 5);
        hall.Start();
        Profile.SimpleControlsChosen = clicks;
        for (int i = 0; i < speedUpgrades; i++) Player.UpgradeTankSpeed();
        // The last course is the seam between the two
        foreach (var (aside, falls) in new[] { (-0.6f, false), (-0.3f, true), (-0.15f, true), (0.545f, true) })
        {
            Player.TankBase.Position2D = Cell(5, 4) + new Vector2(0, aside);
            game.Frames(2);
            if (clicks) Player.CurrentPath = [Cell(12, 4) + new Vector2(0, aside)];
            else Controls.SetKey(Key.D, down: true);
            game.RunUntil(() => Player.PitfallAnimationController.AnimationInProgress || Player.TankBase.Position2D.X > Cell(10, 0).X);
            Assert.Equal((aside, falls), (aside, Player.PitfallAnimationController.AnimationInProgress));
            Controls.ReleaseAll();
            game.Run(2.1f);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Nobody_comes_back_inside_a_gate_that_has_closed_since(bool revived)
    {
        var gate = hall.Put(ControlledGatesChar, 5, 4);
        gate.activeOnStart = false;
        hall.Put(PitfallChar, 9, 4);
        hall.Start(1, 4);
        foreach (int column in new[] { 3, 5, 7, 9 })
        {
            Player.TankBase.Position2D = Cell(column, 4);
            game.Frames(1);
        }
        Built<ControlledGatesController>(gate).ProcessToggle();
        if (revived) Player.RevivePlayer();
        game.Run(2.5f);
        Assert.Equal(Cell(3, 4).X, Player.TankBase.Position2D.X, 0.05f);
    }

    [Fact]
    public void An_invisible_tank_that_falls_comes_back_invisible()
    {
        hall.Start();
        Gameplay.levelStateController.ProcessInvisibilityPickup();
        Player.ProcessPitfall();
        game.Run(2.2f);
        Assert.False(Player.PitfallAnimationController.AnimationInProgress);
        Assert.Equal(0.5f, Player.TankBase.Need<SpriteRenderer>().Alpha);
    }

    [Fact]
    public void A_hole_that_opens_under_fog_can_be_seen_later()
    {
        hall.Put(WallChar, 7, 4);
        for (int row = 1; row < 9; row++)
            if (row != 4) hall.Put(IndestructableWallChar, 7, row);
        hall.Put(PitfallChar, 9, 4);
        hall.Start(1, 4);
        new Blast(0, 0, 1).GoOff(Cell(9, 4).AtZ(0));
        game.Frames(5);
        var clouds = Stage.First<CloudFog>()!.Map;
        Assert.Equal((true, CloudMap.Never), (Pit(9, 4).Crumbled, clouds.Leaves(9, 4)));
        Gameplay.visibilityController!.RevealAroundPoint(Cell(9, 4).AtZ(0), 1);
        game.Frames(5);
        Assert.NotEqual(CloudMap.Never, clouds.Leaves(9, 4));
    }

    [Theory]
    //          offset of a crate from the pit in column 8; a second pit beside it; swallowed
    [InlineData(0.85f, false, false)]
    [InlineData(0.7f, false, true)]
    [InlineData(0.545f, true, true)]
    public void A_pit_swallows_what_it_can_pull_and_what_is_wedged_between_two_pits(float offset, bool second, bool swallowed)
    {
        hall.Put(PitfallChar, 8, 4);
        if (second) hall.Put(PitfallChar, 9, 4);
        hall.Start();
        var crate = Obstacle(BonusCrateChar, 8 + offset / GlobalCommons.GRID_SIZE, 4);
        game.Run(second ? 0.7f : 3);
        Assert.Equal((swallowed, swallowed), (!crate.IsAlive(), Pit(8, 4).Crumbled));
    }

    [Fact]
    public void A_pit_swallows_enemies_too()
    {
        hall.Put(PitfallChar, 8, 4);
        hall.Start();
        var enemy = hall.Enemy(8.5f, 4);
        game.RunUntil(() => !enemy.IsAlive(), atMost: 3);
    }

    [Fact]
    public void The_floor_over_a_pit_gives_way_at_once_to_the_player_and_to_blasts_but_later_to_others()
    {
        foreach (int column in new[] { 3, 6, 10, 12 }) hall.Put(PitfallChar, column, 4);
        hall.Start();
        Player.TankBase.Position2D = Cell(3, 4.7f);
        Obstacle(Boulder, 6, 4.7f);
        new Blast(0, 0, 2).GoOff(Cell(13, 4).AtZ(0));
        game.Run(0.12f);
        Assert.Equal([true, false, false, true], new[] { 3, 6, 10, 12 }.Select(column => Pit(column, 4).Crumbled));
    }
}
