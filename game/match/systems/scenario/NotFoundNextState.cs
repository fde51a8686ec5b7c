namespace Tarnwick.Match.Systems;

/// <summary>Where a match goes that can't go on: it ends in order, but nobody has won.</summary>
public sealed class NotFoundNextState : EndGame
{
    /// <summary>Why it can't.</summary>
    public string message { get; init; } = "";

    public override Task Init()
    {
        Process.Log.Error(Name, $"State_ID: {Id}\nState_Name: {Name}\nError Message: {message}");
        return base.Init();
    }

    protected override Task<TeamNames> FindWinner() => Task.FromResult(TeamNames.Unknown);
}
