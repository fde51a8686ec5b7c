namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerPlayerRequest requests = new();
    readonly MasterWorkerPlayerSleep sleep = new();

    void BindRequests()
    {
        var requestLink = new MasterWorkerLinkPlayerRequest();
        var requestNetwork = new MasterWorkerLinkPlayerRequestNetwork();
        var sleepNetwork = new MasterWorkerLinkPlayerSleepNetwork();
        requests.Links = [requestLink];
        sleep.Links = [new MasterWorkerLinkPlayerSleep()];
        network.Links = [.. network.Links, requestNetwork, sleepNetwork];

        requests.onPlayerRequestSetEvent.Add(requestNetwork.SetPlayerRequestCallback);
        requests.onStartActiveRequestEvent.Add(requestNetwork.ActiveRequestCallback);
        requests.onPlayerRequestsResetEvent.Add(requestNetwork.DeActiveRequestCallback);
        requests.onPlayerRequestAcceptEvent.Add(requestNetwork.AcceptRequestCallback);
        turns.onTurnSpeakPlayerStartEvent.Add(requestLink.StartTurnToSpeakCallback);
        turns.onTurnSpeakPlayerEndEvent.Add(requestLink.EndTurnToSpeakCallback);
        command.onCommandReceivedEvent.Add(requestLink.CommandReceivedCallback);
        sleep.EventEntitySleepChanged.Add(sleepNetwork.OnPlayerSleepChangeCallback);
    }
}
