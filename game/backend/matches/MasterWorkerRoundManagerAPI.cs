namespace Tarnwick.Backend;

/// <summary>Asks about the seasons.</summary>
sealed class MasterWorkerRoundManagerAPI : VellMasterWorker
{
    public override void ActiveMasterWorker() => Serve((VellGetLastRoundChangeInfoJob job) => Post("GetLastRoundStartInfo", Player, job));
}
