using System.Diagnostics.CodeAnalysis;

namespace Bravura.Engine;

public static class Alive
{
    /// <summary>There is such an object and it has not been destroyed, not even earlier in this frame.</summary>
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? it) => it is { Dead: false };

    public static bool IsAlive([NotNullWhen(true)] this Component? it) => it is { Dead: false, Owner.Dead: false };
}
