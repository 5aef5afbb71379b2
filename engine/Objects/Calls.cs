using System.Collections.Concurrent;
using System.Reflection;

namespace Bravura.Engine;

/// <summary>Which calls a kind of component overrides. Only these are made.</summary>
[Flags]
enum Calls
{
    None = 0,
    Created = 1 << 0,
    Started = 1 << 1,
    Activated = 1 << 2,
    Deactivated = 1 << 3,
    PhysicsUpdate = 1 << 4,
    Update = 1 << 5,
    LateUpdate = 1 << 6,
    ContactStarted = 1 << 7,
    ContactStayed = 1 << 8,
    ContactEnded = 1 << 9,
    TriggerEntered = 1 << 10,
    TriggerStayed = 1 << 11,
    TriggerLeft = 1 << 12,
    AppPaused = 1 << 13,
    AppFocused = 1 << 14,
    Destroyed = 1 << 15,
    Placed = 1 << 16,
}

static class CallTable
{
    static readonly ConcurrentDictionary<Type, Calls> known = new();

    public static Calls Of(Type type) => known.GetOrAdd(type, static type =>
    {
        var calls = Calls.None;
        foreach (var call in Enum.GetValues<Calls>())
        {
            if (call == Calls.None) continue;
            var method = type.GetMethod(call.ToString(), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
            if (method!.DeclaringType != typeof(Component)) calls |= call;
        }
        return calls;
    });
}
