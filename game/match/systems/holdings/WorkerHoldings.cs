namespace Tarnwick.Match.Systems;

/// <summary>
/// An entity's holdings of one kind, in the order in which they were given. Scripts run on phones too, but only the server changes holdings.
/// </summary>
public abstract class WorkerHoldings<T>(IEntity entity) : BaseEntityWorker(entity) where T : Holding
{
    protected List<T> Held { get; } = [];

    public int Count => Held.Count;
    public T? Get(int index) => Held.ElementAtOrDefault(index);

    /// <summary>A copy, because scripts add and remove holdings during loops.</summary>
    public T[] GetAll() => [.. Held];

    /// <summary>The first with this id.</summary>
    public T? Find(string id) => Held.Find(holding => holding.Id == id);
    public T? FindByInstanceId(string instanceId) => Held.Find(holding => holding.InstanceId == instanceId);

    public void Remove(string id) => Remove(Find(id), id);
    public void RemoveByInstanceId(string instanceId) => Remove(FindByInstanceId(instanceId), instanceId);

    void Remove(T? holding, string id)
    {
        if (holding is null)
        {
            NotExist(id);
            return;
        }
        Held.Remove(holding);
        Removed(holding);
    }

    /// <summary>Logs for script authors that the entity doesn't have what a script asks for.</summary>
    protected void NotExist(string id) =>
        GameProcess.Current.Log.Warning("Not Exist!", $"{id} Not Exist On {Entity.Name} of {Entity.ControllerId}");

    protected abstract void Removed(T holding);

    /// <summary>Arguments for a holding's script: the entity as self, and what the script is about as target.</summary>
    protected ScriptArgs Args(SceneObject? target = null) => new(Entity.TargetObject, target ?? Entity.TargetObject);

    /// <summary>Starts a holding's script. It goes on even if the holding is removed.</summary>
    protected void Start(InstructionList script, SceneObject? target = null)
    {
        if (script.Count > 0) script.Start(Args(target), Owner);
    }

    protected Component Owner => Entity.TargetObject.Get<EntityObject>()!;
}
