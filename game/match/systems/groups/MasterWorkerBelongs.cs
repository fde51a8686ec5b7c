namespace Tarnwick.Match.Systems;

/// <summary>
/// The circles of a match: its groups and teams. Followers of a circle mirror its variables, and if its "Sync-Local-List" is true also its list of followers.
/// </summary>
public sealed class MasterWorkerBelongs : MasterWorkerHoldings<WorkerBelongs>
{
    public readonly MasterWorkerEvent<EventBelongsCreate> eventBelongsCreate = new();
    public readonly MasterWorkerEvent<EventBelongsAdded> eventBelongsAdded = new();
    public readonly MasterWorkerEvent<EventBelongsRemoved> eventBelongsRemoved = new();

    readonly List<RuntimeBelongs> belongsList = [];

    /// <summary>The template for each circle, by kind and name.</summary>
    public required IReadOnlyDictionary<BelongsCreateInfo, Template> belongsTypeListBase { get; init; }

    protected override WorkerBelongs WorkerFor(IEntity entity) => new(entity, this);

    public RuntimeBelongs? FindBelongs(string id, string name) => belongsList.Find(circle => circle.Id == id && circle.Name == name);
    public bool BelongExist(string id, string name) => FindBelongs(id, name) is not null;
    public RuntimeBelongs[] GetAllBelongs() => [.. belongsList];

    /// <summary>Creates those circles that don't exist yet.</summary>
    public void CreateBelongs(params IEnumerable<BelongsCreateInfo> infos)
    {
        var created = infos.Distinct().Where(info => !BelongExist(info.Id, info.Name) && Create(info)).ToArray();
        if (created.Length > 0) eventBelongsCreate.Announce(new(created));
    }

    bool Create(BelongsCreateInfo info)
    {
        if (!belongsTypeListBase.TryGetValue(info, out var template))
        {
            Process.Log.Error("Belongs", $"There is no {info.Id} called {info.Name}.");
            return false;
        }
        var circle = template.Copy();
        var created = new RuntimeBelongs(circle, info.Id, info.Name, []);
        if (circle.Names() is { } names)
        {
            (names["Id"], names["Name"]) = (info.Id, info.Name);
            names.Changed.Add(key => MasterBroadcast.Broadcast(
                new EventBelongsLocalNamesChanged(created, names, names.Get<List<string>>(NetworkVariables.IgnoreParameters), key)).Detach(this));
            if (IsServer && names.Get<bool>("Sync-Local-List") && circle.List() is { } list)
                list.Changed.Add(now => MasterBroadcast.Broadcast(new EventBelongsLocalListChanged(created, list, now.Change, now.Index)).Detach(this));
            var followers = new Followers(circle);
            circle.Add(new NetworkLocalNameVariables
            {
                Id = info.Id, m_Audience = followers, Message = () => new MessageBelongsNameVariableChanged { Name = info.Name },
            });
            if (names.Get<bool>("Sync-Local-List")) circle.Add(new NetworkLocalListVariables
            {
                m_Id = info.Id, m_Audience = followers, Message = () => new MessageBelongsListVariablesChanged { Name = info.Name },
            });
        }
        belongsList.Add(created);
        return true;
    }

    /// <summary>Removes a player from the circle's lists of followers.</summary>
    public static void RemoveBelongsListener(string controllerId, RuntimeBelongs circle)
    {
        foreach (var followers in Lists(circle)) followers.Fill([.. followers.Where(id => id as string != controllerId)]);
    }

    /// <summary>The circle's followers, and those of the circle that only watches it.</summary>
    internal static IEnumerable<ListVariables> Lists(RuntimeBelongs circle) => new[]
    {
        circle.BelongsData.List(), circle.BelongsData.Names()?.Get<SceneObject?>("Belongs-Mate").List(),
    }.OfType<ListVariables>();

    sealed class Followers(SceneObject circle) : Getter<List<string>>
    {
        protected override List<string> Read(ScriptArgs args) => [.. circle.List()?.OfType<string>() ?? []];
    }
}
