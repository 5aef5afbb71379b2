using System.Numerics;

namespace Bravura.Tests;

public class SticksTests
{
    const int Thumb = 1;
    static readonly Vector2 left = new(200, 250), right = new(1080, 250);

    static TouchesController Hub => Gameplay.touchesController;
    static float Range => App.AnalogMax;

    static void Touch(HeadlessGame game, Vector2 point, bool down = true)
    {
        Controls.SetTouch(Thumb, point, down);
        game.Frames(1);
    }

    static void Begin(HeadlessGame game) => game.StartLevel("99999999", "90000009", "90400009", "90000009", "99999999");

    [Fact]
    public void The_move_stick_follows_a_thumb_that_goes_too_far_and_waits_for_one_that_hops()
    {
        using var game = new HeadlessGame();
        Begin(game);
        Touch(game, left);
        Touch(game, left + new Vector2(Range / 10, 0));
        Assert.Equal(default, Hub.MovementVector); // the dead zone
        float half = Range / 2;
        Touch(game, left + new Vector2(half, 0));
        Assert.Equal(0.5f, Hub.MovementVector.X, 0.001f);
        Profile.ControlsSensitivityCoefficient /= 2; // more sensitive, as the settings allow
        Touch(game, left + new Vector2(half, 0));
        Assert.Equal(1, Hub.MovementVector.X, 0.001f);
        Profile.ControlsSensitivityCoefficient *= 2;
        Touch(game, left + new Vector2(Range * 2, 0));
        Assert.Equal(1, Hub.MovementVector.X, 0.001f);
        Touch(game, left + new Vector2(Range, 0));
        Assert.Equal(default, Hub.MovementVector); // its centre has moved by one range

        Touch(game, left, down: false);
        Touch(game, left + new Vector2(0, Range / 2));
        Touch(game, left + new Vector2(0, Range / 2.1f));
        Assert.True(Hub.MovementVector.X < -0.5f); // within 35 ms the old centre stays
        Touch(game, left, down: false);
        game.Frames(3);
        Touch(game, left);
        Touch(game, left + Vector2.One);
        Assert.Equal(default, Hub.MovementVector);
    }

    [Fact]
    public void The_shoot_stick_keeps_its_last_aim()
    {
        using var game = new HeadlessGame();
        Begin(game);
        Touch(game, right);
        game.Frames(2);
        Assert.False(Hub.ShootTouchController!.TouchActive); // auto-aim has no target
        Touch(game, right + new Vector2(0, Range));
        Touch(game, right + new Vector2(0, 1)); // back in the middle the thumb still aims
        Assert.True(Hub.ShootTouchController.TouchActive);
        Touch(game, right, down: false);
        Assert.True(Hub.ShootTouchController.ReleasedThisFrame);
        game.Run(0.2f);
        Assert.False(Hub.ShootTouchController.ReleasedThisFrame);
        Assert.Equal(Vector2.UnitY, Hub.ShootingVector);
        Assert.Equal(0, Angles.Between(0, Player.TankTurret.Rotation), 0.1f);

        Touch(game, right);
        Touch(game, right + new Vector2(Range, 0));
        Player.ApplyDamageAndCheckDead(100500, DamageTypes.bulletDamage);
        Touch(game, right, down: false);
        Assert.False(Hub.ShootTouchController.ReleasedThisFrame); // a destroyed tank does not shoot
    }

    [Fact]
    public void Mouse_and_keys_move_the_sticks_also_after_a_pause()
    {
        using var game = new HeadlessGame();
        Begin(game);
        Controls.SetKey(Key.Left, down: true);
        Controls.SetKey(Key.W, down: true);
        var tank = Camera.Main!.WorldToScreen(Player.TankBase.Position);
        Controls.SetPointer(tank + new Vector2(0, -300), down: true);
        game.Frames(2);
        Assert.Equal(1, Hub.MovementVector.Length(), 0.001f);
        Assert.Equal(135, Angles.Of(Hub.MovementVector), 0.1f);
        Assert.Equal(-90, Angles.Of(Hub.ShootingVector), 2f);
        Assert.True(Hub.ShootTouchController!.TouchActive);

        Gameplay.TogglePause();
        game.Frames(5);
        Gameplay.TogglePause();
        game.Frames(5);
        Assert.Equal(1, Hub.MovementVector.Length(), 0.001f);
        Assert.True(Hub.ShootTouchController.TouchActive);

        GameLoop.TellFocused(false);
        Gameplay.TogglePause();
        game.Frames(5);
        Assert.Equal(default, Hub.MovementVector);
        Assert.False(Hub.ShootTouchController.TouchActive);
    }

