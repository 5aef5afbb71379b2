using System.Numerics;

namespace Bravura.Tests;

/// <summary>What the switches of the settings do to a level.</summary>
public class SettingsEffectsTests
{
    static void StartWithFlipped(HeadlessGame game, string button, int flips)
    {
        game.Boot();
        SettingsMenuController.Show();
        ControlsTypeSelectionMenuController.Show();
        ControlsSettingsMenuController.Show();
        game.Run(0.5f); // some of their buttons work only once the menus have faded in
        for (int i = 0; i < flips; i++) Stage.Find<Button>(button)!.Click();
        Profile.SimpleControlsChosen = button == "ActualDrawPathButton";
        game.StartLevel("999999999", "900710009", "940010X09", "900010009", "999999999");
        game.Run(2);
    }

    [Theory]
    [InlineData("ShadowsButton"), InlineData("EnemiesVisionButton"), InlineData("FancyExplosionsButton")]
    [InlineData("ScreenShakeButton"), InlineData("ScreenFlashesButton"), InlineData("EnemiesGlowButton")]
    [InlineData("ActualAimingConeButton"), InlineData("ShowGamepadsButton"), InlineData("ActualDrawPathButton")]
    public void A_switch_changes_the_picture_and_flipped_twice_it_does_not(string button)
    {
        var usual = PictureAfter(flips: 0);
        Assert.False(usual.SequenceEqual(PictureAfter(flips: 1)));
        Assert.True(usual.SequenceEqual(PictureAfter(flips: 2)));

        byte[] PictureAfter(int flips)
        {
            using var game = new HeadlessGame(tilted: true);
            Screen.Size = new(480, 270);
            StartWithFlipped(game, button, flips);
            bool taps = Profile.UseSimpleControls;
            var finger = taps ? Camera.Main!.WorldToScreen(Player.TankBase.Position + new Vector3(2, 0, 0)) : new(380, 80);
            Controls.SetTouch(1, finger, down: true);
            game.Frames(1);
            Controls.SetTouch(1, finger + new Vector2(0, 10), down: !taps);
            game.Run(0.2f);
            WaveExploPostProcessing.ShowEffectAt(Player.TankBase.Position.X, Player.TankBase.Position.Y);
            Gameplay.cameraController.ShakeCamera(7);
            Gameplay.gameplayUIController.FlashScreen(force: false);
            game.Frames(3);
            using var picture = Painter.Shot();
            return picture.Bytes;
        }
    }

    [Theory]
    [InlineData(0, true), InlineData(1, false)]
    public void The_engine_can_be_silenced(int flips, bool heard)
    {
        using var game = new HeadlessGame();
        StartWithFlipped(game, "EngineSoundButton", flips);
        Assert.Equal(heard, Sound.Owner.GetAllBelow<AudioSource>().Any(it => it.IsPlaying && it.Clip!.Name == Sounds.engineIdleLoop.SoundPath));
    }

    [Theory]
    [InlineData(null, true, true), InlineData("MuteMusicButton", false, true), InlineData("MuteSoundButton", true, false)]
    public void The_pause_menu_mutes_the_music_or_the_sounds_of_a_level(string? button, bool music, bool sounds)
    {
        using var game = new HeadlessGame();
        StartWithFlipped(game, "EngineSoundButton", flips: 0);
        Gameplay.TogglePause();
        game.Run(0.3f);
        if (button != null) game.Click(button);
        game.Click("ResumeButton");
        game.Run(0.5f);
        Sound.PlayAt(Player.TankBase.Position, Sounds.thunder);
        Sound.PlayLaserStartSound();
        string[] heard = [.. Sound.Owner.GetAllBelow<AudioSource>().Where(it => it.IsPlaying).Select(it => it.Clip!.Name)];
        Assert.Equal(music, heard.Any(it => it.StartsWith("Music/ingame")));
        int played = heard.Count(it => it.StartsWith("Sounds/"));
        Assert.True(sounds ? played >= 3 : played == 0, $"{played} sounds"); // the engine runs too
    }
}
