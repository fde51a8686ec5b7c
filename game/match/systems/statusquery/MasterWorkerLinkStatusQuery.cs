namespace Tarnwick.Match.Systems;

/// <summary>On the server, takes the players' requests; on a phone, follows the server.</summary>
public sealed class MasterWorkerLinkStatusQuery : MasterWorkerLink<MasterWorkerStatusQuery>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageStatusQueryStart>(this, _ => Worker.StartVoting());
        MessageManager.SubscribeReusable<MessageStatusQueryEnd>(this, message => Worker.EndVoting(message.Success));
        MessageManager.SubscribeReusable<MessageStatusQueryVoterListChanged>(this, message => Worker.SetVoters(message.Voters));
    }

    public void Ask(Player asker, CustomDynamicDataHandler data)
    {
        if (Worker.Voting) Worker.AddVoter(asker.ConnectionId);
    }
}

/// <summary>Tells every phone which players ask for the state of the game.</summary>
public sealed class MasterWorkerLinkStatusQueryNetwork : MatchNews
{
    /// <summary>Players who have asked; null while no query is open.</summary>
    string[]? asking;

    public void StatusQueryStartCallback(StatusQueryStartEvent told)
    {
        asking = [];
        TellAll(new MessageStatusQueryStart());
    }

    public void StatusQueryEndCallback(StatusQueryEndEvent told)
    {
        asking = null;
        TellAll(new MessageStatusQueryEnd { Success = told.Success });
    }

    public void StatusQueryVoterListChangedCallback(StatusQueryVoterListChangedEvent told) =>
        TellAll(new MessageStatusQueryVoterListChanged { Voters = asking = told.Voters });

    public override Task BringUpToDate(Player player)
    {
        if (asking is null) return Task.CompletedTask;
        Tell(player.ConnectionId, new MessageStatusQueryStart());
        Tell(player.ConnectionId, new MessageStatusQueryVoterListChanged { Voters = asking });
        return Task.CompletedTask;
    }
}
