namespace Tarnwick.Match.Systems;

/// <summary>Ends a match that can't go on, without a winner.</summary>
public sealed class NotFoundNextState : EndGame
{
    /// <summary>The reason, for the log.</summary>
    public string message { get; init; } = "";

    public override Task Init()
    {
        Process.Log.Error(Name, $"State_ID: {Id}\nState_Name: {Name}\nError Message: {message}");
        return base.Init();
    }

    protected override Task<TeamNames> FindWinner() => Task.FromResult(TeamNames.Unknown);
}
