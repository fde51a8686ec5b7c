namespace Tarnwick.Match.Systems;

/// <summary>What phones may know of the match's data.</summary>
[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.InGameData.Messages.MessageInGameDataChanged", Direction.ToPhone)]
public sealed class MessageInGameDataChanged : Message
{
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire) => wire.Data(ref Data);
}
