using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>Which things can be linked to which others.</summary>
public static class EditorItemTargetAvailabilityChecker
{
    static readonly char[] switchables = [ControlledGatesChar, SPECCHAR_LASERSHOOTER, PressChar, LaserHazard, ControlledBomb];

    public static IReadOnlyDictionary<char, char[]> TargetAvailDict { get; } = new Dictionary<char, char[]>
    {
        [GameplayButtonChar] = switchables,
        [SPECCHAR_LASERSHOOTER] = [DirectionalLaserTargetChar, RoundLaserTargetChar, FullSquareLaserTarget],
        [RoundLaserTargetChar] = switchables,
        [DirectionalLaserTargetChar] = switchables,
        [FullSquareLaserTarget] = switchables,
    };

    public static bool IsTargetAvailableFor(EditorItemMetadata fromMetadata, EditorItemMetadata toMetadata) =>
        TargetAvailDict.TryGetValue(fromMetadata.itemChar, out var targets) && targets.Contains(toMetadata.itemChar);
}
