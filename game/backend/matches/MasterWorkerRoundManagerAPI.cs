namespace Tarnwick.Backend;

/// <summary>Loads the player's seasons.</summary>
sealed class MasterWorkerRoundManagerAPI : VellMasterWorker
{
    public override void ActiveMasterWorker() => Serve((VellGetLastRoundChangeInfoJob job) => Post("GetLastRoundStartInfo", Player, job));
}
