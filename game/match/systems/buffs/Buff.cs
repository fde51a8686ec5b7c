namespace Tarnwick.Match.Systems;

/// <summary>
/// Something that changes what befalls an entity for a while. Its template's name is its id, and each entity that has it has a copy
/// of its own. Its scripts run with the entity as self and target, unless they are told otherwise.
/// </summary>
public sealed class Buff : Component
{
    public string Id => Object.Template?.Name ?? Object.Name;

    /// <summary>Scripts take buffs away by type.</summary>
    public Getter<string> Type { get; init; } = "";

    // How huds show it.

    public Getter<string> VisualType { get; init; } = "";
    public Getter<string> Point { get; init; } = "";
    public string m_Icon { get; init; } = "";
    public string m_Audio { get; init; } = "";

    /// <summary>An entity may have several of it.</summary>
    public Getter<bool> Stackable { get; init; } = false;
    public Getter<bool> HasTime { get; init; } = false;

    /// <summary>The seconds that it lasts.</summary>
    public Getter<double> Time { get; init; } = 0;

    public InstructionList onAdded { get; init; } = [];
    public InstructionList onRemove { get; init; } = [];

    /// <summary>Runs in every frame.</summary>
    public InstructionList Tick { get; init; } = [];

    // What must hold for something to happen to the entity or through it, and what to do when it is refused.

    public ConditionList m_BeforeDieCondition { get; init; } = [];
    public InstructionList m_DieInteraction { get; init; } = [];
    public ConditionList m_UseAbilityCondition { get; init; } = [];
    public InstructionList m_UseAbilityInteraction { get; init; } = [];
    public ConditionList m_DefenceCondition { get; init; } = [];
    public InstructionList m_DefenceInteraction { get; init; } = [];
    public ConditionList m_BeforeCreateTriggerCondition { get; init; } = [];
    public InstructionList m_BeforeCreateTriggerInteraction { get; init; } = [];
    public ConditionList m_MicOnCondition { get; init; } = [];
    public ConditionList m_SpeakOnCondition { get; init; } = [];
    public ConditionList m_OnTurnedSpeak { get; init; } = [];
    public ConditionList m_OnTurnedVote { get; init; } = [];

    // What scripts call up when they use abilities.

    public InstructionList m_ImpactAbility { get; init; } = [];
    public InstructionList m_UseImpactInteractionAbility { get; init; } = [];
    public InstructionList m_OnNightPhaseCompleteInstrcution { get; init; } = [];
    public InstructionList m_BeforeCallTriggerInteraction { get; init; } = [];
    public InstructionList m_AfterCreateTriggerInteraction { get; init; } = [];
}

/// <summary>A buff that an entity has.</summary>
/// <param name="buff">Its own copy.</param>
/// <param name="sourceId">Whatever the one who gave it wants to know it by.</param>
/// <param name="ends">The time at which it is over; none for one that lasts.</param>
public sealed class RuntimeBuff(Buff buff, string instanceId, string[] audiences, string sourceId, double? ends) : Holding(buff.Id, instanceId, audiences)
{
    public Buff Buff => buff;
    public string SourceId => sourceId;
    public double AddTime { get; } = GameProcess.Current.Time;
    public double? Ends => ends;
}