    [Theory, InlineData(40, 670), InlineData(600, 400)] // on the upper buttons, and beside the tank
    public void Mouse_and_keys_reach_fixed_sticks_wherever_they_stand(int x, int y)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.UseStaticControls = true;
        new PadCenters(new(x, y), new(Screen.Width - x, y), Screen.Size).Store();
        Begin(game);
        game.Run(3); // the display comes in
        Controls.SetKey(Key.D, down: true);
        Controls.SetPointer(new(640, 100), down: true);
        for (int pauses = 0; pauses < 2; pauses++)
        {
            game.Frames(2);
            Assert.Equal(1, Hub.MovementVector.X, 0.001f);
            Assert.Equal(-1, Hub.ShootingVector.Unit().Y, 0.1f);
            Assert.True(Hub.ShootTouchController!.TouchActive);
            Gameplay.TogglePause();
            game.Frames(5);
            Gameplay.TogglePause();
        }
    }

    [Fact]
    public void Held_on_the_tank_the_mouse_lets_the_gun_aim_by_itself_until_it_moves()
    {
        using var game = new HeadlessGame();
        Begin(game);
        var target = Templates.enemyTankTemplate.Spawn(Player.TankBase.Position + new Vector3(3, 0, 0)).Need<EnemyTankController>();
        target.InitializeEnemy(EnemyTankController.EnemyTypes.tank, WeaponTypes.machinegun, isBoss: false);
        var tank = Player.TankBase;
        var pointer = Camera.Main!.WorldToScreen(tank.Position + new Vector3(0.65f, 0, 0)); // at the tank's edge
        Controls.SetPointer(pointer, down: true);
        Controls.SetKey(Key.A, down: true); // the view follows the tank only slowly
        game.Run(0.3f);
        Assert.True(Vector2.Distance(pointer, Camera.Main.WorldToScreen(tank.Position)) > 40);
        Assert.True(Hub.ShootTouchController!.IsAutoaiming);
        Controls.SetPointer(pointer + new Vector2(0, 200), down: true);
        game.Frames(2);
        Assert.False(Hub.ShootTouchController.IsAutoaiming);
    }

    [Fact]
    public void Without_a_touch_screen_keys_do_it_all()
    {
        using var game = new HeadlessGame();
        Begin(game);
        Device.HasTouchScreen = false;
        Controls.SetKey(Key.D, down: true);
        Controls.SetKey(Key.W, down: true);
        Controls.SetKey(Key.J, down: true);
        game.Frames(2);
        Assert.Equal(1, Hub.MovementVector.Length(), 0.001f); // no faster on a diagonal
        Assert.True(Hub.ShootTouchController!.TouchHolding);
        Controls.SetKey(Key.J, down: false);
        game.Frames(2);
        Assert.False(Hub.ShootTouchController.TouchHolding);
        Assert.Equal(-Vector2.UnitX, Hub.ShootingVector); // the last aim stays
    }

    [Fact]
    public void A_mouse_press_on_a_button_does_not_shoot()
    {
        using var game = new HeadlessGame();
        Begin(game);
        game.Run(4); // the display comes in
        var display = Gameplay.gameplayUIController;
        Screen.Size = new(1920, 1080); // the player has made the window larger
        game.Frames(2);
        float normal = Camera.Main!.OrthoSize;
        Controls.SetPointer(display.BinocularsButton.Rect.ScreenPosition, down: true);
        game.Run(0.5f);
        Assert.Equal(normal * 1.4f, Camera.Main.OrthoSize, 0.01f);
        Assert.False(Hub.ShootTouchController!.TouchActive);
        Controls.SetPointer(new(1050, 450), down: false);
        game.Run(0.5f);
        Assert.Equal(normal, Camera.Main.OrthoSize, 0.01f);

        Controls.SetPointer(display.WeaponSelectButton.Rect.ScreenPosition, down: true);
        game.Frames(2);
        Controls.SetPointer(display.WeaponSelectButton.Rect.ScreenPosition, down: false);
        game.Frames(2);
        Assert.Equal(WeaponSwitchController.WeaponSwitchControllerState.On, Gameplay.weaponSwitchController.CurrentState); // it stays open for a second tap
        Controls.SetPointer(new(1050, 450), down: true);
        game.Frames(2);
        Assert.False(Hub.ShootTouchController.TouchActive);
    }

    [Theory]
    [InlineData(1280, 640, 20, TouchesController.TouchLocation.Other)] // where the hand holds a wide phone
    [InlineData(1280, 720, 20, TouchesController.TouchLocation.Move)]
    [InlineData(1280, 640, 1180, TouchesController.TouchLocation.Shoot)]
    public void Each_half_of_the_screen_has_its_stick(int width, int height, int x, TouchesController.TouchLocation expected)
    {
        using var game = new HeadlessGame();
        Begin(game);
        Screen.Size = new(width, height);
        Assert.Equal(expected, Hub.GetTouchLocation(new(x, 200)));
    }

    [Fact]
    public void While_auto_aim_has_no_target_the_view_stays_on_the_tank()
    {
        using var game = new HeadlessGame();
        Begin(game);
        var tank = Camera.Main!.WorldToScreen(Player.TankBase.Position);
        Controls.SetPointer(tank + new Vector2(300, 0), down: true);
        game.Run(0.3f);
        Controls.SetPointer(tank, down: false);
        game.Run(2);
        var rest = Camera.Main.Owner.Position2D;
        Controls.SetPointer(Camera.Main.WorldToScreen(Player.TankBase.Position), down: true);
        game.Run(1);
        Assert.Equal(0, Vector2.Distance(rest, Camera.Main.Owner.Position2D), 0.05f);
    }
}
