/*
 * Looks up stats in the match's list by exact name and passes on, through its events, what each
 * entity's WorkerStat adds, changes or removes.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Knows all stats, and who has which.</summary>
public sealed class MasterWorkerStat : MasterWorkerHoldings<WorkerStat>
{
    public readonly MasterWorkerEvent<EventStatAdded> eventStatAdded = new();
    public readonly MasterWorkerEvent<EventStatChangedValue> eventStatChangedValue = new();
    public readonly MasterWorkerEvent<EventStatRemoved> eventStatRemoved = new();

    public required IReadOnlyList<Stat> statList { get; init; }

    /// <summary>
    /// With two stats of one name the first wins; null means the list has none.
    /// </summary>
    public Stat? FindStat(string id) => statList.FirstOrDefault(stat => stat.Name == id);

    protected override WorkerStat WorkerFor(IEntity entity) => new(entity, this);
}
