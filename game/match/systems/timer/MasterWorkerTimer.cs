namespace Tarnwick.Match.Systems;

/// <summary>
/// The countdown that players see. The server counts, and phones are told. <see cref="MasterWorkerDayNight"/> has another one for the length of a night.
/// </summary>
public sealed class MasterWorkerTimer : MasterWorkerNetworkAsync
{
    /// <summary>Seconds of pause that a moderator has each day, and the length of a pause when they are used up.</summary>
    const int PauseBudget = 361, ShortPause = 60;

    public readonly MasterWorkerEvent<TimerStartEvent> onTimerStartEvent = new();
    public readonly MasterWorkerEvent<TimerChangedEvent> onTimerChangedEvent = new();
    public readonly MasterWorkerEvent<TimerEndsEvent> onTimerEndsEvent = new();

    float fullTime;
    TimerTag tag;
    object? countdown;
    bool pauseRequest;
    int pauseRemainingTime;

    /// <summary>Seconds left.</summary>
    public float Timer { get; private set; } = 100;

    /// <summary>Also answered on phones, where nobody can act during a pause.</summary>
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetTimerDetail _) =>
            new MasterJobGetTimerDetailCallback(tag, Timer, pauseRemainingTime));
        return Task.CompletedTask;
    }

    public override Task ServerActiveMasterWorker()
    {
        ResetPauseTime();
        MasterJobManager.SubscriptJob(this, async (MasterJobStartTimer job) =>
        {
            await TimerStart(job.Time, job.Tag, job.Text, 0, job.ShowProgress);
            return new MasterJobStartTimerCallback(onTimerEndsEvent);
        });
        MasterJobManager.SubscriptJob<MasterJobTakeABreath>(this, TakeABreath);
        MasterJobManager.SubscriptJob(this, (MasterJobAddTimeToTimer job) =>
        {
            fullTime += job.ExtraTime;
            Timer += job.ExtraTime;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobBreakTimer _) =>
        {
            if (tag == TimerTag.Extra && countdown is not null) TimeEnds(tag);
        });
        MasterJobManager.SubscriptJob<MasterJobPauseRequest>(this, RequestPause);
        return Task.CompletedTask;
    }

    public void ResetPauseTime() => pauseRemainingTime = PauseBudget;

    /// <summary>Replaces a running countdown, whose end isn't announced.</summary>
    public Task TimerStart(float time, TimerTag timerTag, string text, int timeColorIndex, bool showProgress)
    {
        (fullTime, Timer, tag) = (time, time, timerTag);
        var mine = countdown = new();
        if (IsServer) Run(me => me.EachSecond(() => countdown == mine && Count()));
        return onTimerStartEvent.RaiseAndBroadcast(new(time, timerTag, text, timeColorIndex, showProgress));
    }

    bool Count()
    {
        if (Timer <= 0)
        {
            TimeEnds(tag);
            return false;
        }
        if (tag == TimerTag.Extra && pauseRemainingTime > 0) pauseRemainingTime--;
        SetTimer(fullTime, Timer - 1, tag);
        return true;
    }

    public void SetTimer(float fullTime, float time, TimerTag timerTag)
    {
        (this.fullTime, Timer) = (fullTime, time);
        onTimerChangedEvent.RaiseAndBroadcast(new(fullTime, time, timerTag)).Detach(this);
    }

    public void TimeEnds(TimerTag timerTag)
    {
        countdown = null;
        Timer = 0;
        onTimerEndsEvent.RaiseAndBroadcast(new(timerTag)).Detach(this);
    }

    async Task TakeABreath(MasterJobTakeABreath job)
    {
        if (pauseRequest)
        {
            await MasterJobManager.DoJob(new MasterJobMuteAllPlayers());
            var time = pauseRemainingTime > 0 ? pauseRemainingTime : ShortPause;
            await TimerStart(time, TimerTag.Extra, "", job.TextColorIndex, job.ShowProgress);
            await WaitTilEnd();
            pauseRequest = false;
        }
        await TimerStart(job.Time, TimerTag.Breath, job.Text, job.TextColorIndex, job.ShowProgress);
        await WaitForBreath();
    }

    async Task RequestPause(MasterJobPauseRequest job)
    {
        Process.Log.Info("Timer", "Request For Pause");
        if (pauseRequest) return;
        pauseRequest = true;
        await MasterJobManager.DoJob(new MasterJobCreateCustomPopup("ناظر بازی درخواست توقف بازی را داده است."));
    }

    Task WaitTilEnd() => Wait.Until(() => countdown is null);

    /// <summary>A short pause is over when it shows zero, a second before its countdown ends.</summary>
    Task WaitForBreath() => Wait.Until(() => Timer <= 0);
}
