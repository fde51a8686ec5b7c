namespace Tarnwick.Backend;

/// <summary>Knows the match to which the player may return, and asks for the tables at which the next ones begin.</summary>
sealed class MasterWorkerInProgressMatches : VellMasterWorker
{
    LastMatchInfo? last;

    public override void ActiveMasterWorker()
    {
        // A login brings one without an id when there is none.
        AtLogin<LastMatchInfo>("last_match_data", told => last = told.MatchId.Length > 0 ? told : null);
        Serve((VellSyncLastMatchJob job) => Post("GetLastSessionData", Player, job, reply => last = reply.Info));
        Serve((VellGetLastMatchJob _) => new VellGetLastMatchJobCallback(last));
        Serve((VellGetMatchMakerJob job) => Post("GetMatchMaker", Phone, job));
        Serve(static async (MasterJobGetInProgressMatches _) =>
            new MasterJobGetInProgressMatchesCallback(await DataBaseManager.AsyncPost("GetMatchesInProgress", [])));
        Serve((VellGetLobbiesJob job) => Post("GetLobbies", Player, job));
        Serve((VellLeaveMatchJob job) => Post("RemoveLastSession", Player, job, _ => last = null));
    }
}
