namespace Tarnwick.Backend;

/// <summary>Knows what the player must wait for.</summary>
sealed class MasterWorkerCoolDowns : VellMasterWorker
{
    CoolDownInfo[]? coolDowns;

    public override void ActiveMasterWorker()
    {
        AtLogin<CoolDownInfo[]>("cooldowns", told => coolDowns = told);
        Serve((VellJobSyncCoolDowns job) => Post<VellJobSyncCoolDownsCallback>("GetCoolDowns", Player, job, (reply, _) =>
            MasterBroadcast.Broadcast(new VellSyncCoolDownsEvent(coolDowns = reply.CoolDownInfos))));
        Serve((VellJobGetCoolDowns _) => new VellJobGetCoolDownsCallback(coolDowns));
    }
}
