namespace Tarnwick.Match.Systems;

/// <summary>Tells a phone whether its player hears and is heard, and in which room. True mutes.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.CommunicationLocal.Messages.MessageSetCommunicationIo", Direction.ToPhone)]
public sealed class MessageSetCommunicationIo : Message
{
    public int EntityId;
    public bool Speaker, Microphone;
    public string RoomName = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Bool(ref Speaker);
        wire.Bool(ref Microphone);
        wire.Text(ref RoomName);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ChannelManager.Messages.MessageChannelChange", Direction.ToPhone)]
public sealed class MessageChannelChange : Message
{
    public string ControllerId = "";
    public GameChannel GameChannel;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Enum(ref GameChannel);
    }
}

/// <summary>Tells the server which voice connection is this player's: the one that sent the same key.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.InGameCommunicate.MasterWorkers.VoicePlayerManager.Messages.MessageMapPlayerUniqId", Direction.ToServer)]
public sealed class MessageMapPlayerUniqId : Message
{
    public string CommunicationId = "", UniqId = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref CommunicationId);
        wire.Text(ref UniqId);
    }
}
