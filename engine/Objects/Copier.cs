using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Bravura.Engine;

/// <summary>Duplicates a tree with the state of its components. References within the tree, also those in collections, lead to the copies;
/// everything else is shared with the original.</summary>
sealed class Copier
{
    static readonly ConcurrentDictionary<Type, FieldInfo[]> known = new();
    static readonly Func<object, object> clone =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    readonly List<Component> components = [];

    public static SceneObject Copy(SceneObject original)
    {
        var copier = new Copier();
        var copy = copier.CopyTree(original);
        foreach (var component in copier.components) copier.Redirect(component);
        foreach (var component in copier.components) component.Owner.Add(component);
        return copy;
    }

    SceneObject CopyTree(SceneObject original)
    {
        var copy = original.CopyAlone();
        copies[original] = copy;
        foreach (var component in original.ComponentList)
        {
            if (component.Dead) continue;
            var twin = (Component)clone(component);
            twin.BeginAnew(copy);
            copies[component] = twin;
            components.Add(twin);
        }
        foreach (var child in original.ChildList)
            if (!child.Dead) copy.Add(CopyTree(child));
        return copy;
    }

    void Redirect(Component component)
    {
        foreach (var field in FieldsOf(component.GetType()))
        {
            var value = field.GetValue(component);
            if (value == null) continue;
            var redirected = IsEvent(field) ? null : Redirected(value); // the copy's events begin without listeners
            if (!ReferenceEquals(value, redirected)) field.SetValue(component, redirected);
        }
        component.Copied();
    }

    object Redirected(object value)
    {
        if (copies.TryGetValue(value, out var copy)) return copy;
        switch (value)
        {
            case Array array:
                var twin = (Array)array.Clone();
                if (array.Rank == 1 && !array.GetType().GetElementType()!.IsValueType)
                    for (int i = 0; i < twin.Length; i++)
                        if (twin.GetValue(i) is { } item) twin.SetValue(Redirected(item), i);
                return twin;
            case Delegate { Target: { } target } call when copies.TryGetValue(target, out var newTarget):
                return Delegate.CreateDelegate(call.GetType(), newTarget, call.Method);
            case IDictionary dictionary:
                var pairs = (IDictionary)Activator.CreateInstance(value.GetType())!;
                foreach (DictionaryEntry pair in dictionary) pairs[Redirected(pair.Key)] = pair.Value == null ? null : Redirected(pair.Value);
                return pairs;
            case IEnumerable items when value.GetType() is { IsGenericType: true, Namespace: "System.Collections.Generic" } type:
                var all = items.Cast<object?>().Select(item => item == null ? null : Redirected(item)).ToArray();
                var typed = Array.CreateInstance(type.GetGenericArguments()[0], all.Length);
                Array.Copy(all, typed, all.Length);
                return Activator.CreateInstance(type, typed)!;
            default:
                return value;
        }
    }

    static bool IsEvent(FieldInfo field) =>
        field.DeclaringType!.GetEvent(field.Name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) != null;

    /// <summary>The fields that may refer to something in the tree. Those of Component itself are not among them: BeginAnew resets them.</summary>
    static FieldInfo[] FieldsOf(Type type) => known.GetOrAdd(type, static type =>
    {
        var fields = new List<FieldInfo>();
        for (var at = type; at != typeof(Component); at = at.BaseType!)
            fields.AddRange(at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => !field.FieldType.IsValueType && field.FieldType != typeof(string)));
        return [.. fields];
    });
}
