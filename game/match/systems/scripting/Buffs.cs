/*
 * Lets scripts give buffs, take them away and have them react. Instructions for one entity receive
 * its WorkerBuff in Run, while those for a list of player ids look up each player, and his role
 * where it matters, through MasterJobManager, one id after the other. Variants plug into a shared
 * flow: Added runs after a buff was given, the Run overload with a buff decides what happens to a
 * listed player, and BuffHookInstruction takes its action as a delegate. Removal goes by template
 * name or by instance id.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Gives an entity a buff; does nothing without one.</summary>
public class InstructionAddBuffToEntity : EntityInstruction<WorkerBuff>
{
    public required Getter<Template<Buff>?> m_Buff { get; init; }

    /// <summary>Players who are told of the buff.</summary>
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();
    public Getter<string> m_SourceId { get; init; } = "";
    public override string Title => $"Add Buff: {m_Buff} To Entity: {m_Entity}";

    protected override void Run(WorkerBuff buffs, ScriptArgs args)
    {
        // The audience is spread into a new collection, so the buff doesn't share the list that
        // the getter returns, which may be the same default list on every run. If Add returns
        // null, Added is skipped.
        if (m_Buff.Get(args) is { } given && buffs.Add(given, [.. m_Audience.Get(args)], m_SourceId.Get(args)) is { } buff) Added(buff, args);
    }

    /// <summary>
    /// Called only with a buff that Add returned, so overrides needn't check for null. They get the
    /// entity's own RuntimeBuff, and can write to its variables without touching the template.
    /// </summary>
    protected virtual void Added(RuntimeBuff buff, ScriptArgs args) { }
}

/// <summary>Gives a buff and sets one of its text variables, even if the entity already had the buff.</summary>
public sealed class InstructionAddBuffToEntityWithSetString : InstructionAddBuffToEntity
{
    public required Getter<string> m_Key { get; init; }
    public required Getter<string> m_Value { get; init; }
    protected override void Added(RuntimeBuff buff, ScriptArgs args) => buff.Buff.Object.Names()?.Set(m_Key.Get(args), m_Value.Get(args));
}

/// <summary>Gives a buff that comes from an ability, and stores that ability in it.</summary>
public sealed class InstructionAddBuffToEntityWithAbilityReference : InstructionAddBuffToEntity
{
    public required Getter<string> m_AbilitySourceId { get; init; }
    public Setter<string>? m_SetInstanceId { get; init; }

    /// <summary>
    /// The instance id is handed out even if the buff's object has no name variables to store the
    /// ability id in. A script can keep it and later remove just this buff with
    /// InstructionRemoveBuffFromEntityWithInstanceId.
    /// </summary>
    protected override void Added(RuntimeBuff buff, ScriptArgs args)
    {
        buff.Buff.Object.Names()?.Set("Ability-Id", m_AbilitySourceId.Get(args));
        m_SetInstanceId?.Set(buff.InstanceId, args);
    }
}

/// <summary>Gives a buff to every player in a list, except those with certain roles.</summary>
public sealed class InstructionAddBuffToLocalListWithIgnoreRoleFilter : Instruction
{
    public required Getter<ListVariables?> m_LocalList { get; init; }
    public required Getter<Template<Buff>?> m_Buff { get; init; }
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();
    public CharacterNames[] ignoreRoles { get; init; } = [];

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_Buff.Get(args) is not { } buff) return;
        // A missing list counts as empty, and entries that aren't strings are passed over. A
        // player without a WorkerBuff is skipped, but one whose role can't be found still gets the
        // buff, because only a known role can be ignored.
        foreach (var id in (m_LocalList.Get(args) ?? []).OfType<string>())
            if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player?.Entity.FindWorker<WorkerBuff>() is { } buffs
                && !((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity is { } role
                    && ignoreRoles.Contains(role.Character.characterName)))
                buffs.Add(buff, [.. m_Audience.Get(args)]);
    }
}

/// <summary>Gives each player in a list the buff for his role, if there is one.</summary>
public class InstructionAddCustomBuffWithRoleIdToListControllerIds : Instruction
{
    public required Getter<ListVariables?> m_LocalList { get; init; }
    public required Dictionary<CharacterNames, Template<Buff>> m_Buffs { get; init; }
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        // Here the role must be found, as it picks the buff: a player with no role, or with a role
        // that has no entry in m_Buffs, is left as he is. The player is looked up last, only once
        // there is a buff for him.
        foreach (var id in (m_LocalList.Get(args) ?? []).OfType<string>())
            if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity is { } role
                && m_Buffs.TryGetValue(role.Character.characterName, out var buff)
                && (await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player?.Entity.FindWorker<WorkerBuff>() is { } buffs)
                Run(buffs, buff, args);
    }

    /// <summary>
    /// The step that a subclass replaces to do something else with the same pairs of player and
    /// buff. It runs once for each listed id that passed all lookups.
    /// </summary>
    protected virtual void Run(WorkerBuff buffs, Template<Buff> buff, ScriptArgs args) => buffs.Add(buff, [.. m_Audience.Get(args)]);
}

/// <summary>Removes the role's buff from those who have it.</summary>
public sealed class InstructionRemoveCustomBuffWithRoleIdToListControllerIds : InstructionAddCustomBuffWithRoleIdToListControllerIds
{
    protected override void Run(WorkerBuff buffs, Template<Buff> buff, ScriptArgs args)
    {
        // Both lookups use the template's name, so the dictionary must hold the same templates
        // that were given before. Players without the buff are left alone.
        if (buffs.Find(buff.Name) is not null) buffs.Remove(buff.Name);
    }
}

// Removing buffs.

public sealed class InstructorRemoveBuffToEntity : EntityInstruction<WorkerBuff>
{
    public required Getter<Template<Buff>?> m_Buff { get; init; }
    public override string Title => $"Remove Buff: {m_Buff} To Entity: {m_Entity}";

    protected override void Run(WorkerBuff buffs, ScriptArgs args)
    {
        if (m_Buff.Get(args) is { } buff) buffs.Remove(buff.Name);
    }
}

public sealed class InstructionRemoveBuffFromEntityWithInstanceId : EntityInstruction<WorkerBuff>
{
    public required Getter<string> m_BuffInstanceId { get; init; }
    public override string Title => $"Remove Buff: {m_BuffInstanceId} To Entity: {m_Entity}";
    protected override void Run(WorkerBuff buffs, ScriptArgs args) => buffs.RemoveByInstanceId(m_BuffInstanceId.Get(args));
}

/// <summary>Removes every buff of a type.</summary>
public sealed class InstructionRemoveBuffsWithBuffType : EntityInstruction<WorkerBuff>
{
    public required Getter<string> m_Type { get; init; }

    protected override void Run(WorkerBuff buffs, ScriptArgs args)
    {
        // Walks the array from its last buff to its first. The type only selects, and may fit
        // several buffs; each is then removed by its own instance id.
        foreach (var buff in buffs.GetAll().Reverse())
            if (buffs.TypeOf(buff) == m_Type.Get(args)) buffs.RemoveByInstanceId(buff.InstanceId);
    }
}

/// <summary>Removes every buff except those of certain types or ids.</summary>
public sealed class InstructionRemoveAllBuffFromEntityWithIgnoreList : EntityInstruction<WorkerBuff>
{
    public string[] ignoreListType { get; init; } = [];
    public string[] ignoreListId { get; init; } = [];

    protected override void Run(WorkerBuff buffs, ScriptArgs args)
    {
        // Either list is enough to keep a buff: with type "A" and id "B" ignored, a buff of type
        // "A" stays whatever its id. With both lists empty, as by default, all are removed.
        foreach (var buff in buffs.GetAll().Reverse())
            if (!ignoreListId.Contains(buff.Id) && !ignoreListType.Contains(buffs.TypeOf(buff))) buffs.RemoveByInstanceId(buff.InstanceId);
    }
}

// Lets an entity's buffs react to the use of an ability.

public abstract class BuffHookInstruction(Func<IEntity, SceneObject, Task> hook) : EntityInstruction<WorkerBuff>
{
    public required Getter<SceneObject?> m_Trigger { get; init; }

    /// <summary>
    /// Sealed, so a subclass varies only by the hook it passes to the constructor. Without a
    /// trigger the hook isn't called; otherwise its task is returned, so the caller can wait for
    /// the buffs' reactions to finish.
    /// </summary>
    protected sealed override Task Run(WorkerBuff buffs, ScriptArgs args, ScriptRun run) =>
        m_Trigger.Get(args) is { } trigger ? hook(buffs.Entity, trigger) : Task.CompletedTask;
}

public sealed class InstructionCallImpactAbilityInEntityRunTimeBuffs() : BuffHookInstruction(BuffUtilities.CheckCallAbilityImpactInEntityBuffs);
public sealed class InstructionCallUseImpactAbilityInEntityRunTimeBuffs() : BuffHookInstruction(BuffUtilities.CheckCallUseAbilityImpactInEntityBuffs);
public sealed class InstructionOnNightPhaseCompleteBuff() : BuffHookInstruction(BuffUtilities.RunOnNightPhaseComplete);
public sealed class InstructionRunBeforeCallTriggerInstructionInBuffsEntity() : BuffHookInstruction(BuffUtilities.BeforeCallTriggerInstructionInEntityBuff);

/// <summary>Removes the players from a list whom a buff keeps from speaking in turn. The player is the target of the buff's conditions.</summary>
public sealed class InstructionFilterLocalListByOnTurnedSpeakBuffEntity : Instruction
{
    public required Getter<ListVariables?> m_LocalList { get; init; }

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_LocalList.Get(args) is not { } list) return;
        // Collects the result apart, so the list isn't changed while it is being walked.
        var kept = new List<object?>();
        // Only a player who was found and is refused drops out; other entries stay in their order.
        // From "a", 7, "b", with "a" refused, 7 and "b" remain.
        foreach (var item in list)
            if (item is not string id || (await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player is not { } player
                || player.Entity.CheckOnTurnedSpeakInEntityBuff(new(args.Self, player.Entity.TargetObject)))
                kept.Add(item);
        // Refills the same list object, so whoever else holds it sees the outcome.
        list.Fill(kept);
    }
}
