namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageSetPlayerTurn", Direction.ToPhone)]
public sealed class MessageSetPlayerTurn : Message
{
    public string ControllerId = "";
    public int EntityId;
    public float Time;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Float(ref Time);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageCancelPlayerTurn", Direction.ToPhone)]
public sealed class MessageCancelPlayerTurn : Message
{
    public string ControllerId = "";
    public int EntityId;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageTurnTimerChanged", Direction.ToPhone)]
public sealed class MessageTurnTimerChanged : Message
{
    public float Timer;

    public override void Travel(Wire wire) => wire.Float(ref Timer);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageStartPlayerSpeakingTurn", Direction.ToPhone)]
public sealed class MessageStartPlayerSpeakingTurn : Message
{
    public string ControllerId = "";
    public int EntityId;
    public bool ChallengePermission, CommunicationActive;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Bool(ref ChallengePermission);
        wire.Bool(ref CommunicationActive);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageEndPlayerSpeakingTurn", Direction.ToPhone)]
public sealed class MessageEndPlayerSpeakingTurn : Message
{
    public string ControllerId = "";
    public int EntityId;
    public bool ChallengePermission;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Bool(ref ChallengePermission);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageStartTurning", Direction.ToPhone)]
public sealed class MessageStartTurning : Message
{
    public TurnTag Tag;
    public TurnTitle Title;
    public string StartControllerId = "", NextControllerId = "";
    public bool ShowDirection;
    public string[] QueueList = [];

    public override void Travel(Wire wire)
    {
        wire.Enum(ref Tag);
        wire.Enum(ref Title);
        wire.Text(ref StartControllerId);
        wire.Text(ref NextControllerId);
        wire.Bool(ref ShowDirection);
        wire.Texts(ref QueueList);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageEndTurning", Direction.ToPhone)]
public sealed class MessageEndTurning : Message
{
    public TurnTag Tag;
    public TurnTitle Title;

    public override void Travel(Wire wire)
    {
        wire.Enum(ref Tag);
        wire.Enum(ref Title);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.TurnManager.Messages.MessageDrawPlayerDirection", Direction.ToPhone)]
public sealed class MessageDrawPlayerDirection : Message
{
    public string[] QueueList = [];

    public override void Travel(Wire wire) => wire.Texts(ref QueueList);
}
