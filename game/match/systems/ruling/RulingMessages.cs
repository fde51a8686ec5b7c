namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Ruling.Messages.MessageNightCommand", Direction.ToServer)]
public sealed class MessageNightCommand : Message
{
    public override void Travel(Wire wire) { }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Ruling.Messages.MessageDayCommand", Direction.ToServer)]
public sealed class MessageDayCommand : Message
{
    public override void Travel(Wire wire) { }
}

/// <summary>A moderator's command about what a player hears, or about whether the others hear him.</summary>
public abstract class MessageSetActiveCommunication : Message
{
    public string ControllerId = "";
    public int EntityId;
    public bool Active;

    /// <summary>The message's fields as a command's data.</summary>
    public CustomDynamicDataHandler Data
    {
        get => new([new("ControllerId", ControllerId), new("EntityId", EntityId), new("Active", Active)]);
        init
        {
            ControllerId = value.Text("ControllerId");
            EntityId = value.Int("EntityId");
            Active = value.Bool("Active");
        }
    }

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Bool(ref Active);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Ruling.Messages.MessageSetActiveCommunicationReceiverCommand", Direction.ToServer)]
public sealed class MessageSetActiveCommunicationReceiverCommand : MessageSetActiveCommunication;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Ruling.Messages.MessageSetActiveCommunicationSenderCommand", Direction.ToServer)]
public sealed class MessageSetActiveCommunicationSenderCommand : MessageSetActiveCommunication;
