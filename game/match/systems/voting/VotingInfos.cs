namespace Tarnwick.Match.Systems;

/// <summary>What a vote decides: who defends himself, who of them leaves, or the last day.</summary>
public enum VotingTag { None, First, Second, LastDay }
