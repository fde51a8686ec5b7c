namespace Tarnwick.Match.Client;

/// <summary>State of the vote on a candidate: not started, running, or ended with or without a defence.</summary>
public enum VoteStatus { NoTarget, Target, Defense, NoDefense }

/// <summary>The colour for a state of the vote.</summary>
public sealed record CoupleData(VoteStatus Man, Colour Woman);
