namespace Tarnwick.Match.Systems;

/// <summary>Whether a player's role card lies open on his phone.</summary>
public enum ShowStatus { Show, Hide }

public sealed record CharacterInformationObject
{
    public required CharacterNames characterName { get; init; }
    public required TeamNames team { get; init; }
    public EnumTeamGroups group { get; init; }
    public string displayName { get; init; } = "";

    public string icon { get; init; } = "";

    /// <summary>Explains the role to its player.</summary>
    public string information { get; init; } = "";

    /// <summary>Path of the template of the role's entity.</summary>
    public string entityObject { get; init; } = "";

    /// <summary>Abilities with which the role begins, if its abilities are scripted.</summary>
    public IReadOnlyList<string> starterAbilities { get; init; } = [];

    // Team and group of the role, and those that it only watches.

    public string belongGroup { get; init; } = "";
    public string belongTeam { get; init; } = "";
    public IReadOnlyList<string> belongTeamAdditive { get; init; } = [];
    public IReadOnlyList<string> belongGroupOnlyAudience { get; init; } = [];
    public IReadOnlyList<string> belongTeamOnlyAudience { get; init; } = [];
}
