namespace Tarnwick.Backend;

/// <summary>Keeps the scores at which medals begin.</summary>
sealed class MasterWorkerMedalAPI : VellMasterWorker
{
    MedalInfo[]? medals;

    public override void ActiveMasterWorker()
    {
        AtLogin<MedalInfo[]>("medals_score", told => medals = told);
        Serve((VellGetMedalInfoJob _) => new VellGetMedalInfoJobCallback(medals));
    }
}
