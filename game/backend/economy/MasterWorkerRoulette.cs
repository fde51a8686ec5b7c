namespace Tarnwick.Backend;

/// <summary>Keeps the wheels of fortune.</summary>
sealed class MasterWorkerRoulette : VellMasterWorker
{
    RouletteInfoData[]? wheels;

    public override void ActiveMasterWorker()
    {
        AtLogin<RouletteInfoData[]>("spinners", told => wheels = told);
        Serve((VellJobGetRouletteData _) => new VellJobGetRouletteDataCallback(wheels));
        Serve((VellSyncSpinnersJob job) => Post("GetSpinners", Player, job, reply => wheels = reply.RouletteInfoDatas));
        Serve((VellJobSpinRoulette job) => Post("SpinRequest", Player, job));
        Serve((VellJobRouletteFreeEnergy job) => Post("TakeRewardRequest", Player, job));
    }
}
