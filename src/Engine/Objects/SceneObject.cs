using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A named place in a scene that carries components and further objects. One without a scene is a template: it can be
/// searched, read and copied like any other, and runs no step.
/// </summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> components = [];
    readonly List<SceneObject> children = [];
    bool isSwitchedOn = true;
    int layer;

    /// <summary>
    /// A new object in the active scene, or below a parent; it lives at once. Below a rectangle it is one itself.
    /// </summary>
    public SceneObject(string name, SceneObject? parent = null)
        : this(name, parent is { Transform: RectTransform } ? new RectTransform() : new Transform())
    {
        Link(Scenes.Active, parent);
        Wake();
    }

    /// <summary>A template, or an object that is still being put together.</summary>
    internal SceneObject(string name, Transform transform)
    {
        Name = name;
        Transform = transform;
        Attach(transform);
        Active = true;
    }

    public override string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value)
                return;
            // Whoever keeps what rays told asks by layer: both have changed.
            foreach (var component in components)
                (component as Collider)?.Touch();
            layer = value;
            foreach (var component in components)
                (component as Collider)?.Touch();
        }
    }

    /// <summary>An id that is the same at every start, for objects that come from content; saves name objects by it.</summary>
    public string? StableId { get; set; }

    public Transform Transform { get; private set; }

    /// <summary>The scene that it is in; none for a template.</summary>
    public Scene? Scene { get; private set; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>The objects directly below this one, for walks in every frame: going through them allocates nothing.</summary>
    internal List<SceneObject> ChildList => children;
    public IReadOnlyList<Component> Components => components;
    internal List<Component> ComponentList => components;

    public bool IsTemplate => Scene is null;

    /// <summary>The object's own switch.</summary>
    public bool ActiveSelf => isSwitchedOn;

    /// <summary>Switched on, with all its parents.</summary>
    public bool Active { get; private set; }

    /// <summary>In a scene that has begun: hooks run.</summary>
    internal bool IsLive => Scene is { HasBegun: true };

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    List<SceneObject> Siblings => Parent is { } parent ? parent.children : Scene is { } scene ? scene.RootList : [this];

    public void SetActive(bool active)
    {
        if (isSwitchedOn == active || IsDestroyed)
            return;
        isSwitchedOn = active;
        RefreshActive();
    }

    /// <summary>Moves this below another object, or to the top of its scene, keeping its place in the world or its local values.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        if (parent == Parent || IsDestroyed)
            return;
        for (var above = parent; above is not null; above = above.Parent)
            if (above == this)
                throw new ArgumentException($"{Name} can't go below {parent}, which lies below it.", nameof(parent));

        var (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.Scale);
        var before = Parent;
        Siblings.Remove(this);
        Parent = parent;
        SetScene(parent is not null ? parent.Scene : Scene ?? Scenes.Active);
        Siblings.Add(this);
        if (keepWorld)
        {
            Transform.Position = position;
            Transform.Rotation = rotation;
            Transform.LocalScale = parent is null ? scale : Divide(scale, parent.Transform.Scale);
        }
        Transform.Invalidate();
        RefreshActive();
        Tell(static component => component.OnParentChanged());
        before?.TellChildrenChanged();
        parent?.TellChildrenChanged();

        static Vector3 Divide(Vector3 a, Vector3 b) =>
            new(b.X == 0 ? a.X : a.X / b.X, b.Y == 0 ? a.Y : a.Y / b.Y, b.Z == 0 ? a.Z : a.Z / b.Z);
    }

    /// <summary>Keeps this object when its scene goes.</summary>
    public void Survive()
    {
        SetParent(null);
        if (Scene is not { } scene || scene == Scenes.Kept)
            return;
        scene.RootList.Remove(this);
        Scenes.Kept.RootList.Add(this);
        SetScene(Scenes.Kept);
    }

    // ---- Components ----

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type, nonPublic: true)!);

    Component Add(Component component)
    {
        Attach(component);
        if (IsLive && Active)
        {
            component.Create();
            component.RefreshRunning();
        }
        return component;
    }

    /// <summary>Adds without running any step: data is still to come.</summary>
    internal void Attach(Component component)
    {
        component.Object = this;
        components.Add(component);
        component.OnAttach();
    }

    /// <summary>What shows on a canvas needs a rectangle, and sees to it when it joins its object.</summary>
    public RectTransform BecomeRectangle()
    {
        if (Transform is RectTransform known)
            return known;
        var rectangle = new RectTransform { Object = this };
        rectangle.CopyPlacement(Transform);
        Transform.MarkDestroyed();
        Transform = rectangle;
        components[0] = rectangle;
        rectangle.Invalidate();
        return rectangle;
    }

    internal bool Release(Component component) => component != Transform && components.Remove(component);

    // ---- Look-ups: on the object itself; below it, self first, depth first; above it, self first ----

    // Woven into its caller, it knows which class is wanted: that makes the test a comparison.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T match)
                return match;
        return null;
    }

    public List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        return found;
    }

    public T? Below<T>(bool inactive = false) where T : class
    {
        if (!Active && !inactive)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.Below<T>(inactive) is { } match)
                return match;
        return null;
    }

    public List<T> AllBelow<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    public T? Above<T>(bool inactive = false) where T : class
    {
        for (var above = this; above is not null; above = above.Parent)
            if ((above.Active || inactive) && above.Get<T>() is { } match)
                return match;
        return null;
    }

    public List<T> AllAbove<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        for (var above = this; above is not null; above = above.Parent)
            if (above.Active || inactive)
                found.AddRange(above.GetAll<T>());
        return found;
    }

    internal void Collect<T>(List<T> found, bool inactive) where T : class
    {
        if (!Active && !inactive)
            return;
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in children)
            child.Collect(found, inactive);
    }

    /// <summary>The object at a path such as "Body/Head" below this one; parts that don't exist answer none.</summary>
    public SceneObject? Find(string path)
    {
        var found = this;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            found = found.children.Find(child => child.Name == name);
            if (found is null)
                return null;
        }
        return found;
    }

    // ---- Copies ----

    /// <summary>A copy below a parent, or in the active scene, at the template's local place.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Copying.Copy(this, parent, null, null);

    /// <summary>A copy at a place in the world, which it has before its first creation step.</summary>
    public SceneObject Copy(Vector3 at, Quaternion turn, SceneObject? parent = null) => Copying.Copy(this, parent, at, turn);

    // ---- Messages ----

    /// <summary>Calls a method by name on each component here that has it. Nobody having it is no error.</summary>
    public void Send(string method, object? argument = null) => Send(method, _ => argument);

    internal void Send(string method, Func<Type, object?> argument)
    {
        foreach (var component in components.ToArray())
            if (!component.IsDestroyed)
                Calls.Named(method).Try(component, argument);
    }

    /// <summary>Sends to this object and all active ones below it.</summary>
    public void Broadcast(string method, object? argument = null)
    {
        var (call, receivers) = (Calls.Named(method), new List<Component>());
        CollectReceivers(call, receivers);
        Func<Type, object?> given = _ => argument;
        foreach (var component in receivers)
            if (!component.IsDestroyed)
                call.Try(component, given);
    }

    void CollectReceivers(Calls call, List<Component> found)
    {
        if (!Active)
            return;
        foreach (var component in components)
            if (call.IsTakenBy(component))
                found.Add(component);
        foreach (var child in children)
            child.CollectReceivers(call, found);
    }

    // ---- Life ----

    public override void DestroyNow()
    {
        if (IsDestroyed || isLeaving)
            return;
        Leave();
        Siblings.Remove(this);
        Bury();
        Parent?.TellChildrenChanged();
    }

    bool isLeaving;

    void Leave()
    {
        isLeaving = true;
        foreach (var component in components.ToArray())
            component.Retire();
        foreach (var child in children.ToArray())
            child.Leave();
    }

    void Bury()
    {
        IsDestroyed = true;
        Active = false;
        foreach (var component in components)
            component.MarkDestroyed();
        foreach (var child in children)
            child.Bury();
    }

    /// <summary>Joins a parent or a scene without waking: its place is set next, then <see cref="Wake"/>.</summary>
    internal void Link(Scene? scene, SceneObject? parent)
    {
        Parent = parent;
        SetScene(parent is not null ? parent.Scene : scene);
        (parent is not null ? parent.children : scene?.RootList)?.Add(this);
        if (parent is { Active: false })
            MarkActive(false);
        Transform.Invalidate();
    }

    internal void Wake()
    {
        RefreshActive();
        Parent?.TellChildrenChanged();
    }

    void SetScene(Scene? scene)
    {
        if (Scene == scene)
            return;
        Scene = scene;
        foreach (var child in children)
            child.SetScene(scene);
    }

    /// <summary>Brings this tree in line with its switches: first every creation step in tree order, then every enabling.</summary>
    internal void RefreshActive()
    {
        MarkActive(isSwitchedOn && (Parent is null || Parent.Active));
        if (!IsLive)
            return;
        if (!Active)
        {
            Rest();
            return;
        }
        using var awake = new Borrowed<Component>();
        Collect(awake.Items, inactive: false);
        foreach (var component in awake.Items)
            if (component is { IsDestroyed: false, Object.Active: true })
                component.Create();
        foreach (var component in awake.Items)
            component.RefreshRunning();
    }

    void MarkActive(bool active)
    {
        Active = active;
        foreach (var child in children)
            child.MarkActive(active && child.isSwitchedOn);
    }

    void Rest()
    {
        using var own = new Borrowed<Component>(components);
        foreach (var component in own.Items)
        {
            component.RefreshRunning();
            Routine.StopAll(component);
        }
        using var below = new Borrowed<SceneObject>(children);
        foreach (var child in below.Items)
            child.Rest();
    }

    internal void Tell(Action<Component> hook)
    {
        if (!IsLive)
            return;
        using var own = new Borrowed<Component>(components);
        foreach (var component in own.Items)
            if (component is { IsCreated: true, IsDestroyed: false })
                Guard.Call(component, hook);
    }

    void TellChildrenChanged() => Tell(static component => component.OnChildrenChanged());
}
