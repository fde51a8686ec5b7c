namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone about the server's timer.</summary>
public sealed class MasterWorkerLinkPreGameTimeNetwork : MatchNews
{
    MessageTimerStart? running;

    public void TimerStartCallback(TimerStartEvent e) => TellAll(running = new()
    {
        Time = e.Time, TimerTag = e.TimerTag, Text = e.Text, TextColorIndex = e.TextColorIndex, ShowProgress = e.ShowProgress,
    });

    public void TimerChangeCallback(TimerChangedEvent e) =>
        TellAll(new MessageTimerChanged { FullTime = e.FullTime, Time = e.Timer, TimerTag = e.TimerTag });

    public void TimerEndsCallback(TimerEndsEvent e)
    {
        running = null;
        TellAll(new MessageTimerEnds { TimerTag = e.TimerTag });
    }

    /// <summary>Sends the countdown's purpose; the seconds come by themselves.</summary>
    public override Task BringUpToDate(Player player)
    {
        if (running is not null) Tell(player.ConnectionId, running);
        return Task.CompletedTask;
    }
}
