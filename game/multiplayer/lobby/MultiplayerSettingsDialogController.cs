using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

/// <summary>The way into online play: with strangers or with friends.</summary>
public partial class MultiplayerSettingsDialogController : Component
{
    public const float FadeTime = 0.25f, FadeDelay = 0.2f; // seconds

    public static void ShowDialog() => Templates.MultiplayerSettingsDialog.Spawn(Screens.Root);

    protected override void Created()
    {
        Owner.Arm("PrivateGameButton", () => Play(MultiplayerMode.Private), Feel.Still);
        var open = Owner.Need("GlobalGameButton");
        if (NetplayMultiplayerController.MULTIPLAYER_FFA_ENABLED || IsDevMode) open.Arm(() => Play(MultiplayerMode.Global), Feel.Still);
        else open.Bind(() => Screens.Tell("TimporarilyDisabled")).Need<Group>().Alpha = 0.5f;
        Owner.Arm("PlayerSetupButton", MultiplayerPlayerSettingsDialogController.ShowDialog);
        CreditsController.ArmFeedbackButton(Owner.Need("FeedbackButton"));
        Owner.Arm("OKButton", () => Owner.Vanish(FadeTime), Feel.Still, backKey: true);
        Owner.Appear(FadeTime).Delay(FadeDelay);
    }

    protected override void Destroyed() => App.SaveGame();

    static void Play(MultiplayerMode mode)
    {
        (App._MultiplayerMode, App.gameplayMode) = (mode, GameplayMode.SkirmishLevel);
        MenuWays.GoTo(Scenes.SCENECODE_LOADING);
    }
}
