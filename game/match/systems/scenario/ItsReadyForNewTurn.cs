namespace Tarnwick.Match.Systems;

/// <summary>Marks the start of a turn. The transition to it from <see cref="MakeReadyForNewTurn"/> starts a new day in the match's log.</summary>
public sealed class ItsReadyForNewTurn : BaseState;
