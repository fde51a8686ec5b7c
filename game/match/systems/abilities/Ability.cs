namespace Tarnwick.Match.Systems;

/// <summary>
/// A role's ability. Its template's name is its id, and each entity that has it has a copy of its own. Its scripts run with the entity as self and the copy as
/// target.
/// </summary>
public sealed class Ability : Component
{
    public string Id => Object.Template?.Name ?? Object.Name;
    public Getter<string> type { get; init; } = "";

    // For huds.

    public Getter<string> displayName { get; init; } = "";
    public string icon { get; init; } = "";
    public Getter<string> point { get; init; } = "";

    /// <summary>The stat that counts how often the ability can still be used.</summary>
    public Stat? primaryStat { get; init; }

    /// <summary>Shared by abilities that belong together.</summary>
    public Getter<string> relatedTag { get; init; } = "";

    /// <summary>Copied for each use of the ability.</summary>
    public Template? trigger { get; init; }

    /// <summary>Players who can be chosen as target; null for an ability without one.</summary>
    public AbilityTargetSelectionInfo? targetSelection { get; init; }

    public Getter<bool> hasCoolDown { get; init; } = false;

    /// <summary>Seconds before the ability can be used for the first time, and between two uses.</summary>
    public Getter<double> coolDown { get; init; } = 0;

    // Run when an entity gets the ability, and when it loses it.

    public InstructionList OnEnquipInstructions { get; init; } = [];
    public InstructionList OnDeEnquipInstructions { get; init; } = [];

    public ConditionList conditionsInvisibility { get; init; } = [];
    public ConditionList enablingCondition { get; init; } = [];
    public ConditionList conditionUse { get; init; } = [];

    /// <summary>Runs at each use, with the copied trigger as target.</summary>
    public InstructionList triggerBranch { get; init; } = [];

    public Getter<bool> canReset { get; init; } = false;
    public ConditionList conditionReset { get; init; } = [];
    public InstructionList resetBranch { get; init; } = [];
}

/// <summary>An ability that an entity has.</summary>
/// <param name="ability">The entity's own copy.</param>
public sealed class RuntimeAbility(Ability ability, string instanceId, string owner, double? coolDown) : Holding(ability.Id, instanceId, [owner])
{
    public Ability Ability => ability;

    /// <summary>Seconds between two uses; null without a limit.</summary>
    public double? CoolDown => coolDown;

    /// <summary>When the ability was last used, or else when it was given.</summary>
    public double UseTime { get; internal set; } = GameProcess.Current.Time;

    /// <summary>Seconds until the ability can be used.</summary>
    public double Rest
    {
        get => Math.Max(0, UseTime + coolDown - GameProcess.Current.Time ?? 0);
        internal set => UseTime = GameProcess.Current.Time + value - (coolDown ?? 0);
    }
}
