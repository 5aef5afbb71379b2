using System.Net;

namespace Bravura.Game;

/// <summary>Shows the player's id, the game's version and the small print. Its buttons write to support and fetch gifts from the game server.</summary>
public class CreditsController : Component
{
    const float FadeDuration = 0.25f;

    /// <summary>Taps on the unseen upper corners, "1" left and "2" right. After exactly these, the second licence's button unlocks the tools
    /// of developers. The settings overwrite it; an empty one never matches.</summary>
    public static string DeveloperUnlockCode = "";

    string dbgsequence = "";
    bool CompensationRequestInProgress;

    public static void Show() => Templates.CreditsMenu.Spawn(Screens.Root);

    protected override void Created()
    {
        string id = Profile.PlayerID;
        Owner.Need<Label>("VersionText").Text = $"PID: {(id.Length > 7 ? $"{id[..3]}-{id[3..7]}-{id[7..]}" : id)}";
        Owner.Need<Label>("AppVerTxt").Text = $"v. {Device.Version}";
        Owner.Bind("dbg1", () => DebugHelper.Log(dbgsequence += "1"));
        Owner.Bind("dbg2", () => DebugHelper.Log(dbgsequence += "2"));
        Owner.Arm("OKButton", () => Owner.Vanish(FadeDuration), Feel.Still);
        Owner.Arm("PrivacyPolicyButton", Addresses.OpenPrivacyPolicy);
        Owner.Arm("Font1LicenseButton", NoticeController.ShowTypeface);
        Owner.Arm("Font2LicenseButton", Font2LicenseButtonClick);
        var gifts = Owner.Arm("CompensationButton", CompensationButtonClick).Need<Rect>();
        if (!ArmFeedbackButton(Owner.Need("FeedbackButton"))) gifts.Position = gifts.Position with { X = 0 };
        Owner.Appear(FadeDuration);
    }

    void Font2LicenseButtonClick()
    {
        if (DeveloperUnlockCode != "" && dbgsequence == DeveloperUnlockCode) Profile.EnableDM = true;
        else NoticeController.ShowLibraries();
    }

    /// <summary>The server hands each gift out once, so they are granted even if the screen has closed meanwhile.</summary>
    void CompensationButtonClick()
    {
        if (CompensationRequestInProgress) return;
        CompensationRequestInProgress = AsyncRestCaller.GetCompensationInfo(GetCompensationsCallback) != null;
        if (!CompensationRequestInProgress) // this server answers only those who are signed in
            App.MessagesController.ShowSimpleMessage(Localized("AuthDialogLoginRequiredSocialService", "{val}", SocialWorker.GetSocialServiceName()));
    }

    void GetCompensationsCallback(WebAnswer answer)
    {
        CompensationRequestInProgress = false;
        int? gifts = answer.Success ? Compensations.Grant(answer.Text) : null;
        if (gifts is null or 0 && Owner.IsAlive()) Screens.Tell(gifts == null ? "APIErrorMessage" : "CreditsNoGifts");
    }

    // --- the support mail ---

    /// <summary>Sets up any screen's mail button. Without an address to write to, the button is hidden and this returns false.</summary>
    public static bool ArmFeedbackButton(SceneObject button) => button.Bind(FeedbackClick).Active = Addresses.SupportMail != "";

    public static void FeedbackClick()
    {
        Sound.PlayButtonClickSound();
        Screens.Ask("FeedbackConfirmation", () =>
        {
            string subject = $"Support id #{Profile.PlayerID} v {Device.Version} {LanguageHelper.Get2LetterISOCodeFromSystemLanguage()}";
            Addresses.Open($"mailto:{Addresses.SupportMail}?subject={MyEscapeURL(subject)}&body={MyEscapeURL("Hello,\r\n")}");
        });
    }

    public static string MyEscapeURL(string text) => WebUtility.UrlEncode(text).Replace("+", "%20");

    [Template("Templates/UI/MainMenu/CreditsMenu")]
    static SceneObject Menu() => new("CreditsMenu")
    {
        new Rect("all"), new Group(), new CreditsController(),
        Looks.Dim(),
        new SceneObject("Panel") { new Rect("C", 0, 0, 700, 370), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 179, 400, 80), size: 32).Saying("BRAVURA TANKS"),
        Looks.Words("AppVerTxt", new("C", 0, 104, 500, 32), 24, color: Looks.Gold),
        Looks.Text("VersionText", new("C", 0, 70, 500, 26), 20, weight: TextWeight.Medium),
        Looks.Button("FeedbackButton", new("C", -136, 10, 254, 66), "orange", "mail", "CreditsFeedback", 22),
        Looks.Button("CompensationButton", new("C", 136, 10, 254, 66), "orange", "gift", "CreditsGifts", 22),
        Looks.Button("PrivacyPolicyButton", new("C", -216, -68, 208, 60), "violet", "shield", "PrivacyPolicy", 17),
        Looks.Button("Font1LicenseButton", new("C", 0, -68, 208, 60), "violet", "licence", "CreditsFont1", 17),
        Looks.Button("Font2LicenseButton", new("C", 216, -68, 208, 60), "violet", "licence", "CreditsFont2", 17),
        Looks.UnseenButton("dbg1", new("C", -310, 140, 70, 70)),
        Looks.UnseenButton("dbg2", new("C", 310, 140, 70, 70)),
        Looks.Ok(new("C", 0, -183)),
    };
}
