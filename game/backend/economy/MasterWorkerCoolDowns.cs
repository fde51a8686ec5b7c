namespace Tarnwick.Backend;

/// <summary>Keeps the cool-downs of the player's rewards.</summary>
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
