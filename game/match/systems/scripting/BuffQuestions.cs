/*
 * Answers scripts' questions about the buffs that an entity holds. The getters go from the entity
 * to its WorkerBuff and yield null or an empty list where a step finds nothing. The conditions
 * receive the worker in Run, and those that ask for permission pass the question on to checks on
 * its entity or to the buffs' own conditions. They differ in who is self and who is target: some
 * hand on the script's args, others build new ones.
 */
namespace Tarnwick.Match.Systems;

/// <summary>An entity's own copy of a buff.</summary>
public sealed class GetGameObjectGetBuffFromEntity(Getter<SceneObject?> entity, Getter<Template<Buff>?> buff) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) =>
        buff.Get(args) is { } known ? entity.Worker<WorkerBuff>(args)?.Find(known.Name)?.Buff.Object : null;
    public override string ToString() => $"Find {entity} Buff: {buff}";
}

/// <summary>The players who know of an entity's buff.</summary>
public sealed class GetStringListGetAudienceListByBuffFromEntity(Getter<SceneObject?> entity, Getter<string> instanceId) : Getter<List<string>>
{
    /// <summary>
    /// Searches by instance id, not by name, and spreads the audience into a new list, so a caller
    /// who changes the result leaves the buff's own audience as it is.
    /// </summary>
    protected override List<string> Read(ScriptArgs args) =>
        [.. entity.Worker<WorkerBuff>(args)?.FindByInstanceId(instanceId.Get(args))?.Audiences ?? []];
}

public sealed class ConditionEntityHasBuff : EntityCondition<WorkerBuff>
{
    public required Getter<Template<Buff>?> m_Buff { get; init; }
    public override string Summary => $"Has {m_Buff}: {m_Entity}";
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) => m_Buff.Get(args) is { } buff && buffs.Find(buff.Name) is not null;
}

// Checks whether all of an entity's buffs allow something.

public sealed class ConditionCheckBuffMicOnConditions : EntityCondition<WorkerBuff>
{
    public override string Summary => $"Check Mic Buff Condition from : {m_Entity}";
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) => buffs.Entity.CheckCommunicationMicrophoneConditionInEntityBuff(args);
}

public sealed class ConditionCheckBuffOnBeforeDieEntityConditions : EntityCondition<WorkerBuff>
{
    public override string Summary => $"Check On Before Die Entity Conditions From : {m_Entity}";
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) => buffs.Entity.CheckDieConditionInEntityBuffConditionsOnly(args);
}

public sealed class ConditionCheckDefenceBuffFromEntity : EntityCondition<WorkerBuff>
{
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) => buffs.Entity.CheckCollectToDefenceConditionInEntityBuff(args);
}

public sealed class ConditionBeforeCreateTriggerConditionInEntityBuff : EntityCondition<WorkerBuff>
{
    public required Getter<SceneObject?> m_Trigger { get; init; }
    /// <summary>
    /// The entity becomes self and the trigger the target, whatever the script's own args hold.
    /// Without a trigger the answer is false.
    /// </summary>
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) => m_Trigger.Get(args) is { } trigger
        && buffs.Entity.CheckBeforeCreateTriggerConditionInEntityBuff(new(buffs.Entity.TargetObject, trigger));
}

public sealed class ConditionCheckUseAbilityInEntityRunTimeBuffs : EntityCondition<WorkerBuff>
{
    public required Getter<SceneObject?> m_Ability { get; init; }
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) => m_Ability.Get<Ability>(args) is { } ability
        && buffs.Entity.CheckUseAbilityConditionInEntityBuff(ability, new(buffs.Entity.TargetObject, ability.Object));
}

// Checked with the entity as target. A missing entity or worker counts as allowed.

public sealed class ConditionCheckOnTurnedSpeakBuff : EntityCondition<WorkerBuff>
{
    /// <summary>
    /// Gives the answer when there is no WorkerBuff to ask, so an entity without one isn't kept
    /// from its turn.
    /// </summary>
    protected override bool WithoutWorker => true;
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) => buffs.Entity.CheckOnTurnedSpeakInEntityBuff(new(args.Self, buffs.Entity.TargetObject));
}

public sealed class ConditionCheckOnTurnedVoteBuff : EntityCondition<WorkerBuff>
{
    protected override bool WithoutWorker => true;
    /// <summary>
    /// TrueForAll is true for an empty array, so an entity without buffs may vote; otherwise a
    /// single refusing buff is enough to make this false.
    /// </summary>
    protected override bool Run(WorkerBuff buffs, ScriptArgs args) =>
        Array.TrueForAll(buffs.GetAll(), held => held.Buff.m_OnTurnedVote.Check(new(args.Self, buffs.Entity.TargetObject)));
}
