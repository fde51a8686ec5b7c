namespace Tarnwick.Match.Systems;

/// <summary>Whether a player's role card lies open on his phone.</summary>
public enum ShowStatus { Show, Hide }

/// <summary>What a role is.</summary>
public sealed record CharacterInformationObject
{
    public required CharacterNames characterName { get; init; }
    public required TeamNames team { get; init; }
    public EnumTeamGroups group { get; init; }
    public string displayName { get; init; } = "";

    /// <summary>The picture that stands for it.</summary>
    public string icon { get; init; } = "";

    /// <summary>What its player should know, and look forward to.</summary>
    public string information { get; init; } = "";

    /// <summary>The path of the template of its entity.</summary>
    public string entityObject { get; init; } = "";

    /// <summary>The abilities with which it begins, if scripts tell what it can do.</summary>
    public IReadOnlyList<string> starterAbilities { get; init; } = [];

    // The circles of players to which the role belongs, or which it only watches.

    public string belongGroup { get; init; } = "";
    public string belongTeam { get; init; } = "";
    public IReadOnlyList<string> belongTeamAdditive { get; init; } = [];
    public IReadOnlyList<string> belongGroupOnlyAudience { get; init; } = [];
    public IReadOnlyList<string> belongTeamOnlyAudience { get; init; } = [];
}
