/*
 * Holds the events in the life of a request, from the opening of requests through setting and
 * accepting to the reset. MasterWorkerLinkPlayerRequest drives it, calling it when a message
 * arrives, a player answers or a turn begins or ends.
 */
namespace Tarnwick.Match.Server;

/// <summary>Keeps what players ask of each other by day. A phone's copy repeats what the server's announces.</summary>
public sealed class MasterWorkerPlayerRequest : MasterWorkerNetworked, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<StartActveRequestEvent> onStartActiveRequestEvent = new();
    public readonly MasterWorkerEvent<SetPlayerRequestEvent> onPlayerRequestSetEvent = new();
    public readonly MasterWorkerEvent<EndActiveRequestEvent> onPlayerRequestsResetEvent = new();
    public readonly MasterWorkerEvent<AcceptRequestEvent> onPlayerRequestAcceptEvent = new();

    public void AddEntity(IEntity entity) { }
    public void RemoveEntity(IEntity entity) { }

    /// <summary>
    /// The maker asks and the acceptor answers; the link passes on an answer only when the acceptor
    /// sent it.
    /// </summary>
    public Task<IPlayerRequest?> SetPlayerRequest(
        int entityId, string makerControllerId, string acceptorControllerId, int requestId, SyncInfo syncInfo, CustomDynamicData[] data) =>
        throw new NotImplementedException();

    /// <summary>
    /// The link calls this when a turn to speak ends, and only on the server.
    /// </summary>
    public Task ResetAllRequests() => throw new NotImplementedException();
    public void RemoveRequest(string makerControllerId) => throw new NotImplementedException();
}
