namespace Tarnwick.Match.Systems;

/// <summary>What the players do in turn.</summary>
public enum TurnTag { None, Speaking, Voting }

/// <summary>What a round of turns is for.</summary>
public enum TurnTitle { None, FirstDay, Speaking, Challenge, Defense, LastWord, LastDay, FirstVote, SecondVote }

/// <summary>Why somebody speaks out of turn.</summary>
public enum InterruptType { LastWord, Extra, Reward }

/// <summary>When a player last had the floor; the turn is the number of nights begun by then, -1 if he never spoke.</summary>
public sealed record PlayerLastSpeakingTurnData(string UniqueId, int TurnNumber, TurnTitle TurnTitle);
