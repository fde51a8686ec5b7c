namespace Tarnwick.Match.Client;

public enum ActionType
{
    NonTargetable, Targetable,

    /// <summary>Something has to be chosen from a list before the target.</summary>
    Group,
    BinarySwitch,
}

/// <summary>Where an action's button stands. Penalties are put away until a moderator asks for them.</summary>
public enum ActionGroupEnum { CharacterAbility, Penalty }

/// <summary>How a phone shows an action.</summary>
public sealed record ActionHudInfoNew
{
    public required string faName { get; init; }

    /// <summary>What is asked of the player while he chooses.</summary>
    public string descriptions { get; init; } = "";

    /// <summary>What he is told when he has chosen; {0} is whom.</summary>
    public string chosen { get; init; } = "";
    public required VellResourcesImage defaultIcon { get; init; }
    public required Colour defaultColor { get; init; }

    /// <summary>How a switch looks that is on.</summary>
    public VellResourcesImage? secondaryIcon { get; init; }
    public Colour secondaryColor { get; init; }
    public ActionType actionType { get; init; }
    public ActionGroupEnum actionGroupEnum { get; init; }

    /// <summary>Which others come or go with it, on the match server.</summary>
    public ActionOperationDependenciesData[] links { get; init; } = [];

    /// <summary>It can't be taken back.</summary>
    public bool isFinal { get; init; }
}
