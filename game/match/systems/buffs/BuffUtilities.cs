/*
 * Lets an entity's buffs veto or answer what happens to it. The Check methods that return a bool
 * go through Allows, which looks for the first buff whose conditions fail and may start that
 * buff's reaction. The methods that return a task go through RunAll, which runs a script of every
 * buff in turn. Both get the buffs from Buffs, so the order is the same everywhere.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Asks an entity's buffs, the newest first, whether something may happen, and lets them react. Without buffs everything may.</summary>
public static class BuffUtilities
{
    public static bool CheckDieConditionInEntityBuff(this IEntity entity, ScriptArgs args) =>
        entity.Allows(args, static buff => buff.m_BeforeDieCondition, static buff => buff.m_DieInteraction);

    /// <summary>Only asks: a buff that refuses doesn't react.</summary>
    public static bool CheckDieConditionInEntityBuffConditionsOnly(this IEntity entity, ScriptArgs args) =>
        entity.Allows(args, static buff => buff.m_BeforeDieCondition);

    /// <summary>
    /// The ability replaces the target of the given arguments, so conditions can examine it; only
    /// Self is kept from the caller.
    /// </summary>
    public static bool CheckUseAbilityConditionInEntityBuff(this IEntity entity, Ability ability, ScriptArgs args) => entity.Allows(
        new(args.Self, ability.Object), static buff => buff.m_UseAbilityCondition, static buff => buff.m_UseAbilityInteraction);

    /// <summary>Only asks, as a phone does to show what its player can do.</summary>
    public static bool CheckUseAbilityConditionInEntityBuffConditionsOnly(this IEntity entity, Ability ability, ScriptArgs args) =>
        entity.Allows(new(args.Self, ability.Object), static buff => buff.m_UseAbilityCondition);

    public static bool CheckCollectToDefenceConditionInEntityBuff(this IEntity entity, ScriptArgs args) =>
        entity.Allows(args, static buff => buff.m_DefenceCondition, static buff => buff.m_DefenceInteraction);

    public static bool CheckBeforeCreateTriggerConditionInEntityBuff(this IEntity entity, ScriptArgs args) => entity.Allows(
        args, static buff => buff.m_BeforeCreateTriggerCondition, static buff => buff.m_BeforeCreateTriggerInteraction);

    /// <summary>
    /// This and the next two checks have no reaction to start: a refusal shows only in the result.
    /// </summary>
    public static bool CheckCommunicationMicrophoneConditionInEntityBuff(this IEntity entity, ScriptArgs args) =>
        entity.Allows(args, static buff => buff.m_MicOnCondition);

    public static bool CheckCommunicationSpeakConditionInEntityBuff(this IEntity entity, ScriptArgs args) =>
        entity.Allows(args, static buff => buff.m_SpeakOnCondition);

    public static bool CheckOnTurnedSpeakInEntityBuff(this IEntity entity, ScriptArgs args) =>
        entity.Allows(args, static buff => buff.m_OnTurnedSpeak);

    /// <summary>
    /// Starts the scripts without waiting for them, unlike the methods below, and hands all of them
    /// the same arguments.
    /// </summary>
    public static void AfterCreateTriggerInstructionInEntityBuff(this IEntity entity, ScriptArgs args)
    {
        foreach (var buff in entity.Buffs()) buff.m_AfterCreateTriggerInteraction.Start(args, buff);
    }

    // The use of an ability is the target.

    public static Task CheckCallAbilityImpactInEntityBuffs(this IEntity entity, SceneObject trigger) =>
        entity.RunAll(trigger, static buff => buff.m_ImpactAbility);

    public static Task CheckCallUseAbilityImpactInEntityBuffs(this IEntity entity, SceneObject trigger) =>
        entity.RunAll(trigger, static buff => buff.m_UseImpactInteractionAbility);

    public static Task RunOnNightPhaseComplete(this IEntity entity, SceneObject trigger) =>
        entity.RunAll(trigger, static buff => buff.m_OnNightPhaseCompleteInstrcution);

    public static Task BeforeCallTriggerInstructionInEntityBuff(this IEntity entity, SceneObject trigger) =>
        entity.RunAll(trigger, static buff => buff.m_BeforeCallTriggerInteraction);

    /// <summary>
    /// Example: of the buffs A, B and C, added in this order, C agrees and B refuses. B's reaction
    /// starts, A is never asked, and the result is false.
    /// </summary>
    static bool Allows(this IEntity entity, ScriptArgs args, Func<Buff, ConditionList> conditions, Func<Buff, InstructionList>? answer = null)
    {
        // The search stops at the first refusal, so at most one buff reacts. An empty sequence has
        // no refusal and gives true.
        if (entity.Buffs().FirstOrDefault(buff => !conditions(buff).Check(args)) is not { } refusing) return true;
        // Without an answer the whole chain is skipped. The reaction isn't awaited, so the caller
        // has the refusal without waiting for the script to end.
        answer?.Invoke(refusing).Start(args, refusing);
        return false;
    }

    static async Task RunAll(this IEntity entity, SceneObject trigger, Func<Buff, InstructionList> script)
    {
        // Each script is awaited before the next buff's begins, so an older buff sees what a newer
        // one did. Each run gets arguments of its own, with the entity as self.
        foreach (var buff in entity.Buffs()) await script(buff).Run(new(entity.TargetObject, trigger), buff).IgnoreErrors();
    }

    /// <summary>
    /// An entity without a WorkerBuff yields an empty sequence, which spares the callers a null
    /// check.
    /// </summary>
    static IEnumerable<Buff> Buffs(this IEntity entity) =>
        entity.FindWorker<WorkerBuff>()?.GetAll().Reverse().Select(static held => held.Buff) ?? [];
}
