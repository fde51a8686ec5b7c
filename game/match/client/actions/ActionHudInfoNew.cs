namespace Tarnwick.Match.Client;

public enum ActionType
{
    NonTargetable, Targetable,

    /// <summary>Needs a choice from a list before the target.</summary>
    Group,
    BinarySwitch,
}

/// <summary>Where an action's button is shown. Penalties are hidden until a moderator opens them.</summary>
public enum ActionGroupEnum { CharacterAbility, Penalty }

public sealed record ActionHudInfoNew
{
    public required string faName { get; init; }

    /// <summary>Shown while the player chooses a target.</summary>
    public string descriptions { get; init; } = "";

    /// <summary>Shown after the choice; {0} is the target.</summary>
    public string chosen { get; init; } = "";
    public required VellResourcesImage defaultIcon { get; init; }
    public required Colour defaultColor { get; init; }

    /// <summary>The icon of a switch that is on.</summary>
    public VellResourcesImage? secondaryIcon { get; init; }
    public Colour secondaryColor { get; init; }
    public ActionType actionType { get; init; }
    public ActionGroupEnum actionGroupEnum { get; init; }

    /// <summary>Actions that the match server adds or cancels with this one.</summary>
    public ActionOperationDependenciesData[] links { get; init; } = [];

    /// <summary>Whether the action can't be withdrawn.</summary>
    public bool isFinal { get; init; }
}
