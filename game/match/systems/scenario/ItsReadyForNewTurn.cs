namespace Tarnwick.Match.Systems;

/// <summary>Marks the beginning of a turn; coming here from the state before it opens a new group in the match's log.</summary>
public sealed class ItsReadyForNewTurn : BaseState;
