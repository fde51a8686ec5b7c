namespace Tarnwick.Match.Systems;

/// <summary>On the server: hears who asks. On a phone: repeats the server's word.</summary>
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

/// <summary>Tells every phone who asks.</summary>
public sealed class MasterWorkerLinkStatusQueryNetwork : MatchNews
{
    public void StatusQueryStartCallback(StatusQueryStartEvent told) => TellAll(new MessageStatusQueryStart());
    public void StatusQueryEndCallback(StatusQueryEndEvent told) => TellAll(new MessageStatusQueryEnd { Success = told.Success });
    public void StatusQueryVoterListChangedCallback(StatusQueryVoterListChangedEvent told) =>
        TellAll(new MessageStatusQueryVoterListChanged { Voters = told.Voters });
}
