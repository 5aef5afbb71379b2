using System.Numerics;

namespace Bravura.Tests;

public class PlayersTankTests
{
    static readonly string[] hall = ["999999999999", "900000000009", "900000000009", "940000000009", "900000000009", "900000000009", "999999999999"];

    static Vector2 At => Player.TankBase.Position2D;

    /// <summary>Its mean speed over some frames.</summary>
    static float Speed(HeadlessGame game, int frames = 12)
    {
        var from = At;
        game.Frames(frames);
        return Vector2.Distance(from, At) / (frames * Clock.FrameLength);
    }

    [Theory]
    [InlineData(0, 5f), InlineData(10, 7.7777778f)]
    public void Keys_drive_the_tank_at_the_speed_of_its_upgrade(int level, float speed)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.TankSpeedLevel = level;
        game.StartLevel(hall);
        Controls.SetKey(Key.D, down: true);
        game.Run(0.4f);
        Assert.Equal(speed, Speed(game), 0.05f);
        Assert.Equal(270, Player.TankBase.Rotation, 2f);
        Controls.SetKey(Key.D, down: false);
        game.Frames(3);
        Assert.Equal(0, Speed(game));
    }

    [Fact]
    public void The_tank_slides_along_a_row_of_walls_and_pushes_heavy_things_at_half_speed()
    {
        using var game = new HeadlessGame();
        game.StartLevel(hall);
        Controls.SetKey(Key.D, down: true);
        game.Run(0.3f);
        game.Spawn(new SceneObject("Mirror", layer: "DestructableObstacles") { new Body { Mass = 5, Drag = 5 }, new BoxCollider(0.8f) }, At + Vector2.UnitX);
        game.Run(0.1f);
        Assert.Equal(2.3f, Speed(game, frames: 30), 0.2f); // the load slows the tank a little below half its speed, but never stops it

        Player.TankBase.Position2D = new(2, 5);
        Controls.SetKey(Key.W, down: true);
        game.Run(0.3f);
        float sideways = 0;
        for (int i = 0; i < 120; i++)
        {
            var from = At;
            game.Frames(1);
            var way = (At - from) / Clock.FrameLength;
            Assert.Equal(5 * MathF.Sqrt(0.5f), way.X, 0.25f);
            sideways += MathF.Abs(At.Y - from.Y);
        }
        // Sooner or later, by the angle at which it meets the wall, it turns flush with it. It does not keep knocking against it.
        Assert.InRange(sideways, 0, 0.5f);
        Assert.Equal(270, Player.TankBase.Rotation, 3f);
    }

    [Theory]
    [InlineData(0.35f, 270), InlineData(-0.35f, 90)]
    public void The_tank_slips_past_the_corner_of_a_wall(float besideTheGap, float rotation)
    {
        using var game = new HeadlessGame();
        game.StartLevel("99999", "90009", "99099", "90409", "99999");
        (Player.TankBase.Position2D, Player.TankBase.Rotation) = (At + new Vector2(besideTheGap, 0.17f), rotation); // its side at the wall
        Controls.SetKey(Key.W, down: true);
        game.Run(0.4f);
        Assert.InRange(At.Y, 1.8f * GlobalCommons.GRID_SIZE, 3 * GlobalCommons.GRID_SIZE);
    }

    [Fact]
    public void The_tank_is_destroyed_once_and_comes_back_where_it_has_been()
    {
        using var game = new HeadlessGame();
        game.StartLevel(hall);
        Controls.SetKey(Key.D, down: true);
        game.Run(1);
        var there = At;
        Assert.False(Player.ApplyDamageAndCheckDead(Player.MaxHP * 0.9f, DamageTypes.bulletDamage));
        Assert.True(Player.ApplyDamageAndCheckDead(Player.MaxHP, DamageTypes.bulletDamage));
        Assert.False(Player.ApplyDamageAndCheckDead(Player.MaxHP, DamageTypes.bulletDamage)); // a second hit in the same frame
        game.Run(1);
        Assert.True(Player.PlayerDead);
        Assert.Equal(0, Speed(game), 0.1f); // the wreck rolls to a stop

        Player.RevivePlayer();
        Assert.Equal(1, Player.HPPercentage);
        Assert.InRange(Vector2.Distance(there, At), 0, 2.1f);
        Assert.True(Player.UsedRevive);
        Assert.True(Gameplay.levelStateController.IsFreezeActive); // which gives the player a moment to recover
    }

    [Fact]
    public void Armour_keeps_the_share_of_health_and_a_fall_costs_a_fifth()
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.TankArmorLevel = 1; // one upgrade, bought in the shop
        game.StartLevel(hall);
        Assert.Equal(240, Player.MaxHP);
        Player.ApplyDamageAndCheckDead(120, DamageTypes.bulletDamage);
        Player.UpgradeTankArmor();
        Assert.Equal((0.5f, 340), (Player.HPPercentage, Player.MaxHP));
        Player.ProcessPitfall();
        Assert.Equal(0.3f, Player.HPPercentage, 0.001f);
        for (int i = 0; i < 3; i++) Player.PickupHealthBonus();
        Assert.Equal(1, Player.HPPercentage);
    }

    [Fact]
    public void The_strongest_shake_counts_and_dies_out()
    {
        using var game = new HeadlessGame();
        game.StartLevel(hall);
        game.Run(2); // the opening zoom
        float normal = Camera.Main!.OrthoSize;
        Gameplay.cameraController.ShakeCamera(7);
        Gameplay.cameraController.ShakeCamera(3);
        Gameplay.cameraController.ShakeCamera(8, new(100, 100, 0)); // too far away to be felt
        game.Frames(3);
        const float left = 7 - 30 * 3 * Clock.FrameLength;
        Assert.Equal(left * 0.04f * 0.9f, MathF.Abs(Camera.Main.OrthoSize - normal), 0.001f);
        game.Frames(12);
        Assert.Equal(normal, Camera.Main.OrthoSize);
    }
}
