namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone what the server's timer does.</summary>
public sealed class MasterWorkerLinkPreGameTimeNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void TimerStartCallback(TimerStartEvent e) => Send(new MessageTimerStart
    {
        Time = e.Time, TimerTag = e.TimerTag, Text = e.Text, TextColorIndex = e.TextColorIndex, ShowProgress = e.ShowProgress,
    });

    public void TimerChangeCallback(TimerChangedEvent e) =>
        Send(new MessageTimerChanged { FullTime = e.FullTime, Time = e.Timer, TimerTag = e.TimerTag });

    public void TimerEndsCallback(TimerEndsEvent e) => Send(new MessageTimerEnds { TimerTag = e.TimerTag });

    void Send(Message message)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(message);
    }
}
