namespace Tarnwick.Match.Systems;

/// <summary>Gives an entity a buff, if there is one to give.</summary>
public class InstructionAddBuffToEntity : EntityInstruction<WorkerBuff>
{
    public required Getter<Template<Buff>?> m_Buff { get; init; }

    /// <summary>Whose phones know of it.</summary>
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();
    public Getter<string> m_SourceId { get; init; } = "";
    public override string Title => $"Add Buff: {m_Buff} To Entity: {m_Entity}";

    protected override void Run(WorkerBuff buffs, ScriptArgs args)
    {
        if (m_Buff.Get(args) is { } given && buffs.Add(given, [.. m_Audience.Get(args)], m_SourceId.Get(args)) is { } buff) Added(buff, args);
    }

    protected virtual void Added(RuntimeBuff buff, ScriptArgs args) { }
}

/// <summary>Gives a buff and writes a text among its variables, also if the entity had it before.</summary>
public sealed class InstructionAddBuffToEntityWithSetString : InstructionAddBuffToEntity
{
    public required Getter<string> m_Key { get; init; }
    public required Getter<string> m_Value { get; init; }
    protected override void Added(RuntimeBuff buff, ScriptArgs args) => buff.Buff.Object.Names()?.Set(m_Key.Get(args), m_Value.Get(args));
}

/// <summary>Gives a buff that comes from an ability, and keeps which one it is.</summary>
public sealed class InstructionAddBuffToEntityWithAbilityReference : InstructionAddBuffToEntity
{
    public required Getter<string> m_AbilitySourceId { get; init; }
    public Setter<string>? m_SetInstanceId { get; init; }

    protected override void Added(RuntimeBuff buff, ScriptArgs args)
    {
        buff.Buff.Object.Names()?.Set("Ability-Id", m_AbilitySourceId.Get(args));
        m_SetInstanceId?.Set(buff.InstanceId, args);
    }
}

/// <summary>Gives every player of a list a buff, but for those who have certain roles.</summary>
public sealed class InstructionAddBuffToLocalListWithIgnoreRoleFilter : Instruction
{
    public required Getter<ListVariables?> m_LocalList { get; init; }
    public required Getter<Template<Buff>?> m_Buff { get; init; }
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();
    public CharacterNames[] ignoreRoles { get; init; } = [];

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_Buff.Get(args) is not { } buff) return;
        foreach (var id in (m_LocalList.Get(args) ?? []).OfType<string>())
            if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player?.Entity.FindWorker<WorkerBuff>() is { } buffs
                && !((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity is { } role && ignoreRoles.Contains(role.Character.characterName)))
                buffs.Add(buff, [.. m_Audience.Get(args)]);
    }
}

/// <summary>Gives each player of a list the buff that belongs to his role, if there is one.</summary>
public class InstructionAddCustomBuffWithRoleIdToListControllerIds : Instruction
{
    public required Getter<ListVariables?> m_LocalList { get; init; }
    public required Dictionary<CharacterNames, Template<Buff>> m_Buffs { get; init; }
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        foreach (var id in (m_LocalList.Get(args) ?? []).OfType<string>())
            if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity is { } role
                && m_Buffs.TryGetValue(role.Character.characterName, out var buff)
                && (await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player?.Entity.FindWorker<WorkerBuff>() is { } buffs)
                Run(buffs, buff, args);
    }

    protected virtual void Run(WorkerBuff buffs, Template<Buff> buff, ScriptArgs args) => buffs.Add(buff, [.. m_Audience.Get(args)]);
}

/// <summary>Takes it away from those who have it.</summary>
public sealed class InstructionRemoveCustomBuffWithRoleIdToListControllerIds : InstructionAddCustomBuffWithRoleIdToListControllerIds
{
    protected override void Run(WorkerBuff buffs, Template<Buff> buff, ScriptArgs args)
    {
        if (buffs.Find(buff.Name) is not null) buffs.Remove(buff.Name);
    }
}

// Taking away.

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

/// <summary>Takes away every buff that is of a type.</summary>
public sealed class InstructionRemoveBuffsWithBuffType : EntityInstruction<WorkerBuff>
{
    public required Getter<string> m_Type { get; init; }

    protected override void Run(WorkerBuff buffs, ScriptArgs args)
    {
        foreach (var buff in buffs.GetAll().Reverse())
            if (buffs.TypeOf(buff) == m_Type.Get(args)) buffs.RemoveByInstanceId(buff.InstanceId);
    }
}

/// <summary>Takes away every buff but those of certain types or ids.</summary>
public sealed class InstructionRemoveAllBuffFromEntityWithIgnoreList : EntityInstruction<WorkerBuff>
{
    public string[] ignoreListType { get; init; } = [];
    public string[] ignoreListId { get; init; } = [];

    protected override void Run(WorkerBuff buffs, ScriptArgs args)
    {
        foreach (var buff in buffs.GetAll().Reverse())
            if (!ignoreListId.Contains(buff.Id) && !ignoreListType.Contains(buffs.TypeOf(buff))) buffs.RemoveByInstanceId(buff.InstanceId);
    }
}

// Letting an entity's buffs act on the use of an ability.

public abstract class BuffHookInstruction(Func<IEntity, SceneObject, Task> hook) : EntityInstruction<WorkerBuff>
{
    public required Getter<SceneObject?> m_Trigger { get; init; }

    protected sealed override Task Run(WorkerBuff buffs, ScriptArgs args, ScriptRun run) =>
        m_Trigger.Get(args) is { } trigger ? hook(buffs.Entity, trigger) : Task.CompletedTask;
}

public sealed class InstructionCallImpactAbilityInEntityRunTimeBuffs() : BuffHookInstruction(BuffUtilities.CheckCallAbilityImpactInEntityBuffs);
public sealed class InstructionCallUseImpactAbilityInEntityRunTimeBuffs() : BuffHookInstruction(BuffUtilities.CheckCallUseAbilityImpactInEntityBuffs);
public sealed class InstructionOnNightPhaseCompleteBuff() : BuffHookInstruction(BuffUtilities.RunOnNightPhaseComplete);
public sealed class InstructionRunBeforeCallTriggerInstructionInBuffsEntity() : BuffHookInstruction(BuffUtilities.BeforeCallTriggerInstructionInEntityBuff);

/// <summary>Takes the players out of a list whom a buff keeps from speaking in turn. The conditions are asked with the player as target.</summary>
public sealed class InstructionFilterLocalListByOnTurnedSpeakBuffEntity : Instruction
{
    public required Getter<ListVariables?> m_LocalList { get; init; }

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_LocalList.Get(args) is not { } list) return;
        var kept = new List<object?>();
        foreach (var item in list)
            if (item is not string id || (await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player is not { } player
                || player.Entity.CheckOnTurnedSpeakInEntityBuff(new(args.Self, player.Entity.TargetObject)))
                kept.Add(item);
        list.Fill(kept);
    }
}
