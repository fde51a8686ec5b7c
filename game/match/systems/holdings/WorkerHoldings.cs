namespace Tarnwick.Match.Systems;

/// <summary>
/// What one entity holds of a kind, in the order in which it came. Scripts run on phones too, but there they give and change nothing:
/// the server tells what has changed.
/// </summary>
public abstract class WorkerHoldings<T>(IEntity entity) : BaseEntityWorker(entity) where T : Holding
{
    protected List<T> Held { get; } = [];

    public int Count => Held.Count;
    public T? Get(int index) => Held.ElementAtOrDefault(index);

    /// <summary>All as they are now. Scripts give and take while others walk through them.</summary>
    public T[] GetAll() => [.. Held];

    /// <summary>The first of that kind.</summary>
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

    /// <summary>Tells the author of a script that it asks for what the entity doesn't hold.</summary>
    protected void NotExist(string id) =>
        GameProcess.Current.Log.Warning("Not Exist!", $"{id} Not Exist On {Entity.Name} of {Entity.ControllerId}");

    protected abstract void Removed(T holding);

    /// <summary>What its scripts run with: the entity, and what they are about.</summary>
    protected ScriptArgs Args(SceneObject? target = null) => new(Entity.TargetObject, target ?? Entity.TargetObject);

    /// <summary>Starts a script of a holding, which goes on when that is gone.</summary>
    protected void Start(InstructionList script, SceneObject? target = null)
    {
        if (script.Count > 0) script.Start(Args(target), Owner);
    }

    protected Component Owner => Entity.TargetObject.Get<EntityObject>()!;
}
