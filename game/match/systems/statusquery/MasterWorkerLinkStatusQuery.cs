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

    public void CommandReceivedCallback(CommandEvent received)
    {
        var (name, data, sender) = received.Command;
        if (name == CommandNames.StatusQueryVote && Worker.Voting && data.Text("ControllerId") == sender) Ask(sender).Detach(this);
    }

    async Task Ask(string controllerId)
    {
        if (!(await MasterJobManager.DoJob(new MasterJobIsPlayerDead(controllerId))).IsDead) Worker.AddVoter(controllerId);
    }
}

/// <summary>Tells every phone who asks.</summary>
public sealed class MasterWorkerLinkStatusQueryNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void StatusQueryStartCallback(StatusQueryStartEvent told) => Send(new MessageStatusQueryStart());
    public void StatusQueryEndCallback(StatusQueryEndEvent told) => Send(new MessageStatusQueryEnd { Success = told.Success });
    public void StatusQueryVoterListChangedCallback(StatusQueryVoterListChangedEvent told) =>
        Send(new MessageStatusQueryVoterListChanged { Voters = told.Voters });

    void Send(Message message)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(message);
    }
}
