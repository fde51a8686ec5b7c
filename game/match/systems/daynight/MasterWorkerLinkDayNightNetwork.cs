namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone that it is day or night, and how long the night still lasts.</summary>
public sealed class MasterWorkerLinkDayNightNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void GoNightSuccessCallback(GoNightSuccessEvent e) =>
        Send(new MessageGoNightSuccess { NightCount = e.NightCount, ActiveActions = e.ActiveActions });

    public void GoDaySuccessCallback(GoDaySuccessEvent e) => Send(new MessageGoDaySuccess { NightCount = e.NightCount });

    public void NightTimerChangesCallback(NightTimerChangesEvent e) => Send(new MessageNightTimeChanges { NightTimer = e.Timer });

    void Send(Message message)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(message);
    }
}
