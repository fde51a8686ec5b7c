namespace Tarnwick.Match.Server;

/// <summary>Keeps one record of idleness for each player. Nobody is judged by them yet.</summary>
public sealed class MasterWorkerAFKManager : MasterWorkerNetworked
{
    PlayerAFKInfo[] playersAFKInfo = [];

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayerAFKInfo job) =>
            new MasterJobGetPlayerAFKInfoCallback(Array.Find(playersAFKInfo, info => info.ControllerId == job.ControllerId)));
        return Task.CompletedTask;
    }

    /// <summary>Begins the records, once, for everybody who sits at the table.</summary>
    public async Task Init()
    {
        if (playersAFKInfo.Length > 0) return;
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players ?? [];
        playersAFKInfo = [.. players.Select(static player => new PlayerAFKInfo(player.ConnectionId))];
    }
}

public sealed class MasterWorkerLinkAFKManager : MasterWorkerLink<MasterWorkerAFKManager>
{
    public void OnTimerEnd(TimerEndsEvent told)
    {
        if (Worker.IsServer && told.TimerTag == TimerTag.PreGame) Worker.Init().Detach(this);
    }
}
