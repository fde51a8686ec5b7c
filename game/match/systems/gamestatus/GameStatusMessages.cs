namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.GameStatus.Messages.MessageGameStatusChanged", Direction.ToPhone)]
public sealed class MessageGameStatusChanged : Message
{
    public GameStatusTag Tag;
    public string Message = "";

    public override void Travel(Wire wire)
    {
        wire.Enum(ref Tag);
        wire.Text(ref Message);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.GameStatus.Messages.MessageStatusMessageChanged", Direction.ToPhone)]
public sealed class MessageStatusMessageChanged : Message
{
    public string Message = "";

    public override void Travel(Wire wire) => wire.Text(ref Message);
}

[Message("MessageGameVisualEffectChanged", Direction.ToPhone)]
public sealed class MessageGameVisualEffectChanged : Message
{
    public GameVisualEffectTag Tag;

    public override void Travel(Wire wire) => wire.Enum(ref Tag);
}
