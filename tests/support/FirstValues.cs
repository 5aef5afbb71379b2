using System.Reflection;
using System.Runtime.CompilerServices;

namespace Bravura.Tests;

/// <summary>
/// What the game's static fields held before the first test. All tests share one process, in an order that changes: what one of them
/// has left behind, such as a muted sound, would change how the next one goes.
/// </summary>
static class FirstValues
{
    static readonly (FieldInfo Field, object? Value)[] all =
    [
        .. typeof(TankGame).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)))
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(field => !field.IsLiteral && !field.IsInitOnly)
            .Select(field => (field, field.GetValue(null))),
    ];

    public static void PutBack()
    {
        foreach (var (field, value) in all)
            if (!Equals(field.GetValue(null), value)) field.SetValue(null, value);
    }
}
