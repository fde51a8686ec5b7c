namespace Tarnwick.Match.Systems;

/// <summary>An entity's own copy of an ability.</summary>
public sealed class GetGameObjectGetAbilityByCharacter(Getter<SceneObject?> character, Getter<string> id) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => character.Worker<WorkerAbility>(args)?.Find(id.Get(args))?.Ability.Object;
    public override string ToString() => $"Find Ability By {id}";
}

public sealed class GetStringGetAbilityIdFromAbility(Getter<SceneObject?> ability) : Getter<string>
{
    protected override string Read(ScriptArgs args) => ability.Get<Ability>(args)?.Id ?? "";
}

public sealed class GetStringGetAbilityTypeFromAbility(Getter<SceneObject?> ability) : Getter<string>
{
    protected override string Read(ScriptArgs args) => ability.Get<Ability>(args)?.type.Get(args) ?? "";
}

public sealed class GetStringGetAbilityInstanceIdFromCharacter(Getter<SceneObject?> character, Getter<SceneObject?> ability) : Getter<string>
{
    protected override string Read(ScriptArgs args) => ability.Get<Ability>(args) is { } known
        ? character.Worker<WorkerAbility>(args)?.Find(known.Id)?.InstanceId ?? "" : "";
}

/// <summary>The icon of an ability, by its id.</summary>
public sealed class GetSpriteGetAbilityIconByGlobalList(Getter<string> id) : Getter<Picture?>
{
    protected override Picture? Read(ScriptArgs args) =>
        RoleBook.Icon(MatchSystem.Find<MasterWorkerAbility>()?.FindAbility(id.Get(args))?.Make().Get<Ability>()?.icon);
}

/// <summary>The id of the stat that counts how often an ability can be used.</summary>
public sealed class GetStringGetPrimaryStatAbility(Getter<SceneObject?> ability) : Getter<string>
{
    protected override string Read(ScriptArgs args) => ability.Get<Ability>(args)?.primaryStat?.Name ?? "";
}

public sealed class GetScriptableObjectGetPrimaryStatFromAbility(Getter<SceneObject?> ability) : Getter<Stat?>
{
    protected override Stat? Read(ScriptArgs args) => ability.Get<Ability>(args)?.primaryStat;
}

public sealed class ConditionCheckEntityHaveTypeAbility : EntityCondition<WorkerAbility>
{
    public required Getter<string> m_Type { get; init; }
    protected override bool Run(WorkerAbility abilities, ScriptArgs args) =>
        Array.Exists(abilities.GetAll(), held => held.Ability.type.Get(args) == m_Type.Get(args));
}

/// <summary>Checks an ability's own conditions. Its owner becomes self and the ability the target, also for what follows in the script.</summary>
public abstract class AbilityCondition(Getter<SceneObject?> ability) : Condition
{
    protected abstract ConditionList Of(Ability ability);

    protected sealed override bool Run(ScriptArgs args)
    {
        if (ability.Get<Ability>(args) is not { } asked) return false;
        (args.Self, args.Target) = (asked.Object.Names()?.Get<SceneObject?>("Entity"), asked.Object);
        return Of(asked).Check(args);
    }
}

public sealed class ConditionCheckAbilityEnableConditions(Getter<SceneObject?> ability) : AbilityCondition(ability)
{
    public override string Summary => "Check Enable In Ability Conditions";
    protected override ConditionList Of(Ability ability) => ability.enablingCondition;
}

public sealed class ConditionCheckAbilityVisibilityConditions(Getter<SceneObject?> ability) : AbilityCondition(ability)
{
    public override string Summary => "Check Visibility In Ability Conditions";
    protected override ConditionList Of(Ability ability) => ability.conditionsInvisibility;
}

/// <summary>Looks an ability up, without any effect.</summary>
public sealed class CheckConditionAbilityVisibility(Getter<SceneObject?> m_Ability) : Instruction
{
    protected override void Run(ScriptArgs args) => m_Ability.Get(args);
}

/// <summary>Fills a list with the figures of the players whom a player can choose as his ability's target.</summary>
public class InstructionCollectPlayerByAbilityFilter : ListInstruction
{
    public required Getter<SceneObject?> m_Ability { get; init; }
    public required Getter<string> m_MyId { get; init; }

    /// <summary>Further ids that can't be chosen.</summary>
    public Getter<ListVariables?> m_IgnoreList { get; init; } = new ListVariables();
    public override string Title => $"Collect Players Entities (Filter By = {m_Ability})";

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (m_Ability.Get<Ability>(args) is not { targetSelection: { } choice } ability || Roster.Find(m_MyId.Get(args)) is not { } holder) return;
        var ignored = m_IgnoreList.Texts(args);
        list.Fill(Among(Roster.All(alive: false), choice, holder, ability, args)
            .Where(player => !ignored.Contains(player.ConnectionId)).Select(static player => player.Entity.TargetObject));
    }

    protected virtual IEnumerable<Player> Among(
        Player[] players, AbilityTargetSelectionInfo choice, Player holder, Ability ability, ScriptArgs args) => choice.AllowedAmong(players, holder, ability);
}

