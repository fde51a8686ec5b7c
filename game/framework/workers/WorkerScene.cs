namespace Tarnwick.Framework;

/// <summary>Creates scene objects for master workers, and a hub that runs them in this order.</summary>
public static class WorkerScene
{
    public static IEnumerable<SceneObject> Of(IReadOnlyList<MasterWorkerAsync> workers) =>
        Of(workers, new AsyncMasterWorkerHandler { masterWorkers = workers });

    /// <summary>For a scene that runs on a match server or a phone, as the blackboard says.</summary>
    public static IEnumerable<SceneObject> Networked(IReadOnlyList<MasterWorkerAsync> workers) =>
        Of(workers, new AsyncMasterWorkerHandlerNetwork { masterWorkers = workers });

    /// <summary>For workers that outlive the scene that creates them.</summary>
    public static SceneObject Lasting(IReadOnlyList<MasterWorkerAsync> workers)
    {
        var hub = new AsyncMasterWorkerHandler { masterWorkers = workers };
        return new("Lasting")
        {
            Children = [.. Placed(workers)], Components = [hub, new MasterWorkerHandlerStarterAutoDontDestroyOnLoad { handler = hub }],
        };
    }

    static IEnumerable<SceneObject> Of(IReadOnlyList<MasterWorkerAsync> workers, AsyncMasterWorkerHandler hub) =>
        Placed(workers).Append(new("Hub") { Components = [hub, new MasterWorkerHandlerStarterAuto { handler = hub }] });

    static IEnumerable<SceneObject> Placed(IReadOnlyList<MasterWorkerAsync> workers)
    {
        foreach (var worker in workers)
        {
            if (worker is { InActive: true, Object: { } place }) place.Active = false;
            // Workers that already belong to an object, such as a hud on its panel, stay there.
            Component[] free = [.. worker.Links.Prepend(worker).Where(static component => component.Object is null)];
            if (free.Length == 0) continue;
            var tag = new TagGameObject { Tag = SystemTagAttribute.Of(worker.GetType()) };
            yield return new(worker.GetType().Name) { Active = !worker.InActive, Components = [tag, .. free] };
        }
    }
}
