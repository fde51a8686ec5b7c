namespace Tarnwick.Match.Systems;

/// <summary>The stats of one entity. If several have the same id, the first is used.</summary>
public sealed class WorkerStat(IEntity entity, MasterWorkerStat stats) : WorkerHoldings<RuntimeStat>(entity)
{
    readonly HashSet<string> reportedMissing = [];

    /// <summary>Adds a stat, unless the entity has it already and can't have it twice.</summary>
    public void Add(Stat stat, string[] audienceIds)
    {
        if (!stats.IsServer || Find(stat.Name) is not null && !stat.Stackable.Get(Args())) return;
        if (stats.FindStat(stat.Name) is null) GameProcess.Current.Log.Error("Stat", $"The match's scripts don't name {stat.Name}: no phone will know it.");
        var added = AddStat(stat, Holding.NewInstanceId(), audienceIds);
        Set(added, (float)stat.initializeValue.Get(Args()), audienceIds);
    }

    public RuntimeStat AddStat(Stat stat, string instanceId, string[] audienceIds)
    {
        var added = new RuntimeStat(stat, instanceId, audienceIds);
        Held.Add(added);
        stats.eventStatAdded.Announce(new(Entity, added, audienceIds));
        return added;
    }

    // Changes are sent to the players in audienceIds. Changes to missing stats are ignored.

    public void SetValueStat(string id, float value, string[] audienceIds) => Write(id, _ => value, audienceIds);
    public void IncreaseValueStat(string id, float amount, string[] audienceIds) => Write(id, stat => stat.Value + amount, audienceIds);
    public void DecreaseValueStat(string id, float amount, string[] audienceIds) => Write(id, stat => stat.Value - amount, audienceIds);
    public void ResetValueStat(string id, string[] audienceIds) => Write(id, InitialOf, audienceIds);

    /// <summary>The stat's value; 0 without such a stat.</summary>
    public float GetValueStat(string id) => Known(id)?.Value ?? 0;
    public float GetMaxValueStat(string id) => Known(id) is { } stat ? (float)stat.Stat.max.Get(Args()) : 0;
    public float GetInitValue(string id) => Find(id) is { } stat ? InitialOf(stat) : 0;

    /// <summary>Logs a missing stat once, and only on the server: phones don't know all stats, and conditions ask in every frame.</summary>
    RuntimeStat? Known(string id)
    {
        var stat = Find(id);
        if (stat is null && stats.IsServer && reportedMissing.Add(id)) NotExist(id);
        return stat;
    }

    /// <summary>Takes the server's value as it is, because a phone may not be able to calculate the limits.</summary>
    public void Take(string instanceId, float value)
    {
        if (FindByInstanceId(instanceId) is { } stat) Change(stat, value, []);
    }

    float InitialOf(RuntimeStat stat) => (float)stat.Stat.initializeValue.Get(Args());

    void Write(string id, Func<RuntimeStat, float> value, string[] audienceIds)
    {
        if (stats.IsServer && Find(id) is { } stat) Set(stat, value(stat), audienceIds);
    }

    void Set(RuntimeStat stat, float value, string[] audienceIds)
    {
        var (min, max) = ((float)stat.Stat.min.Get(Args()), (float)stat.Stat.max.Get(Args()));
        Change(stat, value < min ? min : Math.Min(value, max), audienceIds);
    }

    void Change(RuntimeStat stat, float value, string[] audienceIds)
    {
        stat.Value = value;
        stats.eventStatChangedValue.Announce(new(Entity, stat, audienceIds));
    }

    protected override void Removed(RuntimeStat stat) => stats.eventStatRemoved.Announce(new(Entity, stat));
}
