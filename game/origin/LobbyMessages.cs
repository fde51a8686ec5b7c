using static Tarnwick.Origin.LobbyFields;

namespace Tarnwick.Origin;

static class LobbyFields
{
    public static void Text(Wire wire, ref string text) => wire.Text(ref text);
}

/// <summary>The player has joined the lobby.</summary>
[Message("LoadBalancing_Origin.Scripts.MasterWorkers.CustomMatch.Messages.MessageJoinLobbySuccess", Direction.ToPhone)]
public sealed class MessageJoinLobbySuccess : Message
{
    public string LobbyName = "", LobbyId = "";
    public LobbySetting LobbySetting = new();
    public CustomDynamicData[] CustomData = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyName);
        wire.Text(ref LobbyId);
        wire.Enum(ref LobbySetting.Type);
        wire.Text(ref LobbySetting.Setup);
        wire.Text(ref LobbySetting.Deck);
        wire.Text(ref LobbySetting.Segment);
        wire.Int(ref LobbySetting.MapId);
        wire.Int(ref LobbySetting.MaxPlayer);
        wire.Int(ref LobbySetting.MinPlayer);
        wire.Int(ref LobbySetting.MinWatchMan);
        wire.Int(ref LobbySetting.MaxWatchMan);
        wire.Bool(ref LobbySetting.HavePassword);
        wire.Text(ref LobbySetting.Password);
        wire.Bool(ref LobbySetting.HaveGroupLimit);
        wire.Text(ref LobbySetting.TargetGroupLimit);
        wire.Bool(ref LobbySetting.CanStart);
        wire.Data(ref CustomData);
    }
}

[Message("LoadBalancing_Origin.Scripts.MasterWorkers.CustomMatch.Messages.MessageJoinLobbyFailed", Direction.ToPhone)]
public sealed class MessageJoinLobbyFailed : Message
{
    public string LobbyId = "", UniqId = "", ErrorMessage = "";
    public CustomMatchErrors Errors;

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.Text(ref UniqId);
        wire.Enum(ref Errors);
        wire.Text(ref ErrorMessage);
    }
}

public abstract class MessageLeaveLobby : Message
{
    public string UniqId = "", LobbyId = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref LobbyId);
    }
}

[Message("LoadBalancing_Origin.Scripts.MasterWorkers.CustomMatch.Messages.MessageLeaveLobbySuccess", Direction.ToPhone)]
public sealed class MessageLeaveLobbySuccess : MessageLeaveLobby;

[Message("LoadBalancing_Origin.Scripts.MasterWorkers.CustomMatch.Messages.MessageLeaveLobbyFailed", Direction.ToPhone)]
public sealed class MessageLeaveLobbyFailed : MessageLeaveLobby;

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageCreateMatchFailed", Direction.ToPhone)]
public sealed class MessageCreateMatchFailed : Message
{
    public string UniqId = "";

    public override void Travel(Wire wire) => wire.Text(ref UniqId);
}

/// <summary>Sends the settings in an order of its own.</summary>
[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageLobbySettingChanged", Direction.ToPhone)]
public sealed class MessageLobbySettingChanged : Message
{
    public string LobbyId = "";
    public LobbySetting LobbySetting = new();

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.Enum(ref LobbySetting.Type);
        wire.Text(ref LobbySetting.Password);
        wire.Text(ref LobbySetting.Segment);
        wire.Text(ref LobbySetting.Setup);
        wire.Text(ref LobbySetting.Deck);
        wire.Bool(ref LobbySetting.HavePassword);
        wire.Bool(ref LobbySetting.HaveGroupLimit);
        wire.Text(ref LobbySetting.TargetGroupLimit);
        wire.Int(ref LobbySetting.MapId);
        wire.Int(ref LobbySetting.MaxPlayer);
        wire.Int(ref LobbySetting.MinPlayer);
        wire.Int(ref LobbySetting.MinWatchMan);
        wire.Int(ref LobbySetting.MaxWatchMan);
        wire.Bool(ref LobbySetting.CanStart);
    }
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageLobbyCustomDataChanged", Direction.ToPhone)]
public sealed class MessageLobbyCustomDataChanged : Message
{
    public string LobbyId = "";
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.Data(ref Data);
    }
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageLobbyPlayerCustomDataChanged", Direction.ToPhone)]
public sealed class MessageLobbyPlayerCustomDataChanged : Message
{
    public string LobbyId = "";
    public LobbyPlayerInfo[] PlayerInfos = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.List(ref PlayerInfos, 12, LobbyPlayerInfo.Travel);
    }
}

