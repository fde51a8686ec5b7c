namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusQuery.Messages.MessageStatusQueryStart", Direction.ToPhone)]
public sealed class MessageStatusQueryStart : Message
{
    public override void Travel(Wire wire) { }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusQuery.Messages.MessageStatusQueryEnd", Direction.ToPhone)]
public sealed class MessageStatusQueryEnd : Message
{
    public bool Success;

    public override void Travel(Wire wire) => wire.Bool(ref Success);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusQuery.Messages.MessageStatusQueryVoterListChanged", Direction.ToPhone)]
public sealed class MessageStatusQueryVoterListChanged : Message
{
    public string[] Voters = [];

    public override void Travel(Wire wire) => wire.Texts(ref Voters);
}
