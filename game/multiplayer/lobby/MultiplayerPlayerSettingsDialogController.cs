using static Bravura.Game.MultiplayerSettingsDialogController;

namespace Bravura.Game;

/// <summary>The name and the colours by which the others know the player.</summary>
public partial class MultiplayerPlayerSettingsDialogController : Component
{
    TextInput nickname = null!;

    public static void ShowDialog() => Templates.MultiplayerPlayerSettingsDialog.Spawn(Screens.Root);

    protected override void Created()
    {
        nickname = Owner.Need<TextInput>("LevelIdInputField");
        nickname.Text = Profile.MultiplayerNickname;
        Owner.Arm("RandomNicknameButton", () => nickname.Text = SmartGenerator.GenerateName(upperCase: true, allinOne: true), Feel.Still);
        Owner.Arm("TankColorButton", () => TankColorsMenuContoller.ShowMenu(UpdateTankColors), Feel.Still);
        Owner.Arm("OKButton", ProcessBackClick, Feel.Still);
        UpdateTankColors();
        Owner.Appear(FadeTime).Delay(FadeDelay);
    }

    protected override void Destroyed() => App.SaveGame();

    void UpdateTankColors() =>
        Owner.PaintTank(PlayersTankController.ColorOf(Profile.PlayersTankBodyColor), PlayersTankController.ColorOf(Profile.PlayersTankTurretColor));

    /// <summary>An empty field leaves the name as it was.</summary>
    void ProcessBackClick()
    {
        nickname.Text = WordFilter.ToFamilyFriendlyString(nickname.Text, nickname.MaxLength);
        if (!string.IsNullOrWhiteSpace(nickname.Text)) Profile.LevelShareNickname = nickname.Text;
        App.SaveGame();
        Owner.Vanish(FadeTime);
    }
}