/// <summary>Offers only players of his own group (himself if he has none), or only the others.</summary>
public sealed class InstructionCollectPlayerByTeamMate : InstructionCollectPlayerByAbilityFilter
{
    public required Getter<bool> m_TeamMate { get; init; }

    protected override IEnumerable<Player> Among(
        Player[] players, AbilityTargetSelectionInfo choice, Player holder, Ability ability, ScriptArgs args)
    {
        string[] mates = [.. holder.Entity.FindWorker<WorkerBelongs>()?.Find(InstructorCreateBelongs.GROUP_ID)?.BelongsData.List()?.OfType<string>() ?? []];
        var isAlone = m_TeamMate.Get(args) && mates is [];
        // This instruction decides about the player's own circle, not the ability.
        var open = new AbilityTargetSelectionInfo
        {
            castSelf = isAlone ? true : choice.castSelf, IgnoreReveal = choice.IgnoreReveal,
            castLivingOnes = choice.castLivingOnes, castDeadOnes = choice.castDeadOnes,
        };
        return isAlone ? open.AllowedAmong([holder], holder, ability)
            : open.AllowedAmong(players, holder, ability).Where(player => mates.Contains(player.ConnectionId) == m_TeamMate.Get(args));
    }
}

/// <summary>Fills a list with the names of the roles that a player can choose as his ability's target.</summary>
public sealed class InstructionCollectRolesByAbilityFilter : ListInstruction
{
    public required Getter<SceneObject?> m_Ability { get; init; }
    public required Getter<string> m_MyRole { get; init; }
    public Getter<string> m_MyId { get; init; } = new GetStringGetMyUniqId();

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (m_Ability.Get<Ability>(args) is { targetSelection: { } choice } ability && Roster.Find(m_MyId.Get(args)) is { } holder
            && MatchSystem.Find<MasterWorkerCharacterSetup>() is { } setup)
            list.Fill(choice.AllowedAmong(setup, holder, m_MyRole.Get(args), ability).Select(static role => role.characterName.ToString()));
    }
}

/// <summary>Redirects the use of an ability to another player if it was aimed at the player himself.</summary>
public sealed class InstructionMirrorTrigger : Instruction
{
    public required Getter<SceneObject?> m_Trigger { get; init; }
    public required Getter<string> m_TargetId { get; init; }
    public required Getter<string> m_SelfControllerId { get; init; }

    protected override void Run(ScriptArgs args)
    {
        if (m_Trigger.Get(args).Names() is not { } names) return;
        foreach (var aim in (string[])["Target-Id", "Target-Id-Secondary"])
            if (names[aim] as string == m_SelfControllerId.Get(args)) names[aim] = m_TargetId.Get(args);
    }
}

// Passing abilities from one role to another, except those of certain types.

/// <summary>Gives a role all abilities of another.</summary>
public sealed class InstructionCopyAbilitiesFromCharacterToEntity : EntityInstruction<WorkerAbility>
{
    public required Getter<SceneObject?> m_CharacterFrom { get; init; }
    public Getter<string> m_IgnoreType { get; init; } = "Opinion";

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        foreach (var held in m_CharacterFrom.Worker<WorkerAbility>(args)?.GetAll() ?? [])
            if (held.Ability.type.Get(args) != m_IgnoreType.Get(args) && MatchSystem.Find<MasterWorkerAbility>()?.FindAbility(held.Id) is { } ability)
                abilities.Add(ability);
    }
}

/// <summary>Removes all of a role's abilities.</summary>
public sealed class InstructionResetAbilitiesFromCharacter : EntityInstruction<WorkerAbility>
{
    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        foreach (var held in abilities.GetAll().Reverse()) abilities.Remove(held.Id);
    }
}

/// <summary>Adds the ids of a role's abilities to a list.</summary>
public sealed class InstructionCopyAbilityIdsFromCharactersToListVariables : EntityInstruction<WorkerAbility>
{
    public required Getter<ListVariables?> m_ToList { get; init; }
    public Getter<List<string>> m_IgnoreType { get; init; } = new List<string> { "Opinion", "AddBuff-ThousandFaces" };

    protected override void Run(WorkerAbility abilities, ScriptArgs args)
    {
        foreach (var held in abilities.GetAll())
            if (!m_IgnoreType.Ids(args).Contains(held.Ability.type.Get(args))) m_ToList.Get(args)?.Add(held.Id);
    }
}
