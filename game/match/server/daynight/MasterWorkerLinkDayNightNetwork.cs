namespace Tarnwick.Match.Server;

/// <summary>Tells every phone that it is day or night, and how long the night still lasts.</summary>
public sealed class MasterWorkerLinkDayNightNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void GoNightSuccessCallback(GoNightSuccessEvent e) =>
        Send(new MessageGoNightSuccess { NightCount = e.NightCount, ActiveActions = e.ActiveActions });

    public void GoDaySuccessCallback(GoDaySuccessEvent e) => Send(new MessageGoDaySuccess { NightCount = e.NightCount });

    public void NightTimerChangesCallback(NightTimerChangesEvent e) => Send(new MessageNightTimeChanges { NightTimer = e.Timer });

    /// <summary>A phone that comes later must know how many nights have passed.</summary>
    public void PlayerConnectedCallback(NetworkConnectionConnected phone) => Tell(phone.UniqId).Detach(this);

    async Task Tell(string uniqId)
    {
        var (isNight, nights, actions) = await MasterJobManager.DoJob(new MasterJobIsNight());
        if (nights == 0) return;
        Worker.LinesHandler.SendToPlayer(uniqId, isNight
            ? new MessageGoNightSuccess { NightCount = nights, ActiveActions = actions }
            : new MessageGoDaySuccess { NightCount = nights });
    }

    void Send(Message message)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(message);
    }
}
