using System.Collections;

namespace Bravura.Engine;

/// <summary>
/// A thing in a scene: a name, a place, components and children. Build a tree with braces, bring it to life with
/// <see cref="Stage.Spawn(SceneObject, SceneObject?)"/>; what is added to a living object lives at once.
/// </summary>
public sealed class SceneObject : IEnumerable
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    SceneObject? parent;
    bool active = true, activeInScene;

    Vector3 position;
    Quaternion orientation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    Matrix4x4 world = Matrix4x4.Identity;
    Quaternion worldOrientation = Quaternion.Identity;
    bool worldKnown;

    public string Name;
    public string Tag = "";
    int layer;

    internal bool Dead;
    internal bool Living;
    internal bool KeptAlive;
    internal bool Anchored; // one of its components overrides Placed

    /// <summary>Place, turn (degrees) and scale are relative to its parent.</summary>
    public SceneObject(string name = "", string? layer = null, bool active = true, float x = 0, float y = 0, float z = 0, float rotation = 0, float scale = 1)
    {
        Name = name;
        this.active = active;
        position = new(x, y, z);
        if (rotation != 0) orientation = Angles.TurnZ(rotation);
        this.scale = new(scale, scale, 1);
        if (layer != null) this.layer = Layers.Need(layer);
    }

    // --- parts ---

    /// <summary>The physics layer of its colliders, see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value) return;
            layer = value;
            foreach (var component in components)
                if (component is Collider collider) collider.LayerChanged();
        }
    }

    public IReadOnlyList<SceneObject> Children => children;

    IEnumerator IEnumerable.GetEnumerator() => components.GetEnumerator();

    public void Add(Component component)
    {
        component.Owner = this;
        components.Add(component);
        Life.Prepare(component);
        component.Attached();
        if (Living) Life.Begin(component);
    }

    /// <summary>Adds a child at its place relative to this object.</summary>
    public void Add(SceneObject child) => child.SetParent(this, keepPlace: false);

    public T Add<T>(T component) where T : Component
    {
        Add((Component)component);
        return component;
    }

    /// <summary>Its own component of that kind, or none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.Dead) return found;
        return null;
    }

    /// <summary>Like <see cref="Get{T}"/>, but throws if there is none, and lists what there is.</summary>
    public T Need<T>() where T : class =>
        Get<T>() ?? throw new MissingPartException($"{Path} has no {typeof(T).Name}, only: {string.Join(", ", components.Select(c => c.GetType().Name))}");

    /// <summary>The first of that kind on this object or one above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at != null; at = at.parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first of that kind on this object or below it, active or not.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } found) return found;
        foreach (var child in children)
            if (!child.Dead && child.GetBelow<T>() is { } below) return below;
        return null;
    }

    /// <summary>All of that kind on this object and below it, active or not, into the caller's list.</summary>
    public void GetAllBelow<T>(List<T> found) where T : class
    {
        foreach (var component in components)
            if (component is T it && !component.Dead) found.Add(it);
        foreach (var child in children)
            if (!child.Dead) child.GetAllBelow(found);
    }

    public List<T> GetAllBelow<T>() where T : class
    {
        var found = new List<T>();
        GetAllBelow(found);
        return found;
    }

    /// <summary>A direct child by name, or one further down by path ("Panel/Title"), active or not.</summary>
    public SceneObject? Child(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at.children.Find(child => !child.Dead && child.Name == name);
            if (at == null) return null;
        }
        return at;
    }

    /// <summary>The first object of that name anywhere below, nearest levels first, active or not.</summary>
    public SceneObject? Find(string name)
    {
        if (name.Contains('/')) return Child(name);
        var level = new List<SceneObject>(children);
        for (int i = 0; i < level.Count; i++)
        {
            if (level[i].Dead) continue;
            if (level[i].Name == name) return level[i];
            level.AddRange(level[i].children);
        }
        return null;
    }

    /// <summary>Like <see cref="Find"/>, but throws if there is none, and lists the names that exist.</summary>
    public SceneObject Need(string name) => Find(name) ?? throw new MissingPartException($"{Path} has no '{name}', only: {string.Join(", ", NamesBelow())}");

    /// <summary>The component of the object of that name below.</summary>
    public T Need<T>(string name) where T : class => Need(name).Need<T>();

    IEnumerable<string> NamesBelow() => children.SelectMany(child => child.NamesBelow().Prepend(child.Name));

    /// <summary>Its name behind those of its parents.</summary>
    public string Path => parent == null ? Name : parent.Path + "/" + Name;

    // --- life ---

    /// <summary>Its own switch. It is active in the scene when those above it are on too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            RefreshActive();
        }
    }

    public bool ActiveInScene => activeInScene;

    void RefreshActive()
    {
        bool now = active && Living && (parent == null || parent.activeInScene);
        if (now == activeInScene) return;
        activeInScene = now;
        for (int i = 0; i < components.Count; i++) Life.ActiveChanged(components[i]);
        for (int i = 0; i < children.Count; i++) children[i].RefreshActive();
    }

    internal void ComeAlive()
    {
        Enliven();
        BeginAll();
    }

    internal void Enliven()
    {
        Living = true;
        activeInScene = active && (parent == null || parent.activeInScene);
        foreach (var child in children) child.Enliven();
    }

    internal void BeginAll()
    {
        for (int i = 0; i < components.Count; i++) Life.Begin(components[i]);
        for (int i = 0; i < children.Count; i++) children[i].BeginAll();
    }

    /// <summary>Gone at once for look-ups and <see cref="Alive.IsAlive(SceneObject?)"/>; removed at the end of the frame.</summary>
    public void Destroy()
    {
        if (Dead) return;
        MarkDead();
        Life.Bury(this);
        Physics.Leave(this);
    }

    internal void MarkDead()
    {
        Dead = true;
        foreach (var child in children) child.MarkDead();
    }

    /// <summary>Survives scene changes.</summary>
    public void KeepAlive() => KeptAlive = true;

    /// <summary>A new object like this one, not yet alive, with copies of its children and of its components with their state. References among
    /// them lead to the copies. Routines do not run on in it, and nobody listens to its events yet.</summary>
    public SceneObject Copy() => Copier.Copy(this);

    internal SceneObject CopyAlone() => new(Name, active: active)
    {
        Tag = Tag, layer = layer, position = position, orientation = orientation, scale = scale,
    };

    // --- family ---

    public SceneObject? Parent { get => parent; set => SetParent(value); }

    /// <summary>Moves it under another object, to the end of its children; it stays where it is in the world if asked.</summary>
    public void SetParent(SceneObject? to, bool keepPlace = true)
    {
        if (to == parent && to != null) return;
        var (at, turned, size) = (Position, Orientation, WorldScale);
        if (Living) Stage.LeaveRoots(this);
        parent?.children.Remove(this);
        parent = to;
        parent?.children.Add(this);
        if (Living && parent == null) Stage.JoinRoots(this);
        if (keepPlace)
        {
            var above = parent?.WorldScale ?? Vector3.One;
            scale = new(above.X == 0 ? 0 : size.X / above.X, above.Y == 0 ? 0 : size.Y / above.Y, above.Z == 0 ? 0 : size.Z / above.Z);
            (position, orientation) = FromWorld(at, turned);
        }
        ForgetWorld();
        for (int i = 0; i < components.Count; i++) components[i].Rehung(keepPlace);
        PlaceChanged();
        if (!Living && parent is { Living: true }) ComeAlive();
        else RefreshActive();
    }

    /// <summary>Its place among its parent's children: later ones are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => (parent?.children ?? Stage.RootList).IndexOf(this);
        set
        {
            var siblings = parent?.children ?? Stage.RootList;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    // --- place: x right, y up, smaller z nearer to the viewer; angles in degrees, counter-clockwise ---

    public Vector3 LocalPosition { get => position; set { if (position == value) return; position = value; PlaceChanged(); } }
    public Quaternion LocalOrientation { get => orientation; set { if (orientation == value) return; orientation = value; PlaceChanged(); } }
    public Vector3 LocalScale { get => scale; set { if (scale == value) return; scale = value; PlaceChanged(); } }

    /// <summary>Turn about z relative to the parent.</summary>
    public float LocalRotation { get => Angles.AboutZ(orientation); set => LocalOrientation = Angles.TurnZ(value); }

    public Vector3 Position
    {
        get => parent == null ? position : World.Translation;
        set => LocalPosition = parent == null ? value : parent.ToLocal(value);
    }

    /// <summary>Position without depth; setting it keeps the depth.</summary>
    public Vector2 Position2D
    {
        get { var at = Position; return new(at.X, at.Y); }
        set => Position = new(value, Position.Z);
    }

    public Quaternion Orientation
    {
        get { if (parent == null) return orientation; _ = World; return worldOrientation; }
        set => LocalOrientation = parent == null ? value : Quaternion.Inverse(parent.Orientation) * value;
    }

    /// <summary>Turn about z in the world.</summary>
    public float Rotation { get => Angles.AboutZ(Orientation); set => Orientation = Angles.TurnZ(value); }

    /// <summary>Product of the scales down to here.</summary>
    public Vector3 WorldScale => parent == null ? scale : parent.WorldScale * scale;

    /// <summary>The scale along x; setting it sets the one along y too.</summary>
    public float Scale { get => scale.X; set => LocalScale = new(value, value, scale.Z); }

    public Vector2 Up { get { var v = Vector3.Transform(Vector3.UnitY, Orientation); return new(v.X, v.Y); } }
    public Vector2 Right { get { var v = Vector3.Transform(Vector3.UnitX, Orientation); return new(v.X, v.Y); } }

    /// <summary>From this object's space to the world's.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (worldKnown) return world;
            world = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(orientation) * Matrix4x4.CreateTranslation(position);
            worldOrientation = orientation;
            if (parent != null)
            {
                world *= parent.World;
                worldOrientation = parent.Orientation * orientation;
            }
            worldKnown = true;
            return world;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);
    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(World, out var back) ? Vector3.Transform(point, back) : default;

    (Vector3, Quaternion) FromWorld(Vector3 at, Quaternion turned) =>
        parent == null ? (at, turned) : (parent.ToLocal(at), Quaternion.Inverse(parent.Orientation) * turned);

    /// <summary>Goes where its body is, without a call of <see cref="Component.Placed"/>.</summary>
    internal void Follow(Vector2 at, float rotation)
    {
        (position, orientation) = FromWorld(new(at, Position.Z), Angles.TurnZ(rotation));
        ForgetWorld();
    }

    void PlaceChanged()
    {
        ForgetWorld(); // in the whole tree first: the Placed calls may ask any object for its place
        if (Living) TellPlaced();
    }

    void ForgetWorld()
    {
        if (!worldKnown) return; // then the children have forgotten theirs too
        worldKnown = false;
        for (int i = 0; i < children.Count; i++) children[i].ForgetWorld();
    }

    void TellPlaced()
    {
        if (Anchored)
            for (int i = 0; i < components.Count; i++) Life.TellPlaced(components[i]);
        for (int i = 0; i < children.Count; i++) children[i].TellPlaced();
    }

    internal List<SceneObject> ChildList => children;
    internal List<Component> ComponentList => components;

    public override string ToString() => Path;
}

/// <summary>Something that a screen or template must have is not there.</summary>
public class MissingPartException(string message) : Exception(message);
