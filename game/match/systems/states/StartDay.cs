namespace Tarnwick.Match.Systems;

/// <summary>Lets everybody hear again what is said to all.</summary>
public sealed class StartDay : MatchState
{
    public override async Task Start()
    {
        await TakeABreath(3, colour: 1);
        await DoJob(new MasterJobChangeAllPlayersLine(LineName.Global));
    }
}
