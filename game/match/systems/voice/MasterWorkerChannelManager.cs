namespace Tarnwick.Match.Systems;

/// <summary>Moves players between everybody's channel of the day and the Mafia's of the night. It doesn't decide who hears whom.</summary>
public sealed class MasterWorkerChannelManager : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<ChannelChangeEvent> OnChangeChannel = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobChangeChannel job) =>
            new MasterJobChangeChannelCallback(await ChangeChannel(job.ControllerId, job.GameChannel)));
        return Task.CompletedTask;
    }

    /// <summary>Returns false when the player's team may not use the channel. A phone believes its server.</summary>
    public async Task<bool> ChangeChannel(string controllerId, GameChannel channel)
    {
        if (IsServer && !await IsLegal(controllerId, channel))
        {
            Process.Log.Info("Channel", $"Cant Join To Channel: {channel}");
            return false;
        }
        if (IsServer) OnChangeChannel.Raise(new(controllerId, channel));
        else await OnChangeChannel.RaiseAndBroadcast(new(controllerId, channel));
        return true;
    }

    static async Task<bool> IsLegal(string controllerId, GameChannel channel) =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(controllerId))).Entity?.Character.team switch
        {
            TeamNames.Citizen => channel != GameChannel.Night_Mafia,
            TeamNames.Mafia => true,
            _ => false,
        };
}

public sealed class MasterWorkerLinkChannelManager : MasterWorkerLink<MasterWorkerChannelManager>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageChannelChange>(this, message =>
        Worker.ChangeChannel(message.ControllerId, message.GameChannel).Detach(this));
}

public sealed class MasterWorkerLinkChannelManagerNetwork : MatchNews
{
    public void OnChangeChannel(ChannelChangeEvent told) =>
        Tell(told.ControllerId, new MessageChannelChange { ControllerId = told.ControllerId, GameChannel = told.GameChannel });
}
