namespace Tarnwick.Origin;

/// <summary>Commands from a connected phone to the load balancer.</summary>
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

        // A spectator wants to play.
        JoinRandom = nameof(JoinRandom);
}

/// <summary>A phone's command. The id in it is only a claim.</summary>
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
