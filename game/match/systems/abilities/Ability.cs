namespace Tarnwick.Match.Systems;

/// <summary>
/// What a role can do. Its template's name is its id, and each entity that has it has a copy of its own. Its scripts run with the
/// entity as self and the copy as target.
/// </summary>
public sealed class Ability : Component
{
    public string Id => Object.Template?.Name ?? Object.Name;
    public Getter<string> type { get; init; } = "";

    // How huds show it.

    public Getter<string> displayName { get; init; } = "";
    public string icon { get; init; } = "";
    public Getter<string> point { get; init; } = "";

    /// <summary>The stat that tells how often it can still be used.</summary>
    public Stat? primaryStat { get; init; }

    /// <summary>Abilities that belong together share it.</summary>
    public Getter<string> relatedTag { get; init; } = "";

    /// <summary>What each use is a copy of.</summary>
    public Template? trigger { get; init; }

    /// <summary>Whom it can be aimed at; none for an ability without target.</summary>
    public AbilityTargetSelectionInfo? targetSelection { get; init; }

    public Getter<bool> hasCoolDown { get; init; } = false;

    /// <summary>The seconds before it can be used again, or for the first time.</summary>
    public Getter<double> coolDown { get; init; } = 0;

    // When it is given, and when it is taken away.

    public InstructionList OnEnquipInstructions { get; init; } = [];
    public InstructionList OnDeEnquipInstructions { get; init; } = [];

    public ConditionList conditionsInvisibility { get; init; } = [];
    public ConditionList enablingCondition { get; init; } = [];
    public ConditionList conditionUse { get; init; } = [];

    /// <summary>Runs at each use, with the use as target.</summary>
    public InstructionList triggerBranch { get; init; } = [];

    public Getter<bool> canReset { get; init; } = false;
    public ConditionList conditionReset { get; init; } = [];
    public InstructionList resetBranch { get; init; } = [];
}

/// <summary>An ability that an entity has.</summary>
/// <param name="ability">Its own copy.</param>
public sealed class RuntimeAbility(Ability ability, string instanceId, string owner, double? coolDown) : Holding(ability.Id, instanceId, [owner])
{
    public Ability Ability => ability;

    /// <summary>The seconds between two uses, if there must be any.</summary>
    public double? CoolDown => coolDown;

    /// <summary>When it was last used; before that, when it was given.</summary>
    public double UseTime { get; internal set; } = GameProcess.Current.Time;

    /// <summary>The seconds before it can be used.</summary>
    public double Rest
    {
        get => Math.Max(0, UseTime + coolDown - GameProcess.Current.Time ?? 0);
        internal set => UseTime = GameProcess.Current.Time + value - (coolDown ?? 0);
    }
}
