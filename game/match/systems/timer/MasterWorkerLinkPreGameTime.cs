namespace Tarnwick.Match.Systems;

/// <summary>Follows the server's timer on a phone.</summary>
public sealed class MasterWorkerLinkPreGameTime : MasterWorkerLink<MasterWorkerTimer>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageTimerStart>(this, told =>
            Worker.TimerStart(told.Time, told.TimerTag, told.Text, told.TextColorIndex, told.ShowProgress).Detach(this));
        MessageManager.SubscribeReusable<MessageTimerChanged>(this, told => Worker.SetTimer(told.FullTime, told.Time, told.TimerTag));
        MessageManager.SubscribeReusable<MessageTimerEnds>(this, told => Worker.TimeEnds(told.TimerTag));
    }

    /// <summary>Moderators' pauses are limited for each day.</summary>
    public void GoDay(GoDaySuccessEvent _) => Worker.ResetPauseTime();
}
