namespace Tarnwick.Match.Systems;

/// <summary>Decision of a vote: who has to defend himself, who of them has to leave, or the last day.</summary>
public enum VotingTag { None, First, Second, LastDay }
