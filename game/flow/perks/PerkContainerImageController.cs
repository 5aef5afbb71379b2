namespace Bravura.Game;

/// <summary>One of the two pictures that run through the window of a rotator.</summary>
public class PerkContainerImageController : Component
{
    static readonly PerksState.PerkType[] allPerks = Enum.GetValues<PerksState.PerkType>();

    Picture iconImage = null!;

    public Rect Place { get; private set; } = null!;
    public PerksState.PerkType perkType { get; private set; }

    /// <summary>0 in the middle of the window.</summary>
    public float Y { get => Place.Position.Y; set => Place.Position = Place.Position with { Y = value }; }

    public void Init(PerksState.PerkType? startingPerk = null)
    {
        Place = Owner.Need<Rect>();
        iconImage = Owner.Need<Picture>("PerkIconImage");
        SetRandomPerk(startingPerk);
    }

    public void SetRandomPerk(PerksState.PerkType? forcedValue = null) => SetPerk(forcedValue ?? Dice.Pick(allPerks));

    public void SetPerk(PerksState.PerkType targetPerk)
    {
        perkType = targetPerk;
        iconImage.Sprite = App.Sprites.GetPerkIcon(targetPerk);
    }
}
