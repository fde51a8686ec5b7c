namespace Tarnwick.Match.Systems;

/// <summary>Repeats on a phone what the server's timer tells.</summary>
public sealed class MasterWorkerLinkPreGameTime : MasterWorkerLink<MasterWorkerTimer>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageTimerStart>(this, told =>
            Worker.TimerStart(told.Time, told.TimerTag, told.Text, told.TextColorIndex, told.ShowProgress).Detach(this));
        MessageManager.SubscribeReusable<MessageTimerChanged>(this, told => Worker.SetTimer(told.FullTime, told.Time, told.TimerTag));
        MessageManager.SubscribeReusable<MessageTimerEnds>(this, told => Worker.TimeEnds(told.TimerTag));
    }

    /// <summary>Each day has pauses of its own.</summary>
    public void GoDay(GoDaySuccessEvent _) => Worker.ResetPauseTime();
}
