namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessageStartVoting", Direction.ToPhone)]
public sealed class MessageStartVoting : Message
{
    public bool VotingTime = true;
    public string[] TargetsControllerIds = [];
    public VotingTag Tag;

    public override void Travel(Wire wire)
    {
        wire.Bool(ref VotingTime);
        wire.Texts(ref TargetsControllerIds);
        wire.Enum(ref Tag);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessageEndVoting", Direction.ToPhone)]
public sealed class MessageEndVoting : Message
{
    public bool VotingTime;
    public string[] DefensePlayers = [];

    public override void Travel(Wire wire)
    {
        wire.Bool(ref VotingTime);
        wire.Texts(ref DefensePlayers);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessageStartVotingForSpecificPlayer", Direction.ToPhone)]
public sealed class MessageStartVotingForSpecificPlayer : Message
{
    public int EntityId;
    public string ControllerId = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref ControllerId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessageEndVotingForSpecificPlayer", Direction.ToPhone)]
public sealed class MessageEndVotingForSpecificPlayer : Message
{
    public string ControllerId = "";
    public bool HaveDefense;
    public float DelayRemoveVotes;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Bool(ref HaveDefense);
        wire.Float(ref DelayRemoveVotes);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessagePlayerVoteAdded", Direction.ToPhone)]
public sealed class MessagePlayerVoteAdded : Message
{
    public int EntityId, VoterEntityId, Count;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Int(ref VoterEntityId);
        wire.Int(ref Count);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessagePlayerVoterRemoved", Direction.ToPhone)]
public sealed class MessagePlayerVoterRemoved : Message
{
    public int EntityId, VoterEntityId, Count;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Int(ref VoterEntityId);
        wire.Int(ref Count);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessagePlayerVoteReset", Direction.ToPhone)]
public sealed class MessagePlayerVoteReset : Message
{
    public int EntityId;

    public override void Travel(Wire wire) => wire.Int(ref EntityId);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessageVoteChanged", Direction.ToPhone)]
public sealed class MessageVoteChanged : Message
{
    public int EntityId;

    /// <summary>The player for whom he votes; -1 for nobody.</summary>
    public int VoterEntityId;
    public bool Reset;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Int(ref VoterEntityId);
        wire.Bool(ref Reset);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessageVoteTargetChanges", Direction.ToPhone)]
public sealed class MessageVoteTargetChanges : Message
{
    public int TargetEntityId;
    public string TargetControllerId = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref TargetEntityId);
        wire.Text(ref TargetControllerId);
    }
}

/// <summary>Tells a joining phone the voters of each candidate, by entity id.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerVote.Messages.MessageSyncVotes", Direction.ToPhone)]
public sealed class MessageSyncVotes : Message
{
    public Dictionary<int, int[]> Data = [];
    public string[] TargetsControllerIds = [];
    public VotingTag Tag;

    /// <summary>Seconds at the end of a turn in which votes no longer count.</summary>
    public float Offset;

    public override void Travel(Wire wire)
    {
        wire.Map(ref Data, 6,
            static (Wire wire, ref int candidate) => wire.Int(ref candidate),
            static (Wire wire, ref int[] voters) => wire.Ints(ref voters));
        wire.Texts(ref TargetsControllerIds);
        wire.Enum(ref Tag);
        wire.Float(ref Offset);
    }
}
