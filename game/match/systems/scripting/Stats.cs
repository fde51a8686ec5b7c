/*
 * Gives scripts access to the stats that an entity keeps in its WorkerStat. Instructions that
 * change one stat pass through a base class, which settles who is told before the subclass acts; a
 * second base class adds the number to apply. The global instructions instead walk the stat
 * workers of the whole match and pick stats by type. The getters fall back to 0 when the entity
 * has no such worker, and the setter at the end writes to the runtime stat directly.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Gives an entity a stat that these players may see.</summary>
public sealed class InstructorAddStatEntity : EntityInstruction<WorkerStat>
{
    public required Getter<Stat?> Stat { get; init; }
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();
    public override string Title => $"Add Stat: {Stat} To Entity: {m_Entity}";

    protected override void Run(WorkerStat stats, ScriptArgs args)
    {
        // Without a stat nothing is added. With the default audience the stat is still added, with
        // an empty list of viewers.
        if (Stat.Get(args) is { } stat) stats.Add(stat, m_Audience.Ids(args));
    }
}

public sealed class InstructorRemoveStatEntity : EntityInstruction<WorkerStat>
{
    public required Getter<Stat?> Stat { get; init; }
    public override string Title => $"Remove Stat: {Stat} To Entity: {m_Entity}";

    protected override void Run(WorkerStat stats, ScriptArgs args)
    {
        // Removal goes by the stat's Name, so the getter only has to yield a definition with the
        // same name.
        if (Stat.Get(args) is { } stat) stats.Remove(stat.Name);
    }
}

/// <summary>Changes a stat and tells an audience: the entity's own player, unless the script names another.</summary>
public abstract class StatInstruction : EntityInstruction<WorkerStat>
{
    public required Getter<string> m_StatId { get; init; }
    public Getter<List<string>>? m_AudienceIds { get; init; }

    /// <summary>Whether the value also changes when the audience is empty.</summary>
    protected virtual bool MayBeSecret => false;

    protected sealed override void Run(WorkerStat stats, ScriptArgs args)
    {
        // An unset m_AudienceIds and an empty list are different cases. Unset gives the entity's
        // own controller id, so the length is 1 and the change goes ahead. A list that yields no
        // ids gives length 0: a reset, set or decrease is then dropped, while an increase still
        // runs.
        var audience = m_AudienceIds?.Ids(args) ?? [stats.Entity.ControllerId];
        if (audience.Length > 0 || MayBeSecret) Run(stats, m_StatId.Get(args), audience, args);
    }

    protected abstract void Run(WorkerStat stats, string id, string[] audience, ScriptArgs args);
}

public sealed class InstructionLocalResetStat : StatInstruction
{
    protected override void Run(WorkerStat stats, string id, string[] audience, ScriptArgs args) => stats.ResetValueStat(id, audience);
}

/// <summary>Adds a number to a stat, or sets it.</summary>
public abstract class StatNumberInstruction : StatInstruction
{
    public required Getter<double> m_From { get; init; }

    /// <summary>
    /// Second step of a chain of Run overloads told apart by their parameters: the audience is
    /// settled first, the number is read here, and the subclass then applies it.
    /// </summary>
    protected sealed override void Run(WorkerStat stats, string id, string[] audience, ScriptArgs args)
    {
        // The pattern names the number so that the getter is read once. NaN leaves the stat
        // untouched; other values are narrowed from double to float.
        if (m_From.Get(args) is var number && !double.IsNaN(number)) Run(stats, id, (float)number, audience);
    }

    protected abstract void Run(WorkerStat stats, string id, float number, string[] audience);
}

public sealed class InstructorSetValueStatEntity : StatNumberInstruction
{
    protected override void Run(WorkerStat stats, string id, float number, string[] audience) => stats.SetValueStat(id, number, audience);
}

public sealed class InstructorIncreaseValueStatEntity : StatNumberInstruction
{
    protected override bool MayBeSecret => true;
    protected override void Run(WorkerStat stats, string id, float number, string[] audience) => stats.IncreaseValueStat(id, number, audience);
}

public sealed class InstructorDecreaseValueStatEntity : StatNumberInstruction
{
    protected override void Run(WorkerStat stats, string id, float number, string[] audience) => stats.DecreaseValueStat(id, number, audience);
}

/// <summary>Resets all stats of a type on every entity. Each player is told his own.</summary>
public class InstructionGlobalResetStat : WorkerInstruction<MasterWorkerStat>
{
    public required Getter<string> m_Type { get; init; }
    public override string Title => $"Global Reset Stat: {m_Type}";

    protected sealed override void Run(MasterWorkerStat all, ScriptArgs args)
    {
        // A stat's type is itself a getter, so both sides are read with the script's arguments for
        // each stat and must match exactly, including case.
        foreach (var stats in all.GetAllWorkers<WorkerStat>())
            foreach (var stat in stats.GetAll())
                if (stat.Stat.type.Get(args) == m_Type.Get(args)) Run(stats, stat.Id, [stats.Entity.ControllerId], args);
    }

    /// <summary>
    /// Subclasses override this to change what happens to a matching stat; the walk and the choice
    /// of audience stay the same.
    /// </summary>
    protected virtual void Run(WorkerStat stats, string id, string[] owner, ScriptArgs args) => stats.ResetValueStat(id, owner);
}

public sealed class InstructionGlobalSetStat : InstructionGlobalResetStat
{
    public required Getter<double> m_Value { get; init; }
    public override string Title => $"Global Set Stat: {m_Type}";
    /// <summary>
    /// m_Value is read again for each matching stat, so a getter whose result varies can give
    /// different players different values.
    /// </summary>
    protected override void Run(WorkerStat stats, string id, string[] owner, ScriptArgs args) => stats.SetValueStat(id, (float)m_Value.Get(args), owner);
}

public sealed class GetGameObjectGetStatValueFromEntity(Getter<SceneObject?> entity, Getter<string> id) : Getter<double>
{
    /// <summary>
    /// A result of 0 can mean a missing worker as well as a stat that stands at 0.
    /// </summary>
    protected override double Read(ScriptArgs args) => entity.Worker<WorkerStat>(args)?.GetValueStat(id.Get(args)) ?? 0;
    public override string ToString() => $"{entity}[{id}]";
}

public sealed class GetGameObjectGetStatMaxValueFromEntity(Getter<SceneObject?> entity, Getter<string> id) : Getter<double>
{
    protected override double Read(ScriptArgs args) => entity.Worker<WorkerStat>(args)?.GetMaxValueStat(id.Get(args)) ?? 0;
}

/// <summary>The stat's maximum for the script's target.</summary>
public sealed class GetScriptableObjectStatMaxValue(Stat stat) : Getter<double>
{
    protected override double Read(ScriptArgs args) => stat.max.Get(args);
}

/// <summary>Sets a stat beyond its limits without telling anybody.</summary>
public sealed class SetNumberPropertySetStatValue(Getter<SceneObject?> entity, Getter<string> id) : Setter<double>
{
    /// <summary>
    /// Looked up afresh on each read and write, so it follows the entity and id that the getters
    /// yield at that moment.
    /// </summary>
    RuntimeStat? Stat(ScriptArgs args) => entity.Worker<WorkerStat>(args)?.Find(id.Get(args));
    protected override double Read(ScriptArgs args) => Stat(args)?.Value ?? 0;
    /// <summary>
    /// If no stat is found, the assignment is skipped. Writing Value here bypasses the worker's
    /// SetValueStat, which is the call that takes an audience.
    /// </summary>
    public override void Set(double value, ScriptArgs args) => Stat(args)?.Value = (float)value;
    public override string ToString() => $"{entity}[{id}]";
}
