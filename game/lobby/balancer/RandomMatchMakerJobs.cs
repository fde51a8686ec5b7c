namespace Tarnwick.Lobby.Balancer;

public readonly record struct MasterJobIsPlayerInMatchQueue : IMasterJobArgs<MasterJobIsPlayerInMatchQueueCallback>;
public readonly record struct MasterJobIsPlayerInMatchQueueCallback(bool InMatchQueue) : IMasterJobCallback;

/// <summary>Sends a chat message to all players in the same queue.</summary>
public readonly record struct MasterJobSendMessageToQueue(string UniqId, string DisplayName, int MapId, string Message)
    : IMasterJobArgs;
