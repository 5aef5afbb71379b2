namespace Bravura.Game;

/// <summary>Remembers which level a button starts.</summary>
public class LevelNumComponent : Component
{
    public int LevelNumber;
    /// <summary>The button gets a random one of <see cref="BGImages"/>.</summary>
    public bool RandomBG { get; init; }
    public Sprite[] BGImages { get; init; } = [];

    protected override void Started()
    {
        if (RandomBG) Owner.Need<Picture>().Sprite = Dice.Pick(BGImages);
    }
}
