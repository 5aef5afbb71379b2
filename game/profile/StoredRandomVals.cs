namespace Bravura.Game;

/// <summary>
/// Random numbers that are the same for ever. Scrambled texts that the game has written or receives depend on them.
/// </summary>
class StoredRandomVals
{
    static readonly int[] Randoms = CodecSettings.Shipped.ScrambleNumbers;

    int currentIndex; // of the last number given. It begins at 0, so entry 0 comes last in each round

    /// <summary>0 up to, but not including, the maximum.</summary>
    public int Next(int maxVal)
    {
        currentIndex = (currentIndex + 1) % Randoms.Length;
        return (int)(Randoms[currentIndex] * (1f / (1u << 31)) * maxVal);
    }
}
