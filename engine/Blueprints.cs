using System.Reflection;

namespace Bravura.Engine;

/// <summary>Marks the function that builds an object, by the path under which the game asks for it.
/// One function may serve several paths with different arguments.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path, params object[] arguments) : Attribute
{
    public string Path => path;
    public object[] Arguments => arguments;
}

/// <summary>Marks the function that builds a scene; it returns the scene's objects.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>The functions that build objects and scenes, found by their marks.</summary>
public static class Blueprints
{
    static readonly Dictionary<string, Func<SceneObject>> templates = [];
    static readonly Dictionary<string, MethodInfo> scenes = [];
    static readonly HashSet<Assembly> read = [];

    /// <summary>Reads the marks of an assembly, once.</summary>
    public static void Read(Assembly assembly)
    {
        if (!read.Add(assembly)) return;
        foreach (var type in assembly.GetTypes())
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                foreach (var mark in method.GetCustomAttributes<TemplateAttribute>())
                {
                    var arguments = Fill(method, mark.Arguments);
                    Add(mark.Path, () => (SceneObject)Call(method, arguments));
                }
                if (method.GetCustomAttribute<SceneAttribute>() is { } scene && !scenes.TryAdd(scene.Name, method))
                    throw new InvalidOperationException($"Two scenes '{scene.Name}'");
            }
    }

    /// <summary>For templates that the game makes from a table: no function carries their mark.</summary>
    public static void Add(string path, Func<SceneObject> build)
    {
        if (!templates.TryAdd(path, build)) throw new InvalidOperationException($"Two templates for '{path}'");
    }

    static object[] Fill(MethodInfo method, object[] arguments)
    {
        var parameters = method.GetParameters();
        return [.. arguments, .. parameters.Skip(arguments.Length).Select(p => p.HasDefaultValue
            ? p.DefaultValue!
            : throw new InvalidOperationException($"{method.Name} lacks an argument for {p.Name}"))];
    }

    public static IEnumerable<string> TemplatePaths => [.. templates.Keys];
    public static IEnumerable<string> SceneNames => scenes.Keys;
    public static bool Knows(string path) => templates.ContainsKey(path);
    public static bool KnowsScene(string name) => scenes.ContainsKey(name);

    /// <summary>A new object of that template, not yet alive; none for an unknown path.</summary>
    public static SceneObject? Build(string path) => templates.TryGetValue(path, out var build) ? build() : null;

    internal static List<SceneObject> BuildScene(string name) => [.. (IEnumerable<SceneObject>)Call(scenes[name], [])];

    static object Call(MethodInfo method, object[] arguments) => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null)!;
}
