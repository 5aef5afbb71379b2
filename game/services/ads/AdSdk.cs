namespace Bravura.Game;

public enum AdFormat { Interstitial, Rewarded }

public record AdRequest(AdFormat Format, string UnitId)
{
    public Dictionary<string, string> Extras { get; } = [];
}

public record AdRevenue(string NetworkName, string UnitId, AdFormat Format, double Dollars);

/// <summary>The second code and message are those of the consent platform.</summary>
public record AdError(string Code, string Message, int PlatformCode = 0, string PlatformMessage = "");

/// <summary>
/// Stands where the ad networks would: it has their operations, and answers a moment later as they do. Its ad is a card of our own, it
/// earns nothing, and nothing leaves the machine.
/// </summary>
public class AdSdk
{
    [Flags]
    public enum Operation { None = 0, ConsentUpdate = 1, ConsentForm = 2, Initialize = 4, Load = 8, Show = 16 }

    const float AnswerDelay = 0.1f; // seconds
    const string ConsentAnswered = "adConsentAnswered";

    readonly Dictionary<AdFormat, AdRequest> loaded = [];

    /// <summary>For tests: what goes wrong from now on.</summary>
    public Operation Failing;
    public event Action<AdRequest>? Requested;

    public string Key = "";
    public bool IsAgeRestrictedUser;

    void Answer(Operation operation, Action<AdError?> done) =>
        App.After(AnswerDelay, () => done(Failing.HasFlag(operation) ? new($"{operation}", "It was told to fail") : null), unscaled: true);

    // --- consent ---

    /// <summary>False too while the game server has not told where the player is.</summary>
    public bool IsInGdprRegion => App.HandshakeResponse is { is_eu_ip: true };
    public bool CanRequestAds => !IsInGdprRegion || Preferences.Has(ConsentAnswered);

    public void UpdateConsent(Action<AdError?> done) => Answer(Operation.ConsentUpdate, done);

    public void ShowConsentFormIfRequired(Action<AdError?> done)
    {
        if (CanRequestAds) Answer(Operation.ConsentForm, done);
        else ShowConsentForm(done);
    }

    /// <summary>Also for a player who has answered before.</summary>
    public void ShowConsentForm(Action<AdError?> done)
    {
        if (Failing.HasFlag(Operation.ConsentForm)) Answer(Operation.ConsentForm, done);
        else ConsentSheet.Show(agreed =>
        {
            Preferences.Set(ConsentAnswered, 1);
            Profile.PersonalizedAdsEnabled = agreed;
            App.SaveGame();
            App.AdsProcessor!.UpdatePersonalizedAdsSetting();
            done(null);
        });
    }

    // --- ads ---

    public void Initialize(Action<bool> ready) => Answer(Operation.Initialize, error => ready(error == null));

    public void Load(AdRequest request, Action<AdError?> done)
    {
        loaded.Remove(request.Format);
        Requested?.Invoke(request);
        Answer(Operation.Load, error =>
        {
            if (error == null) loaded[request.Format] = request;
            done(error);
        });
    }

    public bool IsReady(AdFormat format) => loaded.ContainsKey(format);

    /// <summary>Uses up the loaded ad. The callback for a reward comes before the one for the end.</summary>
    public void Show(AdFormat format, Action rewarded, Action<AdRevenue> paid, Action<AdError?> ended)
    {
        if (!loaded.Remove(format, out var ad)) ended(new("NotReady", "No ad is loaded"));
        else if (Failing.HasFlag(Operation.Show)) Answer(Operation.Show, ended);
        else
        {
            paid(new("Pretend", ad.UnitId, format, Dollars: 0));
            AdCard.Show(format, watched =>
            {
                if (watched && format == AdFormat.Rewarded) rewarded();
                ended(null);
            });
        }
    }
}
