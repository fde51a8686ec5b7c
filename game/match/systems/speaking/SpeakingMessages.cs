namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Speaking.Messages.MessageActiveSpeakingHuds", Direction.ToPhone)]
public sealed class MessageActiveSpeakingHuds : Message
{
    public string ControllerId = "";
    public bool NextButton;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Bool(ref NextButton);
    }
}

[Message("MessageSpeakingHudsTimersChanged", Direction.ToPhone)]
public sealed class MessageSpeakingHudsTimersChanged : Message
{
    public string ControllerId = "";
    public float Timer, Cooldown;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Float(ref Timer);
        wire.Float(ref Cooldown);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Speaking.Messages.MessageCommunicationActionActivation", Direction.ToPhone)]
public sealed class MessageCommunicationActionActivation : Message
{
    public bool CommunicationActionActivation;

    public override void Travel(Wire wire) => wire.Bool(ref CommunicationActionActivation);
}
