namespace Tarnwick.Match.Server;

/// <summary>Puts players into the order in which they speak.</summary>
public sealed class MasterWorkerTalkingHead : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Orders the players by one of the known ways; an unknown one, or one that doesn't apply, gives way to another.</summary>
    public List<EntityPlayer> CalculateAlgorithm(
        int algorithmId, List<EntityPlayer> playerIds, string? lastTalkingHeadId, int nightCount, string speakTag) =>
        throw new NotImplementedException();
}
