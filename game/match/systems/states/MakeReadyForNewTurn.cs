namespace Tarnwick.Match.Systems;

/// <summary>Counts the new day. Leads straight on to <see cref="ItsReadyForNewTurn"/>.</summary>
public sealed class MakeReadyForNewTurn : MatchState
{
    public override Task Start() => DoJob(new MasterJobChangeDay(1));
}
