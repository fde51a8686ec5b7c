namespace Tarnwick.Lobby.Origin;

/// <summary>What a phone asks of the load balancer once it is connected.</summary>
public static class CustomCommandNames
{
    public const string
        SendMessageToRandom = nameof(SendMessageToRandom),

        CreateLobby = nameof(CreateLobby),
        JoinLobby = nameof(JoinLobby),
        LeaveLobby = nameof(LeaveLobby),
        RefreshMatchList = nameof(RefreshMatchList),
        StartMatch = nameof(StartMatch),
        KickPlayer = nameof(KickPlayer),
        SetReadyState = nameof(SetReadyState),
        AddLobbyIgnoreId = nameof(AddLobbyIgnoreId),
        RemoveLobbyIgnoreId = nameof(RemoveLobbyIgnoreId),
        SendMessageToLobby = nameof(SendMessageToLobby),
        ChangePlayerGroup = nameof(ChangePlayerGroup),
        ChangeLobbySetting = nameof(ChangeLobbySetting),
        ChangePlayerCustomData = nameof(ChangePlayerCustomData),
        LobbyCustomDataChanged = nameof(LobbyCustomDataChanged),
        LobbyPlayerPromote = nameof(LobbyPlayerPromote),
        LobbyPlayerDemote = nameof(LobbyPlayerDemote),

        RefreshInProgressMatches = nameof(RefreshInProgressMatches),
        JoinInProgressMatch = nameof(JoinInProgressMatch),

        /// <summary>Whoever was shown the running matches wants to play himself.</summary>
        JoinRandom = nameof(JoinRandom);
}

/// <summary>Sends a command to the load balancer; its answer, if there is one, comes as a message later.</summary>
public readonly record struct MasterJobSendCustomCommand(string UniqId, string Command, params CustomDynamicData[] Data)
    : IMasterJobArgs;

public sealed record SendCustomCommandEvent(string UniqId, string CustomCommand, CustomDynamicDataHandler DataHandler) : IMasterWorkerArgs;

/// <summary>A command on its way. The id in it is what the phone says, and proves nothing.</summary>
[Message("LoadBalancing_Origin.Scripts.MasterWorkers.CustomCommand.Message.MessageReceivedCustomCommand", Direction.ToServer)]
public sealed class MessageReceivedCustomCommand : Message
{
    public string UniqId = "", CustomCommand = "";
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref CustomCommand);
        wire.Data(ref Data);
    }
}

public sealed class MasterWorkerCustomCommand : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SendCustomCommandEvent> onCustomCommandSendEvent = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSendCustomCommand job) =>
        {
            onCustomCommandSendEvent.Raise(new(job.UniqId, job.Command, new(job.Data)));
        });
        return Task.CompletedTask;
    }
}

/// <summary>Brings commands to the connection.</summary>
public sealed class MasterWorkerLinkCustomCommand : MasterWorkerLink<MasterWorkerClientNetwork>
{
    public void SendCustomCommandCallback(SendCustomCommandEvent sent) => Worker.SendMessageToOrigin(new MessageReceivedCustomCommand
    {
        UniqId = sent.UniqId, CustomCommand = sent.CustomCommand, Data = [.. sent.DataHandler.data],
    });
}
