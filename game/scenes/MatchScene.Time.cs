namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerTimer timer = new();
    readonly MasterWorkerDayNight dayNight = new() { Links = [new MasterWorkerLinkDayNight()] };

    void BindTime()
    {
        var timerLink = new MasterWorkerLinkPreGameTime();
        var timerNetwork = new MasterWorkerLinkPreGameTimeNetwork();
        var dayNightNetwork = new MasterWorkerLinkDayNightNetwork();
        timer.Links = [timerLink];
        network.Links = [.. network.Links, timerNetwork, dayNightNetwork];

        timer.onTimerStartEvent.Add(timerNetwork.TimerStartCallback);
        timer.onTimerChangedEvent.Add(timerNetwork.TimerChangeCallback);
        timer.onTimerEndsEvent.Add(timerNetwork.TimerEndsCallback);
        dayNight.onGoNightSuccessEvent.Add(dayNightNetwork.GoNightSuccessCallback);
        dayNight.onGoDaySuccessEvent.Add(dayNightNetwork.GoDaySuccessCallback);
        dayNight.onGoDaySuccessEvent.Add(timerLink.GoDay);
        dayNight.onNightTimerChangesSuccessEvent.Add(dayNightNetwork.NightTimerChangesCallback);
    }
}
