namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerTimer timer = new();
    readonly MasterWorkerDayNight dayNight = new() { Links = [new MasterWorkerLinkDayNight()] };
    readonly MasterWorkerLinkPreGameTimeNetwork timerNetwork = new();
    readonly MasterWorkerLinkDayNightNetwork dayNightNetwork = new();

    void BindTime()
    {
        var timerLink = new MasterWorkerLinkPreGameTime();
        timer.Links = [timerLink];

        timer.onTimerStartEvent.Add(timerNetwork.TimerStartCallback);
        timer.onTimerChangedEvent.Add(timerNetwork.TimerChangeCallback);
        timer.onTimerEndsEvent.Add(timerNetwork.TimerEndsCallback);
        dayNight.onGoNightSuccessEvent.Add(dayNightNetwork.GoNightSuccessCallback);
        dayNight.onGoDaySuccessEvent.Add(dayNightNetwork.GoDaySuccessCallback);
        dayNight.onGoDaySuccessEvent.Add(timerLink.GoDay);
        dayNight.onNightTimerChangesSuccessEvent.Add(dayNightNetwork.NightTimerChangesCallback);
    }
}
