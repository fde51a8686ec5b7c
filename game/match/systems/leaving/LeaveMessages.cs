namespace Tarnwick.Match.Systems;

[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerLeaveController.Messages.MessageDisconnectedPlayersChanged", Direction.ToPhone)]
public sealed class MessageDisconnectedPlayersChanged : Message
{
    public PlayerDisconnectInfo[] DisconnectedPlayers = [];

    public override void Travel(Wire wire) => wire.List(ref DisconnectedPlayers, 20, Info);

    static void Info(Wire wire, ref PlayerDisconnectInfo player)
    {
        var told = wire.IsReading ? new("") : player;
        var connected = told.Connected;
        var left = told.Left;
        var dead = told.Freeze;
        var kicked = told.Kicked;
        var timer = told.Timer;
        var uniqId = told.UniqId;
        var reasonId = told.ReasonId;
        var reasonTitle = told.ReasonTitle;
        wire.Bool(ref connected);
        wire.Bool(ref left);
        wire.Bool(ref dead);
        wire.Bool(ref kicked);
        wire.Float(ref timer);
        wire.Text(ref uniqId);
        wire.Int(ref reasonId);
        wire.Text(ref reasonTitle);
        if (wire.IsReading) player = new(uniqId)
        {
            Connected = connected, Left = left, Freeze = dead, Kicked = kicked, Timer = timer, ReasonId = reasonId, ReasonTitle = reasonTitle,
        };
    }
}

[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.SafeToLeave.Messasges.MessageGameIsSafeToLeave", Direction.ToPhone)]
public sealed class MessageGameIsSafeToLeave : Message
{
    public string ControllerId = "";
    public int Reason;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref Reason);
    }
}
