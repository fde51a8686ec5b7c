namespace Tarnwick.Match.Server;

/// <summary>A scenario: the states of a match, and the ways between them.</summary>
public class BaseDynamicStateMachine : Asset
{
    public IReadOnlyList<StateInfo> StatesInfo { get; init; } = [];
    public int startStateIndex { get; init; }

    /// <summary>Where the match goes when no way out of a state holds, or more than one.</summary>
    public int notFoundStateIndex { get; init; }

    /// <summary>Seconds to count down after a pause.</summary>
    public int unPausingDuration { get; init; } = 3;
}
