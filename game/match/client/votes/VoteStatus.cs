namespace Tarnwick.Match.Client;

/// <summary>How the vote on a candidate stands: not begun, running, or over with or without a defence.</summary>
public enum VoteStatus { NoTarget, Target, Defense, NoDefense }

/// <summary>The colour in which a state of the vote is shown.</summary>
public sealed record CoupleData(VoteStatus Man, Colour Woman);
