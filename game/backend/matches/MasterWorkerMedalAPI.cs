namespace Tarnwick.Backend;

/// <summary>Knows which score is worth which medal.</summary>
sealed class MasterWorkerMedalAPI : VellMasterWorker
{
    MedalInfo[]? medals;

    public override void ActiveMasterWorker()
    {
        AtLogin<MedalInfo[]>("medals_score", told => medals = told);
        Serve((VellGetMedalInfoJob _) => new VellGetMedalInfoJobCallback(medals));
    }
}
