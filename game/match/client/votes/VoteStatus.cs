namespace Tarnwick.Match.Client;

/// <summary>How the vote on a candidate stands: not begun, running, or over with or without a defence.</summary>
public enum VoteStatus { NoTarget, Target, Defense, NoDefense }
