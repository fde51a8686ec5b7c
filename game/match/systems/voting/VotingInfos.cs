namespace Tarnwick.Match.Systems;

/// <summary>What a vote decides: who has to defend himself, who of them has to leave, or the last day.</summary>
public enum VotingTag { None, First, Second, LastDay }
