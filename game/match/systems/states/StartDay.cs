namespace Tarnwick.Match.Systems;

/// <summary>Puts everybody on the line for all players again.</summary>
public sealed class StartDay : MatchState
{
    public override async Task Start()
    {
        await TakeABreath(3, colour: 1);
        await DoJob(new MasterJobChangeAllPlayersLine(LineName.Global));
    }
}
