namespace Bravura.Game;

/// <summary>Whole numbers from the first up to, but not including, the second.</summary>
public readonly record struct IntRange(int m_Min, int m_Max)
{
    public int Random => Dice.Range(m_Min, m_Max);
}
