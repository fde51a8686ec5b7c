namespace Tarnwick.Match.Systems;

/// <summary>Whether players speak or are voted on in turn.</summary>
public enum TurnTag { None, Speaking, Voting }

/// <summary>The purpose of a round.</summary>
public enum TurnTitle { None, FirstDay, Speaking, Challenge, Defense, LastWord, LastDay, FirstVote, SecondVote }

/// <summary>Why a player speaks out of turn.</summary>
public enum InterruptType { LastWord, Extra, Reward }

/// <summary>When a player last spoke. The turn number is that of nights started by then, or -1 if he hasn't spoken.</summary>
public sealed record PlayerLastSpeakingTurnData(string UniqueId, int TurnNumber, TurnTitle TurnTitle);
