namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone what the server's timer does.</summary>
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

    /// <summary>What it counts down to. What is left of it, all hear each second.</summary>
    public override Task BringUpToDate(Player player)
    {
        if (running is not null) Tell(player.ConnectionId, running);
        return Task.CompletedTask;
    }
}
