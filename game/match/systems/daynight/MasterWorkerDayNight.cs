namespace Tarnwick.Match.Systems;

/// <summary>Switches between day and night, on the server by jobs, on phones by its messages.</summary>
public sealed class MasterWorkerDayNight : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GoNightSuccessEvent> onGoNightSuccessEvent = new();
    public readonly MasterWorkerEvent<OnEndNightEvent> onEndNightEvent = new();
    public readonly MasterWorkerEvent<GoDaySuccessEvent> onGoDaySuccessEvent = new();
    public readonly MasterWorkerEvent<NightTimerChangesEvent> onNightTimerChangesSuccessEvent = new();

    Routine? countdown;
    int nightCount;
    bool isNight, activeActions;

    /// <summary>Seconds left of the night.</summary>
    public float NightTimer { get; private set; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGoNight job) =>
        {
            GoNight(job);
            return new MasterJobGoNightCallback(onEndNightEvent);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGoDay _) =>
        {
            GoDay();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobIsNight _) => new MasterJobIsNightCallback(isNight, nightCount, activeActions));
        MasterJobManager.SubscriptJob(this, (MasterJobDayDetail _) => new MasterJobDayDetailCallback(nightCount, activeActions, isNight));
        return Task.CompletedTask;
    }

    /// <summary>Starts the next night, even during another one. It doesn't end when its time is over, only with the day.</summary>
    void GoNight(MasterJobGoNight night)
    {
        countdown?.Stop();
        activeActions = night.ActiveActions;
        NightTimer = night.Time;
        countdown = Run(me => me.EachSecond(Count));
        GoNightSuccess(night.IsCounted ? nightCount + 1 : nightCount, activeActions);
    }

    bool Count()
    {
        if (NightTimer > 0)
        {
            SetNightTimer(NightTimer - 1);
            return true;
        }
        onEndNightEvent.RaiseAndBroadcast(new()).Detach(this);
        return false;
    }

    void GoDay()
    {
        countdown?.Stop();
        NightTimer = 0;
        GoDaySuccess(nightCount);
    }

    public void GoNightSuccess(int nightCount, bool activeActions)
    {
        (this.nightCount, isNight) = (nightCount, true);
        onGoNightSuccessEvent.RaiseAndBroadcast(new(nightCount, activeActions)).Detach(this);
    }

    public void GoDaySuccess(int nightCount)
    {
        (this.nightCount, isNight) = (nightCount, false);
        onGoDaySuccessEvent.RaiseAndBroadcast(new(nightCount)).Detach(this);
    }

    public void SetNightTimer(float timer)
    {
        NightTimer = timer;
        onNightTimerChangesSuccessEvent.Raise(new(timer));
    }
}