/// <summary>A member's new rank: 0 owner, 1 helper, 2 guest.</summary>
public abstract class MessageLobbyPlayerStatus : Message
{
    public string LobbyId = "", PlayerId = "";
    public int Status;

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.Text(ref PlayerId);
        wire.Int(ref Status);
    }
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageLobbyPlayerPromoted", Direction.ToPhone)]
public sealed class MessageLobbyPlayerPromoted : MessageLobbyPlayerStatus;

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageLobbyPlayerDemoted", Direction.ToPhone)]
public sealed class MessageLobbyPlayerDemoted : MessageLobbyPlayerStatus;

/// <summary>The ranks of all members, and the key that this one needs for commands that require a rank.</summary>
[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessagePlayerStatusesChanged", Direction.ToPhone)]
public sealed class MessagePlayerStatusesChanged : Message
{
    public string LobbyId = "", PermissionKey = "";
    public Dictionary<string, int> Statuses = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.Text(ref PermissionKey);
        wire.Map(ref Statuses, 8, Text, static (Wire wire, ref int status) => wire.Int(ref status));
    }
}

/// <summary>The lobby's members, and who has joined and left, by id and name.</summary>
[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageMatchPlayersChanged", Direction.ToPhone)]
public sealed class MessageMatchPlayersChanged : Message
{
    public LobbyPlayerGroupInfo[] LobbyPlayerGroupInfos = [];
    public Dictionary<string, string> Joined = [], Leaved = [];
    public bool Kick;

    public override void Travel(Wire wire)
    {
        wire.List(ref LobbyPlayerGroupInfos, 16, LobbyPlayerGroupInfo.Travel);
        wire.Map(ref Joined, 8, Text, Text);
        wire.Map(ref Leaved, 8, Text, Text);
        wire.Bool(ref Kick);
    }
}

/// <summary>The owner's request to start the match was accepted.</summary>
[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageMatchStarted", Direction.ToPhone)]
public sealed class MessageMatchStarted : Message
{
    public string LobbyId = "";

    public override void Travel(Wire wire) => wire.Text(ref LobbyId);
}

[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageMatchStartFailed", Direction.ToPhone)]
public sealed class MessageMatchStartFailed : Message
{
    public string LobbyId = "";
    public CustomMatchErrors ErrorCode;

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.Enum(ref ErrorCode);
    }
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessagePlayerIdle", Direction.ToPhone)]
public sealed class MessagePlayerIdle : Message
{
    public string UniqId = "";

    public override void Travel(Wire wire) => wire.Text(ref UniqId);
}

[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageCustomLobbySendMessage", Direction.ToPhone)]
public sealed class MessageCustomLobbySendMessage : Message
{
    public string UniqId = "", DisplayName = "", Message = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref DisplayName);
        wire.Text(ref Message);
    }
}

/// <summary>Players removed from the lobby, by id and name.</summary>
[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageLobbyIgnoredListChanged", Direction.ToPhone)]
public sealed class MessageLobbyIgnoredListChanged : Message
{
    public string LobbyId = "";
    public Dictionary<string, string> IgnoredList = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyId);
        wire.Map(ref IgnoredList, 8, Text, Text);
    }
}

[Message("Assets.ServerSide.LoadBalancing_Player.Scripts.MasterWorkerMessages.CustomMatch.MessagePlayerReadyStateChanged", Direction.ToPhone)]
public sealed class MessagePlayerReadyStateChanged : Message
{
    /// <summary>Despite its name, the lobby's id.</summary>
    public string LobbyName = "";
    public Dictionary<string, bool> ReadyStats = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref LobbyName);
        wire.Map(ref ReadyStats, 5, Text, static (Wire wire, ref bool ready) => wire.Bool(ref ready));
    }
}
