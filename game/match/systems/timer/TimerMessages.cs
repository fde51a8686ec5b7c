namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Timer.Messages.MessageTimerStart", Direction.ToPhone)]
public sealed class MessageTimerStart : Message
{
    public float Time;
    public TimerTag TimerTag;
    public string Text = "";
    public int TextColorIndex;
    public bool ShowProgress;

    public override void Travel(Wire wire)
    {
        wire.Float(ref Time);
        wire.Enum(ref TimerTag);
        wire.Text(ref Text);
        wire.Int(ref TextColorIndex);
        wire.Bool(ref ShowProgress);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Timer.Messages.MessageTimerChanged", Direction.ToPhone)]
public sealed class MessageTimerChanged : Message
{
    public float FullTime, Time;
    public TimerTag TimerTag;

    public override void Travel(Wire wire)
    {
        wire.Float(ref FullTime);
        wire.Float(ref Time);
        wire.Enum(ref TimerTag);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Timer.Messages.MessageTimerEnds", Direction.ToPhone)]
public sealed class MessageTimerEnds : Message
{
    public TimerTag TimerTag;

    public override void Travel(Wire wire) => wire.Enum(ref TimerTag);
}
