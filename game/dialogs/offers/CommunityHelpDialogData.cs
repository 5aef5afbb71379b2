namespace Bravura.Game;

/// <summary>A message of the makers, as it stands in the remote settings.</summary>
public class CommunityHelpDialogData
{
    public List<CommunityHelpDialogLocalizationData> Localizations = [];
    /// <summary>Each is offered once to each player.</summary>
    public int Id;
    /// <summary>The page that "yes" opens. Without one there is a single button.</summary>
    public string OffenderUrl = "";
    public bool ShowTankman, TankmanSmile;
    public int ChancePercent;
    public int CoinsReward;
    /// <summary>Only who has opened the page gets the coins.</summary>
    public bool CoinsRewardRequiresPositiveAction;

    /// <summary>By the language of the device, which need not be one that the game speaks.</summary>
    public CommunityHelpDialogLocalizationData? FindTexts() => Localizations.Find(texts => texts.Language == (int)Device.Language);
}

public class CommunityHelpDialogLocalizationData
{
    public int Language;
    public string HeaderText = "", BodyText = "", BottomText = "";
}
