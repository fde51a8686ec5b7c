namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerPlayerRequest requests = new();
    readonly MasterWorkerPlayerSleep sleep = new();
    readonly MasterWorkerLinkPlayerRequestNetwork requestNetwork = new();
    readonly MasterWorkerLinkPlayerSleepNetwork sleepNetwork = new();

    void BindRequests()
    {
        var requestLink = new MasterWorkerLinkPlayerRequest();
        requests.Links = [requestLink];
        sleep.Links = [new MasterWorkerLinkPlayerSleep()];

        requests.onPlayerRequestSetEvent.Add(requestNetwork.SetPlayerRequestCallback);
        requests.onStartActiveRequestEvent.Add(requestNetwork.ActiveRequestCallback);
        requests.onPlayerRequestsResetEvent.Add(requestNetwork.DeActiveRequestCallback);
        requests.onPlayerRequestAcceptEvent.Add(requestNetwork.AcceptRequestCallback);
        turns.onTurnSpeakPlayerStartEvent.Add(requestLink.StartTurnToSpeakCallback);
        turns.onTurnSpeakPlayerEndEvent.Add(requestLink.EndTurnToSpeakCallback);
        command.On(CommandNames.SetPlayerRequest, From.TheLiving, requestLink.Ask, senderKey: "EntityId");
        command.On(CommandNames.AcceptPlayerRequest, From.TheLiving, requestLink.Accept, senderKey: "RequestAcceptor");
        command.On(CommandNames.RejectPlayerRequest, From.TheLiving, requestLink.Reject, senderKey: "RequestAcceptor");
        sleep.EventEntitySleepChanged.Add(sleepNetwork.OnPlayerSleepChangeCallback);
    }
}
