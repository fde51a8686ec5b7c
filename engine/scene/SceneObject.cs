using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A node of the scene tree. Visible things are subclasses; behaviour is added by a <see cref="Component"/>.</summary>
public class SceneObject(string name = "")
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool active = true;

    public string Name { get; set; } = name;

    public SceneObject? Parent { get; private set; }

    /// <summary>Null until the object is added to a scene.</summary>
    public Scene? Scene { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The template from which the object was copied. A pool needs it to take the object back.</summary>
    public Template? Template { get; internal set; }

    public IReadOnlyList<SceneObject> Children
    {
        get => children;
        init { foreach (var child in value) Add(child); }
    }

    public IReadOnlyList<Component> Components
    {
        get => components;
        init { foreach (var component in value) Add(component); }
    }

    /// <summary>The object's own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Regrouped();
            Settle();
        }
    }

    /// <summary>Whether the object and all its parents are switched on, in a loaded scene.</summary>
    public bool IsActive
    {
        get
        {
            for (var at = this; at is not null; at = at.Parent)
                if (!at.active) return false;
            return Scene is not null;
        }
    }

    // Position. Y points up; z is depth, and has no visible effect.

    public Vector3 Position { get; set { field = value; Changed(); } }
    public Quaternion Rotation { get; set { field = value; Changed(); } } = Quaternion.Identity;
    public Vector3 Scale { get; set { field = value; Changed(); } } = Vector3.One;

    public Matrix4x4 ToWorld
    {
        get
        {
            var own = Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);
            return Parent is null ? own : own * Parent.ToWorld;
        }
    }

    public Vector3 WorldPosition
    {
        get => Parent is null ? Position : Vector3.Transform(Position, Parent.ToWorld);
        set => Position = Parent is not null && Matrix4x4.Invert(Parent.ToWorld, out var back) ? Vector3.Transform(value, back) : value;
    }

    public Quaternion WorldRotation
    {
        get => Parent is null ? Rotation : Quaternion.Normalize(Parent.WorldRotation * Rotation);
        set => Rotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.WorldRotation) * value);
    }

    // The tree.

    public void Add(SceneObject child) => Insert(children.Count, child);

    public void Insert(int index, SceneObject child)
    {
        if (child.IsDestroyed || IsDestroyed) throw new InvalidOperationException($"{child.Name} can't be put under {Name}: one of them is destroyed.");
        for (var at = this; at is not null; at = at.Parent)
            if (at == child) throw new InvalidOperationException($"{child.Name} can't be put under itself.");
        child.Leave();
        child.Parent = this;
        children.Insert(Math.Min(index, children.Count), child);
        child.Enter(Scene);
        Regrouped();
        child.Settle();
    }

    /// <summary>Moves the object to another parent, by default without changing its position in the world.</summary>
    public void MoveTo(SceneObject parent, bool keepPlace = true)
    {
        var (place, turn) = (WorldPosition, WorldRotation);
        parent.Add(this);
        if (keepPlace) (WorldPosition, WorldRotation) = (place, turn);
    }

    public int IndexInParent
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.Regrouped();
        }
    }

    /// <summary>The child at a path of names, such as "Panel/Title".</summary>
    public SceneObject? Child(string path)
    {
        SceneObject? at = this;
        foreach (var step in path.Split('/')) at = at?.children.Find(c => c.Name == step);
        return at;
    }

    public void Add(Component component)
    {
        component.Object = this;
        components.Add(component);
        Settle();
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    /// <summary>The first component of a type, which may be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T? GetInParents<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All components or objects of a type in this object and below, from the top down.</summary>
    public IEnumerable<T> Below<T>(bool alsoInactive = false) where T : class
    {
        if (!active && !alsoInactive) yield break;
        if (this is T self) yield return self;
        foreach (var component in components.ToArray())
            if (component is T found) yield return found;
        foreach (var child in children.ToArray())
            foreach (var found in child.Below<T>(alsoInactive)) yield return found;
    }

    /// <summary>Adds all active objects of a type to the caller's list, for use in every frame.</summary>
    internal void Gather<T>(List<T> found) where T : SceneObject
    {
        if (!active) return;
        if (this is T self) found.Add(self);
        foreach (var child in children) child.Gather(found);
    }

    // Destruction.

    /// <summary>Destroys the object at the end of this frame, or after some seconds.</summary>
    public void Destroy(double after = 0)
    {
        if (IsDestroyed) return;
        if (after > 0) DestroyLater(after).Detach(this);
        else if (Scene is null) DestroyNow();
        else Scene.Scenes.QueueDestroy(this);
    }

    async Task DestroyLater(double after)
    {
        await Wait.Seconds(after);
        Destroy();
    }

    public void DestroyChildren()
    {
        foreach (var child in children.ToArray()) child.Destroy();
    }

    /// <summary>For callers that add new children in the same frame and count them.</summary>
    public void DestroyChildrenNow()
    {
        foreach (var child in children.ToArray()) child.DestroyNow();
    }

    public void DestroyNow()
    {
        if (IsDestroyed) return;
        active = false;
        Settle();
        Leave();
        End();
    }

    void End()
    {
        foreach (var child in children.ToArray()) child.End();
        foreach (var component in components.ToArray()) End(component);
        IsDestroyed = true;
        Scene = null;
    }

    internal void Remove(Component component)
    {
        if (!components.Remove(component)) return;
        if (component.IsRunning) Switch(component, false);
        End(component);
    }

    static void End(Component component)
    {
        if (component.IsDestroyed) return;
        if (component.IsCreated) GameProcess.Current.Run(component.OnDestroyed);
        component.EndLife();
    }

    // Life cycle.

    internal void Enter(Scene? scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (var child in children) child.Enter(scene);
    }

    internal void Leave()
    {
        Parent?.children.Remove(this);
        Parent?.Regrouped();
        Parent = null;
    }

    /// <summary>
    /// Creates and enables or disables the components of this object and below, as their switches say. All are created before the first is enabled.
    /// </summary>
    internal void Settle()
    {
        if (Scene is null || Scene.IsLoading) return;
        var all = new List<Component>();
        Gather(all, IsActive, false);
        foreach (var component in all)
            if (!component.IsCreated && ShouldRun(component)) Create(component);
        foreach (var component in all)
            if (component.IsRunning != ShouldRun(component)) Switch(component, !component.IsRunning);
    }

    static bool ShouldRun(Component component) =>
        component.Enabled && !component.IsDestroyed && component.Object.IsActive;

    void Gather(List<Component> all, bool above, bool below)
    {
        var on = above && (!below || active);
        foreach (var component in components)
            if (component.IsRunning || (on && component.Enabled)) all.Add(component);
        foreach (var child in children) child.Gather(all, on, true);
    }

    static void Create(Component component)
    {
        component.IsCreated = true;
        GameProcess.Current.Run(component.OnCreated);
    }

    static void Switch(Component component, bool on)
    {
        component.IsRunning = on;
        var scenes = GameProcess.Current.Scenes;
        if (on)
        {
            scenes.Register(component);
            GameProcess.Current.Run(component.OnEnabled);
        }
        else
        {
            scenes.Unregister(component);
            GameProcess.Current.Run(component.OnDisabled);
            component.StopRoutines();
        }
    }

    /// <summary>Reports that the object looks different.</summary>
    protected virtual void Changed() => Parent?.Changed();

    /// <summary>Called when the object was switched, or its children were added, removed or reordered.</summary>
    protected virtual void Regrouped() => Changed();

    public override string ToString() => Name.Length > 0 ? Name : GetType().Name;
}
