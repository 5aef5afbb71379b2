namespace Bravura.Tests;

/// <summary>What the switches of the settings do to a level.</summary>
public class SettingsEffectsTests
{
    static void StartWithFlipped(HeadlessGame game, string button, int flips)
    {
        game.Boot();
        SettingsMenuController.Show();
        for (int i = 0; i < flips; i++) Stage.Find<Button>(button)!.Click();
        game.StartLevel("999999999", "900710009", "940010X09", "900010009", "999999999");
        game.Run(2);
    }

    [Theory]
    [InlineData("ShadowsButton"), InlineData("EnemiesVisionButton"), InlineData("FancyExplosionsButton")]
    [InlineData("ScreenShakeButton"), InlineData("ScreenFlashesButton"), InlineData("EnemiesGlowButton")]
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
}
