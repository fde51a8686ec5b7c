namespace Tarnwick.Match.Systems;

/// <summary>The part of the match's data that phones may know.</summary>
[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.InGameData.Messages.MessageInGameDataChanged", Direction.ToPhone)]
public sealed class MessageInGameDataChanged : InGameDataMessage;

/// <summary>For one phone that has just joined.</summary>
[Message("ServerSide.Scripts.MasterWorkers.InGameData.Messages.MessageInGameDataSyncForPlayer", Direction.ToPhone)]
public sealed class MessageInGameDataSyncForPlayer : InGameDataMessage;

public abstract class InGameDataMessage : Message
{
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire) => wire.Data(ref Data);
}
