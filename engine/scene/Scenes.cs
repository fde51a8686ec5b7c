namespace Tarnwick.Engine;

/// <summary>A loaded scene: the root of the objects that its code has composed.</summary>
public sealed class Scene : SceneObject
{
    internal Scene(Scenes scenes, string name) : base(name)
    {
        Scenes = scenes;
        Enter(this);
    }

    public Scenes Scenes { get; }

    /// <summary>While the scene is being composed, none of its components runs.</summary>
    internal bool IsLoading { get; set; }

    protected override void Changed() => Scenes.Touched.Raise();
}

/// <summary>The scenes of a process. They are defined by name, and loaded alone or together.</summary>
public sealed class Scenes(GameProcess process)
{
    readonly Dictionary<string, Func<IEnumerable<SceneObject>>> composers = [];
    readonly List<Scene> loaded = [];
    readonly List<Component> starting = [];
    readonly List<(string Name, bool Additive, TaskCompletionSource<Scene> Done)> requests = [];
    readonly List<SceneObject> toDestroy = [];
    readonly List<IUpdated?> updated = [];
    Scene? kept;
    int emptyPlaces;

    /// <summary>Something visible may have changed.</summary>
    public Signal Touched { get; } = new();

    /// <summary>A scene was loaded, and all its components have started.</summary>
    public Signal<Scene> Opened { get; } = new();

    public Scene? Active { get; set; }

    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Holds the objects that survive when scenes change.</summary>
    public Scene Kept => kept ??= new Scene(this, "Kept");

    internal bool NeedsFrames => updated.Count > emptyPlaces || starting.Count > 0 || requests.Count > 0 || toDestroy.Count > 0;

    /// <summary>Defines how to compose the scene with this name. Called again for each load.</summary>
    public void Define(string name, Func<IEnumerable<SceneObject>> compose) => composers[name] = compose;

    public bool IsDefined(string name) => composers.ContainsKey(name);

    /// <summary>
    /// Loads a scene at the start of the next frame. Unless it is additive, all other scenes are destroyed first; their awaited work still runs to its end.
    /// </summary>
    public Task<Scene> Load(string name, bool additive = false)
    {
        if (!IsDefined(name)) throw new ArgumentException($"No scene is called \"{name}\".", nameof(name));
        var done = new TaskCompletionSource<Scene>();
        requests.Add((name, additive, done));
        return done.Task;
    }

    public void Unload(Scene scene)
    {
        loaded.Remove(scene);
        scene.DestroyNow();
        if (Active == scene) Active = loaded.LastOrDefault();
    }

    public void Keep(SceneObject thing) => thing.MoveTo(Kept);

    /// <summary>All active components or objects of a type in all scenes, with the kept ones.</summary>
    public IEnumerable<T> All<T>() where T : class
    {
        foreach (var scene in loaded.ToArray())
            foreach (var found in scene.Below<T>()) yield return found;
        if (kept is not null)
            foreach (var found in kept.Below<T>()) yield return found;
    }

    public T? Find<T>() where T : class => All<T>().FirstOrDefault();

    internal List<T> Gather<T>(List<T> found) where T : SceneObject
    {
        found.Clear();
        foreach (var scene in loaded) scene.Gather(found);
        kept?.Gather(found);
        return found;
    }

    /// <summary>Destroys everything, at the end of the process.</summary>
    public void Close()
    {
        foreach (var scene in loaded.ToArray()) Unload(scene);
        kept?.DestroyNow();
    }

    internal void Update()
    {
        while (requests.Count > 0)
        {
            var request = requests[0];
            requests.RemoveAt(0);
            process.Run(() => Open(request.Name, request.Additive, request.Done));
        }
        Start();
        for (var i = 0; i < updated.Count; i++)
            if (updated[i] is { } next)
                try { next.Update(); }
                catch (Exception e) { process.Log.Error(next.ToString()!, e); }
        if (emptyPlaces * 2 > updated.Count)
        {
            updated.RemoveAll(static u => u is null);
            emptyPlaces = 0;
        }
    }

    void Open(string name, bool additive, TaskCompletionSource<Scene> done)
    {
        if (!additive)
            foreach (var old in loaded.ToArray()) Unload(old);
        var scene = new Scene(this, name) { IsLoading = true };
        loaded.Add(scene);
        Active = scene;
        try { foreach (var root in composers[name]()) scene.Add(root); }
        catch (Exception e)
        {
            Unload(scene);
            done.SetException(e);
            return;
        }
        scene.IsLoading = false;
        scene.Settle();
        Start();
        Touched.Raise();
        Opened.Raise(scene);
        done.SetResult(scene);
    }

    void Start()
    {
        while (starting.Count > 0)
        {
            var next = starting[0];
            starting.RemoveAt(0);
            next.IsStarted = true;
            process.Run(next.OnStart);
            if (next.IsRunning && next is IUpdated frames) updated.Add(frames);
        }
    }

    internal void Register(Component component)
    {
        if (!component.IsStarted) starting.Add(component);
        else if (component is IUpdated frames) updated.Add(frames);
    }

    internal void Unregister(Component component)
    {
        if (starting.Remove(component) || component is not IUpdated frames) return;
        var at = updated.IndexOf(frames);
        if (at < 0) return;
        updated[at] = null;
        emptyPlaces++;
    }

    internal void QueueDestroy(SceneObject thing)
    {
        if (!toDestroy.Contains(thing)) toDestroy.Add(thing);
    }

    internal void DestroyQueued()
    {
        while (toDestroy.Count > 0)
        {
            var next = toDestroy[0];
            toDestroy.RemoveAt(0);
            next.DestroyNow();
        }
    }
}
