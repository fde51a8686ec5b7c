/*
 * Keeps a record of silent speaking turns per player on the match server. The link calls Init when
 * the pre-game timer ends, which creates the records. After each speaking turn it calls
 * CheckPlayerLastTurnSpeaking, which passes them to ModuleCheckMicrophoneData only while
 * AFKIsActive is true.
 */
namespace Tarnwick.Match.Systems;

/// <summary>A player was found to be idle.</summary>
public sealed record EventAFKDetected(string ControllerId) : IMasterWorkerArgs;

/// <summary>Counts each player's idle turns.</summary>
public sealed class MasterWorkerAFKManager : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<EventAFKDetected> onAFKDetectedEvent = new();

    PlayerAFKInfo[] playersAFKInfo = [];

    /// <summary>Whether silent turns are counted. Switched off so far.</summary>
    static bool AFKIsActive => false;

    public override Task ServerActiveMasterWorker()
    {
        ModulesHandler = new(new ModuleCheckMicrophoneData());
        // Reads the field when the job comes, so records that Init makes later are found; until
        // then, or for an unknown id, Info is null.
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayerAFKInfo job) =>
            new MasterJobGetPlayerAFKInfoCallback(Array.Find(playersAFKInfo, info => info.ControllerId == job.ControllerId)));
        return Task.CompletedTask;
    }

    /// <summary>Creates the records once, for everybody at the table.</summary>
    public async Task Init()
    {
        // A repeated call keeps the counts so far. If no players were found before, the array is
        // still empty and this call tries again.
        if (playersAFKInfo.Length > 0) return;
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players ?? [];
        playersAFKInfo = [.. players.Select(static player => new PlayerAFKInfo(player.ConnectionId))];
    }

    public async Task CheckPlayerLastTurnSpeaking(string controllerId)
    {
        // ModulesHandler is set in ServerActiveMasterWorker, which has to run first.
        if (AFKIsActive) await ModulesHandler!.ModuleRequest(new ModuleCheckMicrophoneDataArgs(playersAFKInfo, controllerId));
    }
}

public sealed class MasterWorkerLinkAFKManager : MasterWorkerLink<MasterWorkerAFKManager>
{
    public void OnTimerEnd(TimerEndsEvent told)
    {
        if (Worker.IsServer && told.TimerTag == TimerTag.PreGame) Worker.Init().Detach(this);
    }

    public void OnPlayerSpeakingTurnEnded(TurnSpeakPlayerEndEvent told)
    {
        if (Worker.IsServer) Worker.CheckPlayerLastTurnSpeaking(told.ControllerId).Detach(this);
    }
}
