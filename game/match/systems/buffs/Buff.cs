namespace Tarnwick.Match.Systems;

/// <summary>
/// A lasting effect on an entity. Its template's name is its id, and each entity that has it has a copy of its own. Its scripts run with the entity as self and
/// target, unless they are told otherwise.
/// </summary>
public sealed class Buff : Component
{
    public string Id => Object.Template?.Name ?? Object.Name;

    /// <summary>Scripts remove buffs by type.</summary>
    public Getter<string> Type { get; init; } = "";

    // For huds.

    public Getter<string> VisualType { get; init; } = "";
    public Getter<string> Point { get; init; } = "";
    public string m_Icon { get; init; } = "";
    public string m_Audio { get; init; } = "";

    /// <summary>Whether an entity can have the buff several times.</summary>
    public Getter<bool> Stackable { get; init; } = false;
    public Getter<bool> HasTime { get; init; } = false;

    /// <summary>Seconds that the buff lasts.</summary>
    public Getter<double> Time { get; init; } = 0;

    public InstructionList onAdded { get; init; } = [];
    public InstructionList onRemove { get; init; } = [];

    /// <summary>Runs in every frame.</summary>
    public InstructionList Tick { get; init; } = [];

    // Conditions for what happens to the entity or through it, each with what runs when it isn't met.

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

    // Run when scripts use abilities.

    public InstructionList m_ImpactAbility { get; init; } = [];
    public InstructionList m_UseImpactInteractionAbility { get; init; } = [];
    public InstructionList m_OnNightPhaseCompleteInstrcution { get; init; } = [];
    public InstructionList m_BeforeCallTriggerInteraction { get; init; } = [];
    public InstructionList m_AfterCreateTriggerInteraction { get; init; } = [];
}

/// <summary>A buff that an entity has.</summary>
/// <param name="buff">The entity's own copy.</param>
/// <param name="sourceId">Chosen by whoever gives the buff, to find it again.</param>
/// <param name="ends">When the buff is over; null for a permanent one.</param>
public sealed class RuntimeBuff(Buff buff, string instanceId, string[] audiences, string sourceId, double? ends) : Holding(buff.Id, instanceId, audiences)
{
    public Buff Buff => buff;
    public string SourceId => sourceId;
    public double AddTime { get; } = GameProcess.Current.Time;
    public double? Ends => ends;
}
