namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.DayNightManager.Messages.MessageGoNightSuccess", Direction.ToPhone)]
public sealed class MessageGoNightSuccess : Message
{
    public int NightCount;
    public bool ActiveActions;

    public override void Travel(Wire wire)
    {
        wire.Int(ref NightCount);
        wire.Bool(ref ActiveActions);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.DayNightManager.Messages.MessageGoDaySuccess", Direction.ToPhone)]
public sealed class MessageGoDaySuccess : Message
{
    public int NightCount;

    public override void Travel(Wire wire) => wire.Int(ref NightCount);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.DayNightManager.Messages.MessageNightTimeChanges", Direction.ToPhone)]
public sealed class MessageNightTimeChanges : Message
{
    public float NightTimer;

    public override void Travel(Wire wire) => wire.Float(ref NightTimer);
}
