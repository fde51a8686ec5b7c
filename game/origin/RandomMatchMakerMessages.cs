namespace Tarnwick.Origin;

/// <summary>The player has joined the queue for a map.</summary>
[Message("LoadBalancing_Origin.Scripts.MasterWorkers.Maps.Messages.MessagePlayerAddedToMatchMakerSuccess", Direction.ToPhone)]
public sealed class MessagePlayerAddedToMatchMakerSuccess : Message
{
    public float Time;

    /// <summary>Number of the map.</summary>
    public int Id;

    /// <summary>The deck as JSON.</summary>
    public string Deck = "";

    /// <summary>The expected waiting time in seconds.</summary>
    public float QueuePrediction, FastQueuePrediction;

    public override void Travel(Wire wire)
    {
        wire.Float(ref Time);
        wire.Int(ref Id);
        wire.Text(ref Deck);
        wire.Float(ref QueuePrediction);
        wire.Float(ref FastQueuePrediction);
    }
}

/// <summary>Messages about the queue that contain only the player concerned.</summary>
public abstract class MessageMatchMakerNotice : Message
{
    public float Time;
    public string Id = "";

    public override void Travel(Wire wire)
    {
        wire.Float(ref Time);
        wire.Text(ref Id);
    }
}

[Message("LoadBalancing_Origin.Scripts.MasterWorkers.Maps.Messages.MessagePlayerAddedToMatchMakerFailed", Direction.ToPhone)]
public sealed class MessagePlayerAddedToMatchMakerFailed : MessageMatchMakerNotice;

[Message("LoadBalancing_Origin.Scripts.MasterWorkers.Maps.Messages.MessagePlayerRemovedToMatchMakerSuccess", Direction.ToPhone)]
public sealed class MessagePlayerRemovedToMatchMakerSuccess : MessageMatchMakerNotice;

[Message("LoadBalancing_Origin.Scripts.MasterWorkers.Maps.Messages.MessagePlayerRemovedToMatchMakerFailed", Direction.ToPhone)]
public sealed class MessagePlayerRemovedToMatchMakerFailed : MessageMatchMakerNotice;

[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.RandomMatchMaker.MessageReceivedMessageFromRandomMatch", Direction.ToPhone)]
public sealed class MessageReceivedMessageFromRandomMatch : Message
{
    public string UniqId = "", DisplayName = "", Message = "";
    public int MapId;

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref DisplayName);
        wire.Int(ref MapId);
        wire.Text(ref Message);
    }
}

/// <summary>The number of waiting players.</summary>
[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.RandomMatchMaker.MessageQueuePlayerCountChangedEvent", Direction.ToPhone)]
public sealed class MessageQueuePlayerCountChangedEvent : Message
{
    public int MapId, Count;

    public override void Travel(Wire wire)
    {
        wire.Int(ref MapId);
        wire.Int(ref Count);
    }
}

/// <summary>The outfits of the waiting players.</summary>
[Message("Queue.Company", Direction.ToPhone)]
public sealed class MessageQueueCompany : Message
{
    public string[] Outfits = [];

    public override void Travel(Wire wire) => wire.Texts(ref Outfits);
}
