using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Bravura.Tests;

/// <summary>
/// A further whole game in this process, with statics and a data folder of its own: engine, game and tests are loaded once more.
/// A lambda given to it runs over there. What it captures or returns must be of a type that all games share: numbers, texts, enums,
/// vectors, arrays and lists of these, delegates, the protocol's types. Any other captured thing is null over there.
/// </summary>
public sealed class OtherGame : IDisposable
{
    const BindingFlags AllFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Stack<Context> rested = []; // of ended games, to be used again: a new one would have to compile everything anew

    readonly Context context = rested.TryPop(out var used) ? used : new();
    readonly object game;

    public OtherGame(int seed, bool tilted = false) => game = Activator.CreateInstance(context.Twin(typeof(HeadlessGame)), seed, tilted)!;

    public void Do(Action<HeadlessGame> action) => Over(action);
    public T Ask<T>(Func<HeadlessGame, T> question) => (T)Over(question)!;

    /// <summary>Fails if that game has logged an error.</summary>
    public void Dispose()
    {
        rested.Push(context);
        ((IDisposable)game).Dispose();
    }

    object? Over(Delegate lambda)
    {
        var twin = context.Twin(lambda.Method.DeclaringType!).Module.ResolveMethod(lambda.Method.MetadataToken)!;
        if (twin.DeclaringType!.IsGenericType || twin.IsGenericMethod) throw new NotSupportedException("A lambda of a generic method cannot cross");
        return twin.Invoke(lambda.Target == null ? null : Captured(lambda.Target), BindingFlags.DoNotWrapExceptions, null, [game], null);
    }

    /// <summary>A copy of a lambda's variables. To get something back, return it or add it to a list.</summary>
    object Captured(object variables)
    {
        var copy = RuntimeHelpers.GetUninitializedObject(context.Twin(variables.GetType()));
        foreach (var field in variables.GetType().GetFields(AllFields))
        {
            var there = copy.GetType().GetField(field.Name, AllFields)!;
            if (field.GetValue(variables) is not { } value) continue;
            if (there.FieldType.IsInstanceOfType(value)) there.SetValue(copy, value);
            else if (there.FieldType.IsEnum) there.SetValue(copy, Enum.ToObject(there.FieldType, value));
            else if (field.FieldType.IsDefined(typeof(CompilerGeneratedAttribute))) there.SetValue(copy, Captured(value)); // the variables of an outer block
        }
        return copy;
    }

    sealed class Context() : AssemblyLoadContext("Other game")
    {
        static readonly string[] own = ["Bravura.Engine", "Bravura.Game", "Bravura.Tests"];

        public Type Twin(Type type) => LoadFromAssemblyName(type.Assembly.GetName()).ManifestModule.ResolveType(type.MetadataToken);

        protected override Assembly? Load(AssemblyName name) =>
            own.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll")) : null;
    }
}
