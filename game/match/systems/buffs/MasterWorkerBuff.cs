namespace Tarnwick.Match.Systems;

/// <summary>Knows all buffs, and who has which.</summary>
public sealed class MasterWorkerBuff : MasterWorkerHoldings<WorkerBuff>, IUpdated
{
    public readonly MasterWorkerEvent<EventBuffAdded> eventBuffAdded = new();
    public readonly MasterWorkerEvent<EventBuffRemoved> eventBuffRemoved = new();

    public required IReadOnlyList<Template<Buff>> buffList { get; init; }

    public Template<Buff>? FindBuff(string id) => buffList.FirstOrDefault(buff => buff.Name == id);

    protected override WorkerBuff WorkerFor(IEntity entity) => new(entity, this);

    void IUpdated.Update()
    {
        foreach (var worker in GetAllWorkers<WorkerBuff>()) worker.Tick();
    }
}
