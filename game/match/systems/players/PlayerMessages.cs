namespace Tarnwick.Match.Systems;

/// <summary>All seats, by group.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Players.Messages.MessagePlayersChanged", Direction.ToPhone)]
public sealed class MessagePlayersChanged : Message
{
    public Dictionary<PlayerTypeEnum, Player[]> Players = [];

    public override void Travel(Wire wire) => wire.Map(ref Players, 8,
        static (Wire wire, ref PlayerTypeEnum type) => wire.Enum(ref type),
        static (Wire wire, ref Player[] players) => wire.List(ref players, 24, Seat));

    static void Seat(Wire wire, ref Player player)
    {
        var told = wire.IsReading ? new("", 0, "", "", [], 0) : player;
        var connectionId = told.ConnectionId;
        var entityId = told.EntityId;
        var uniqId = told.UniqId;
        var displayName = told.DisplayName;
        var peerId = told.PeerId;
        CustomDynamicData[] data = [.. told.CustomData.data];
        wire.Text(ref connectionId);
        wire.Int(ref entityId);
        wire.Text(ref uniqId);
        wire.Text(ref displayName);
        wire.Int(ref peerId);
        wire.Data(ref data);
        if (wire.IsReading) player = new(connectionId, entityId, uniqId, displayName, data, peerId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Players.Messages.MessagePlayerUpdated", Direction.ToPhone)]
public sealed class MessagePlayerUpdated : Message
{
    public PlayerTypeEnum Type;
    public int EntityId, PeerId;
    public string ControllerId = "", DisplayName = "", UniqId = "";
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire)
    {
        wire.Enum(ref Type);
        wire.Int(ref EntityId);
        wire.Text(ref ControllerId);
        wire.Text(ref DisplayName);
        wire.Text(ref UniqId);
        wire.Int(ref PeerId);
        wire.Data(ref Data);
    }
}

/// <summary>Tells a joining phone who is dead.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Players.Messages.MessageSyncRemovedPlayers", Direction.ToPhone)]
public sealed class MessageSyncRemovedPlayers : Message
{
    public string[] DeadIds = [];

    public override void Travel(Wire wire) => wire.Texts(ref DeadIds);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Players.Message.MessageDeacCountChange", Direction.ToPhone)]
public sealed class MessageDeacCountChange : Message
{
    public Dictionary<TeamNames, PlayerDeadRelatedInfo> DeadNumber = [];

    public override void Travel(Wire wire) => wire.Map(ref DeadNumber, 12,
        static (Wire wire, ref TeamNames team) => wire.Enum(ref team),
        static (Wire wire, ref PlayerDeadRelatedInfo info) =>
        {
            var (count, day) = wire.IsReading ? new(0, 0) : info;
            wire.Int(ref count);
            wire.Int(ref day);
            info = new(count, day);
        });
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Players.Message.MessagePlayerDead", Direction.ToPhone)]
public sealed class MessagePlayerDead : Message
{
    public int EntityID;
    public string ControllerID = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityID);
        wire.Text(ref ControllerID);
    }
}
