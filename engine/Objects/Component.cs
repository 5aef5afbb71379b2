namespace Bravura.Engine;

/// <summary>
/// What an object of a scene can do. Override the calls you need; only those cost time.
/// An exception ends the one call that threw it, is logged, and leaves everything else running.
/// </summary>
public abstract class Component
{
    bool enabled = true;

    /// <summary>The object that carries this component. Set when it is added, stays set after its end.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>A disabled component gets no calls but <see cref="Created"/>, <see cref="Placed"/> and <see cref="Destroyed"/>.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Life.ActiveChanged(this);
        }
    }

    /// <summary>Does it run now: alive, enabled, and its object active in the scene?</summary>
    public bool Running => Owner is { Dead: false, ActiveInScene: true } && enabled && !Dead;

    internal bool Dead;
    internal bool HasCreated, HasStarted, WasRunning;
    internal Calls Calls;
    internal List<Routine>? Routines;

    /// <summary>Inside the call that spawns the object, parents first, before it returns.</summary>
    protected internal virtual void Created() { }
    /// <summary>Once, before the first frame in which the object is active.</summary>
    protected internal virtual void Started() { }
    /// <summary>Each time it begins to run (created active, activated, enabled).</summary>
    protected internal virtual void Activated() { }
    /// <summary>Each time it ceases to run, also just before its end.</summary>
    protected internal virtual void Deactivated() { }
    /// <summary>Every 0.02 s of game time, before the bodies move.</summary>
    protected internal virtual void PhysicsUpdate() { }
    /// <summary>Every frame.</summary>
    protected internal virtual void Update() { }
    /// <summary>Every frame, after all updates and tweens.</summary>
    protected internal virtual void LateUpdate() { }
    /// <summary>Two solid colliders begin to touch; this object or a child carries one of them.</summary>
    protected internal virtual void ContactStarted(Contact contact) { }
    protected internal virtual void ContactStayed(Contact contact) { }
    protected internal virtual void ContactEnded(Contact contact) { }
    /// <summary>A collider enters a trigger; this object carries one of the two.</summary>
    protected internal virtual void TriggerEntered(Collider other) { }
    protected internal virtual void TriggerStayed(Collider other) { }
    protected internal virtual void TriggerLeft(Collider other) { }
    /// <summary>The window is minimised (true) or shown again (false).</summary>
    protected internal virtual void AppPaused(bool paused) { }
    /// <summary>The window gains (true) or loses (false) the focus.</summary>
    protected internal virtual void AppFocused(bool focused) { }
    /// <summary>At the end of the frame in which the object was destroyed.</summary>
    protected internal virtual void Destroyed() { }
    /// <summary>The game put the object, or one above it, elsewhere, turned or scaled it. Not called while a body moves it.</summary>
    protected internal virtual void Placed() { }

    internal void BeginAnew(SceneObject owner)
    {
        (Owner, Routines) = (owner, null);
        HasCreated = false;
        HasStarted = false;
        WasRunning = false;
    }

    /// <summary>This is a fresh copy: forget what only the original may hold.</summary>
    internal virtual void Copied() { }

    /// <summary>It has just been added to its object, which may not live yet.</summary>
    internal virtual void Attached() { }
    /// <summary>Its object has a new parent. It has kept its place in the world, or else its place relative to the parent.</summary>
    internal virtual void Rehung(bool keptPlace) { }

    /// <summary>This object's own component of that kind, or none.</summary>
    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>Ends this component alone; its object stays.</summary>
    public void Remove() => Life.Remove(this);

    /// <summary>Runs a routine, at once up to its first wait. It ends with its component, or when its object is deactivated.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => Routine.Start(steps, this);

    internal void KeepRoutine(Routine routine)
    {
        Routines ??= [];
        Routines.RemoveAll(static old => !old.Running);
        Routines.Add(routine);
    }

    public void StopAllRoutines()
    {
        if (Routines == null) return;
        foreach (var routine in Routines) routine.Stop();
        Routines.Clear();
    }

    /// <summary>Calls the action later, even if the object is inactive then, but not if this component has ended.</summary>
    public Routine After(float seconds, Action action, bool unscaled = false) =>
        Routine.Start(Routine.Delayed(seconds, action, unscaled), this, evenInactive: true);
}
