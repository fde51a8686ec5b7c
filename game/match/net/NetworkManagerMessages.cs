namespace Tarnwick.Match.Net;

/// <summary>A phone introduces its player to the match server.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers._NetworkManager.Messages.MessageUserConnectionData", Direction.ToServer)]
public sealed class MessageUserConnectionData : Message
{
    /// <summary>Most characters that our phones need for an id, a name, and its player's looks.</summary>
    public const int LongestId = 100, LongestName = 40, LongestCustom = 4000;

    public string DeviceId = "", UniqId = "", DisplayName = "";
    public CustomDynamicData[] CustomData = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref DeviceId);
        wire.Text(ref UniqId);
        wire.Text(ref DisplayName);
        wire.Data(ref CustomData);
    }
}

/// <summary>The match server has admitted the phone, and tells it its player's id.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers._NetworkManager.Messages.MessageSetControllerId", Direction.ToPhone)]
public sealed class MessageSetControllerId : Message
{
    public string OwnerId = "";

    public override void Travel(Wire wire) => wire.Text(ref OwnerId);
}

/// <summary>The player has joined from another window: this one has to close.</summary>
[Message("MessageSeatTaken", Direction.ToPhone)]
public sealed class MessageSeatTaken : Message
{
    public override void Travel(Wire wire) { }
}
