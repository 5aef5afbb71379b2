namespace Bravura.Engine;

/// <summary>The scene that runs, and all objects in it.</summary>
public static class Stage
{
    static readonly List<SceneObject> roots = [];
    static string? next;

    public static string SceneName { get; private set; } = "";
    internal static List<SceneObject> RootList => roots;
    /// <summary>The scene has not run yet: nothing in it is ready to be seen.</summary>
    internal static bool IsFresh { get; set; }

    /// <summary>A new scene has been built: its components are created, but none has started.</summary>
    public static event Action<string>? SceneActivated;

    /// <summary>Changes the scene at the end of this frame. The last one asked for in a frame wins.</summary>
    public static void Load(string scene)
    {
        if (!Blueprints.KnowsScene(scene)) throw new MissingPartException($"There is no scene '{scene}', only: {string.Join(", ", Blueprints.SceneNames)}");
        next = scene;
    }

    /// <summary>Brings a tree to life, under a parent or at the top of the scene, at its own local place.</summary>
    public static SceneObject Spawn(SceneObject tree, SceneObject? parent = null)
    {
        if (parent != null)
        {
            parent.Add(tree);
            return tree;
        }
        roots.Add(tree);
        tree.ComeAlive();
        return tree;
    }

    /// <summary>Brings a tree to life at a place in the world.</summary>
    public static SceneObject Spawn(SceneObject tree, Vector3 position, float rotation = 0, SceneObject? parent = null)
    {
        tree.LocalPosition = parent?.ToLocal(position) ?? position;
        tree.LocalOrientation = Quaternion.Inverse(parent?.Orientation ?? Quaternion.Identity) * Angles.TurnZ(rotation);
        return Spawn(tree, parent);
    }

    /// <summary>The first active object of that name in the scene, wherever it hangs.</summary>
    public static SceneObject? Find(string name) => Find(name, roots);

    static SceneObject? Find(string name, List<SceneObject> among)
    {
        foreach (var it in among)
        {
            if (it.Dead || !it.ActiveInScene) continue;
            if (it.Name == name) return it;
            if (Find(name, it.ChildList) is { } below) return below;
        }
        return null;
    }

    /// <summary>The component of the first active object of that name, or none.</summary>
    public static T? Find<T>(string name) where T : class => Find(name)?.Get<T>();

    /// <summary>The first active component of that kind in the scene.</summary>
    public static T? First<T>() where T : class => First<T>(roots);

    static T? First<T>(List<SceneObject> among) where T : class
    {
        foreach (var it in among)
            if (!it.Dead && it.ActiveInScene && (it.Get<T>() ?? First<T>(it.ChildList)) is { } found) return found;
        return null;
    }

    /// <summary>All components of that kind on active objects, into the caller's list.</summary>
    public static void All<T>(List<T> found) where T : class
    {
        int first = found.Count;
        foreach (var root in roots)
            if (!root.Dead) root.GetAllBelow(found);
        for (int i = found.Count - 1; i >= first; i--)
            if (found[i] is Component { Owner.ActiveInScene: false }) found.RemoveAt(i);
    }

    public static List<T> All<T>() where T : class
    {
        var found = new List<T>();
        All(found);
        return found;
    }

    internal static void JoinRoots(SceneObject it) => roots.Add(it);
    internal static void LeaveRoots(SceneObject it) => roots.Remove(it);

    internal static void ChangeIfAsked()
    {
        if (next is not { } scene) return;
        next = null;
        Clear(static root => !root.KeptAlive);
        SceneName = scene;
        IsFresh = true;
        Clock.SceneBegins();
        Drawing.SceneBegins();
        var objects = Blueprints.BuildScene(scene);
        roots.AddRange(objects);
        foreach (var root in objects) root.Enliven(); // first, so that each Created can already find all objects
        foreach (var root in objects) root.BeginAll();
        try
        {
            SceneActivated?.Invoke(scene);
        }
        catch (Exception e)
        {
            Log.Error($"When scene '{scene}' became active", e);
        }
    }

    static void Clear(Predicate<SceneObject> leaves)
    {
        // Repeated for what they spawn in their last calls, but not endlessly.
        for (int round = 0; round < 5 && roots.FindAll(leaves) is { Count: > 0 } leaving; round++)
        {
            foreach (var root in leaving) root.MarkDead(); // all of them first: none is told that it no longer touches another
            foreach (var root in leaving)
            {
                Life.Bury(root);
                Physics.Leave(root);
            }
            Life.ClearAway();
        }
    }

    internal static void Reset()
    {
        Clear(static _ => true);
        roots.Clear();
        next = null;
        IsFresh = false;
        SceneName = "";
        SceneActivated = null;
    }
}
