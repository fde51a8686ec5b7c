namespace Tarnwick.Match.Systems;

/// <summary>Ends the match: announces the winner and lets everybody speak.</summary>
public class EndGame : MatchState
{
    public override async Task Start()
    {
        await DoJob(new MasterJobGameOver(await FindWinner(), Allocated: true));
        await SetVoices(await GetPlayers(alive: false), speaker: true, microphone: true);
        await DoJob(new MasterJobEndGame());
    }

    protected virtual async Task<TeamNames> FindWinner() => (await DoJob(new MasterJobCheckIfGameEnded())).Winner;

    public override IEnumerable<Fault> Faults() => NextStates is [] ? [] : ["no way leads on from the end of the match"];
}
