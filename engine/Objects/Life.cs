namespace Bravura.Engine;

/// <summary>Makes the calls of all living components, each guarded.</summary>
static class Life
{
    static readonly List<Component> waiting = [];   // created, not yet started
    static readonly List<Component> starting = [];
    static readonly List<Component> physics = [], updates = [], lateUpdates = [], appCalls = [];
    static readonly List<SceneObject> buried = [];
    static readonly List<Component> removed = [];
    static bool someDied;

    public static void Prepare(Component component)
    {
        component.Calls = CallTable.Of(component.GetType());
        if ((component.Calls & Calls.Placed) != 0) component.Owner.Anchored = true;
    }

    /// <summary>The component's object has come alive: create it, and let it start with the next frame.</summary>
    public static void Begin(Component component)
    {
        if (component.HasCreated || component.Dead) return;
        component.HasCreated = true;
        if ((component.Calls & Calls.Created) != 0) Guard(component, Calls.Created);
        if ((component.Calls & (Calls.AppPaused | Calls.AppFocused)) != 0) appCalls.Add(component);
        ActiveChanged(component);
    }

    public static void ActiveChanged(Component component)
    {
        if (!component.HasCreated) return;
        bool now = component.Running;
        if (now == component.WasRunning) return;
        component.WasRunning = now;
        if (now && !component.HasStarted) waiting.Add(component);
        var call = now ? Calls.Activated : Calls.Deactivated;
        if ((component.Calls & call) != 0) Guard(component, call);
    }

    public static void StartWaiting()
    {
        if (waiting.Count == 0) return;
        starting.AddRange(waiting);
        waiting.Clear();
        foreach (var component in starting)
        {
            if (component.HasStarted || !component.Running) continue;
            component.HasStarted = true;
            if ((component.Calls & Calls.Started) != 0) Guard(component, Calls.Started);
            if ((component.Calls & Calls.PhysicsUpdate) != 0) physics.Add(component);
            if ((component.Calls & Calls.Update) != 0) updates.Add(component);
            if ((component.Calls & Calls.LateUpdate) != 0) lateUpdates.Add(component);
        }
        starting.Clear();
    }

    public static void PhysicsUpdates() => Run(physics, Calls.PhysicsUpdate);
    public static void Updates() => Run(updates, Calls.Update);
    public static void LateUpdates() => Run(lateUpdates, Calls.LateUpdate);

    static void Run(List<Component> list, Calls call)
    {
        for (int i = 0; i < list.Count; i++)
            if (list[i].Running) Guard(list[i], call);
    }

    static void Guard(Component component, Calls call)
    {
        try
        {
            switch (call)
            {
                case Calls.Created: component.Created(); break;
                case Calls.Started: component.Started(); break;
                case Calls.Activated: component.Activated(); break;
                case Calls.Deactivated: component.Deactivated(); break;
                case Calls.PhysicsUpdate: component.PhysicsUpdate(); break;
                case Calls.Update: component.Update(); break;
                case Calls.LateUpdate: component.LateUpdate(); break;
                case Calls.Destroyed: component.Destroyed(); break;
                case Calls.Placed: component.Placed(); break;
            }
        }
        catch (Exception e)
        {
            Report(component, call, e);
        }
    }

    static void Report(Component component, Calls call, Exception e) => Log.Error($"{component.GetType().Name}.{call} on {component.Owner.Path}", e);

    /// <summary>Tells all components of an object that one of its colliders, or one below it, touches something.</summary>
    public static void Touch(SceneObject receiver, Calls call, Contact? contact, Collider other)
    {
        var components = receiver.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if ((component.Calls & call) == 0 || component.Dead || receiver.Dead || !component.Enabled) continue;
            try
            {
                switch (call)
                {
                    case Calls.ContactStarted: component.ContactStarted(contact!); break;
                    case Calls.ContactStayed: component.ContactStayed(contact!); break;
                    case Calls.ContactEnded: component.ContactEnded(contact!); break;
                    case Calls.TriggerEntered: component.TriggerEntered(other); break;
                    case Calls.TriggerStayed: component.TriggerStayed(other); break;
                    case Calls.TriggerLeft: component.TriggerLeft(other); break;
                }
            }
            catch (Exception e)
            {
                Report(component, call, e);
            }
        }
    }

    public static void TellPlaced(Component component)
    {
        if ((component.Calls & Calls.Placed) != 0 && !component.Dead) Guard(component, Calls.Placed);
    }

    public static void TellApp(Calls call, bool value)
    {
        foreach (var component in appCalls.ToArray())
        {
            if (!component.Running || (component.Calls & call) == 0) continue;
            try
            {
                if (call == Calls.AppPaused) component.AppPaused(value);
                else component.AppFocused(value);
            }
            catch (Exception e)
            {
                Report(component, call, e);
            }
        }
    }

    public static void Bury(SceneObject it) => buried.Add(it);

    public static void Remove(Component component)
    {
        if (component.Dead) return;
        component.Dead = true;
        removed.Add(component);
        ActiveChanged(component);
    }

    /// <summary>Removes what was destroyed, with all that this destroys in turn.</summary>
    public static void ClearAway()
    {
        for (int i = 0; i < removed.Count; i++)
        {
            End(removed[i]);
            removed[i].Owner.ComponentList.Remove(removed[i]);
        }
        removed.Clear();
        for (int i = 0; i < buried.Count; i++)
        {
            EndTree(buried[i]);
            if (buried[i].Parent is { } parent) parent.ChildList.Remove(buried[i]);
            else Stage.LeaveRoots(buried[i]);
        }
        buried.Clear();
        if (!someDied) return;
        someDied = false;
        foreach (var list in (ReadOnlySpan<List<Component>>)[waiting, physics, updates, lateUpdates, appCalls])
            list.RemoveAll(static component => component.Dead);
    }

    static void EndTree(SceneObject it)
    {
        foreach (var component in it.ComponentList.ToArray()) End(component);
        foreach (var child in it.ChildList.ToArray()) EndTree(child);
        it.Living = false;
    }

    static void End(Component component)
    {
        component.Dead = true;
        someDied = true;
        if (!component.HasCreated) return;
        ActiveChanged(component);
        component.HasCreated = false; // it ends once, even if both it and its object are removed
        component.StopAllRoutines();
        if ((component.Calls & Calls.Destroyed) != 0) Guard(component, Calls.Destroyed);
    }

    public static void Reset()
    {
        foreach (var list in (ReadOnlySpan<List<Component>>)[waiting, starting, physics, updates, lateUpdates, appCalls, removed]) list.Clear();
        buried.Clear();
    }
}
