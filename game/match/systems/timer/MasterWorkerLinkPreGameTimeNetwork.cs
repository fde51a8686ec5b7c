namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone what the server's timer does.</summary>
public sealed class MasterWorkerLinkPreGameTimeNetwork : MatchNews
{
    public void TimerStartCallback(TimerStartEvent e) => TellAll(new MessageTimerStart
    {
        Time = e.Time, TimerTag = e.TimerTag, Text = e.Text, TextColorIndex = e.TextColorIndex, ShowProgress = e.ShowProgress,
    });

    public void TimerChangeCallback(TimerChangedEvent e) =>
        TellAll(new MessageTimerChanged { FullTime = e.FullTime, Time = e.Timer, TimerTag = e.TimerTag });

    public void TimerEndsCallback(TimerEndsEvent e) => TellAll(new MessageTimerEnds { TimerTag = e.TimerTag });
}
