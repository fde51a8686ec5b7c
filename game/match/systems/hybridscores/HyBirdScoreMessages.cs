namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.HyBirdScore.Messages.MessageHyBirdScoreAdded", Direction.ToPhone)]
public sealed class MessageHyBirdScoreAdded : Message
{
    public int EntityId;
    public string Id = "", AbilityId = "";
    public float Value, LimitScore, TotalScore;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref Id);
        wire.Float(ref Value);
        wire.Text(ref AbilityId);
        wire.Float(ref LimitScore);
        wire.Float(ref TotalScore);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.HyBirdScore.Messages.MessageHyBirdScoreChangedValue", Direction.ToPhone)]
public sealed class MessageHyBirdScoreChangedValue : Message
{
    public int EntityId;
    public string Id = "", AbilityId = "";
    public float Value;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref Id);
        wire.Float(ref Value);
        wire.Text(ref AbilityId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.HyBirdScore.Messages.MessageHyBirdScoreRemoved", Direction.ToPhone)]
public sealed class MessageHyBirdScoreRemoved : Message
{
    public int EntityId;
    public string Id = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref Id);
    }
}
