namespace Tarnwick.Match.Systems;

// Giving and removing abilities.

public sealed class InstructionAddAbilityToEntity : EntityInstruction<WorkerAbility>
{
    public required Template<Ability> ability { get; init; }
    protected override void Run(WorkerAbility abilities, ScriptArgs args) => abilities.Add(ability);
}

/// <summary>Gives an ability by its id.</summary>
public sealed class InstructionAddAbilityToEntityWithId : EntityInstruction<WorkerAbility>
{
    public required Getter<string> m_AbilityId { get; init; }

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        if (MatchSystem.Find<MasterWorkerAbility>()?.FindAbility(m_AbilityId.Get(args)) is { } ability) abilities.Add(ability);
    }
}

public sealed class InstructionRemoveAbilityId : EntityInstruction<WorkerAbility>
{
    public required Getter<string> m_AbilityId { get; init; }
    protected override void Run(WorkerAbility abilities, ScriptArgs args) => abilities.Remove(m_AbilityId.Get(args));
}

/// <summary>Removes every ability except those of certain types.</summary>
public sealed class InstructionRemoveAllAbilityByFilterFromEntity : EntityInstruction<WorkerAbility>
{
    public IReadOnlyList<Getter<string>> m_IgnoreTypes { get; init; } = [];

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        string[] ignored = [.. m_IgnoreTypes.Select(type => type.Get(args))];
        foreach (var held in abilities.GetAll().Reverse())
            if (!ignored.Contains(held.Ability.type.Get(args))) abilities.Remove(held.Id);
    }
}

// Using abilities.

/// <summary>On a phone, asks the server to do something with its player's ability, such as "Use".</summary>
public sealed class InstructionAbilityUseCommand : EntityInstruction<WorkerAbility>
{
    public required Getter<SceneObject?> m_Ability { get; init; }
    public required Getter<string> m_Command { get; init; }

    /// <summary>Data sent with the command, such as the "Target-Id".</summary>
    public Getter<NameVariables?> m_Variables { get; init; } = new NameVariables();

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        if (m_Ability.Get<Ability>(args) is { } ability)
            abilities.CommandAbility(ability, m_Command.Get(args), m_Variables.Get(args).ConvertToCustomDynamicData());
    }
}

public sealed class InstructionAbilityTriggeredCall : EntityInstruction<WorkerAbility>
{
    public required Getter<SceneObject?> m_Ability { get; init; }
    public required Getter<SceneObject?> m_Trigger { get; init; }

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        if (m_Ability.Get<Ability>(args) is { } ability && m_Trigger.Get(args) is { } trigger) abilities.AbilityTriggerCalled(ability, trigger);
    }
}

/// <summary>Resets an ability and those that share its tag, if it has one.</summary>
public sealed class InstructionResetTriggerRelated : EntityInstruction<WorkerAbility>
{
    public required Getter<string> m_CurAbility { get; init; }
    public Getter<bool> m_IncludeRelated { get; init; } = true;
    public Getter<string> m_Related { get; init; } = "";

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        if (abilities.Find(m_CurAbility.Get(args)) is not { } ability) return;
        abilities.ResetAbility(ability);
        if (!m_IncludeRelated.Get(args)) return;
        foreach (var related in abilities.Related(m_Related.Get(args)))
            if (related != ability) abilities.ResetAbility(related);
    }
}

// Players who can no longer be chosen as an ability's target.

/// <summary>
/// Adds a player to the list variables of an ability and of those related to it. Choosing targets doesn't read these lists: their meaning is up to the scripts.
/// </summary>
public sealed class InstructionAbilityAddIdToIgnoreList : EntityInstruction<WorkerAbility>
{
    public required Getter<SceneObject?> m_Ability { get; init; }
    public required Getter<string> m_Id { get; init; }

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        if (m_Ability.Get<Ability>(args) is not { } ability) return;
        foreach (var list in abilities.WithRelated(ability).Select(static known => known.Object.List()).OfType<ListVariables>()) list.Add(m_Id.Get(args));
    }
}

/// <summary>Rules a player out as target of an ability and of those related to it.</summary>
public class InstructionAbilityAddIdToIgnoreListWithRelated : EntityInstruction<WorkerAbility>
{
    public required Getter<SceneObject?> m_Ability { get; init; }
    public required Getter<string> m_Id { get; init; }

    /// <summary>An object whose list replaces the ability's own.</summary>
    public Getter<SceneObject?>? m_IgnoreList { get; init; }

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        if (m_Ability.Get<Ability>(args) is not { } ability) return;
        foreach (var known in abilities.WithRelated(ability))
            if ((known == ability && m_IgnoreList?.Get(args) is { } other ? other.List() : AbilityTargetSelectionInfo.IgnoredBy(known)) is { } list)
                Change(list, m_Id.Get(args));
    }

    protected virtual void Change(ListVariables ignored, string id)
    {
        if (!ignored.Contains(id)) ignored.Add(id);
    }
}

/// <summary>Allows the player as target again.</summary>
public sealed class InstructionAbilityRemoveIdFromIgnoreList : InstructionAbilityAddIdToIgnoreListWithRelated
{
    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        base.Run(abilities, args);
        if (m_Ability.Get<Ability>(args) is not { } ability) return;
        foreach (var list in abilities.WithRelated(ability).Select(static known => known.Object.List()).OfType<ListVariables>()) Change(list, m_Id.Get(args));
    }

    protected override void Change(ListVariables ignored, string id) => ignored.Fill([.. ignored.Where(item => item as string != id)]);
}
