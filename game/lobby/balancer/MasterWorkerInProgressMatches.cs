namespace Tarnwick.Lobby.Balancer;

public sealed record AgentAddedEvent(int Level) : IMasterWorkerArgs;
public sealed record AgentRemovedEvent : IMasterWorkerArgs;
public sealed record InProgressMatchesRefreshedEvent(InProgressMatchInfo[] Infos) : IMasterWorkerArgs;
public sealed record JoinInProgressMatchFailedEvent(string MatchId) : IMasterWorkerArgs;

public readonly record struct MasterJobRefreshInProgressMatches(string UniqId) : IMasterJobArgs;

public readonly record struct MasterJobJoinInProgressMatch(string UniqId, string MatchId)
    : IMasterJobArgs;

/// <summary>The running matches, for players who may watch them.</summary>
public sealed class MasterWorkerInProgressMatches : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<AgentAddedEvent> onAgentAddedEvent = new();
    public readonly MasterWorkerEvent<AgentRemovedEvent> onAgentRemovedEvent = new();
    public readonly MasterWorkerEvent<InProgressMatchesRefreshedEvent> onMatchesRefreshedEvent = new();
    public readonly MasterWorkerEvent<JoinInProgressMatchFailedEvent> onJoinMatchFailed = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobRefreshInProgressMatches job) =>
        {
            // The backend only counts the visit; the load balancer sends the matches.
            VellApi.GetInProgressMatches().Detach(this);
            await MasterJobManager.DoJob(new MasterJobSendCustomCommand(job.UniqId, CustomCommandNames.RefreshInProgressMatches));
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobJoinInProgressMatch job) =>
        {
            await MasterJobManager.DoJob(new MasterJobSendCustomCommand(
                job.UniqId, CustomCommandNames.JoinInProgressMatch, new CustomDynamicData("MatchId", job.MatchId)));
        });
        return Task.CompletedTask;
    }
}

public sealed class MasterWorkerLinkInProgressMatches : MasterWorkerLink<MasterWorkerInProgressMatches>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageAgentRefreshMatches>(this, list => Worker.onMatchesRefreshedEvent.Raise(new(list.Infos)));
        MessageManager.SubscribeReusable<MessageAgentAdded>(this, added => Worker.onAgentAddedEvent.Raise(new(added.Level)));
        MessageManager.SubscribeReusable<MessageAgentRemoved>(this, _ => Worker.onAgentRemovedEvent.Raise(new()));
        MessageManager.SubscribeReusable<MessageFailedToJoinMatch>(this, failed => Worker.onJoinMatchFailed.Raise(new(failed.MatchId)));
    }
}
