namespace Tarnwick.Backend;

/// <summary>Keeps the match to which the player can return, and loads friends' tables.</summary>
sealed class MasterWorkerInProgressMatches : VellMasterWorker
{
    LastMatchInfo? last;

    public override void ActiveMasterWorker()
    {
        // Without a match to return to, the reply has one with an empty id.
        AtLogin<LastMatchInfo>("last_match_data", told => last = told.MatchId.Length > 0 ? told : null);
        Serve((VellSyncLastMatchJob job) => Post("GetLastSessionData", Player, job, reply =>
        {
            last = reply.Info;
            // The backend repeats this news until it knows that it has arrived.
            if (last is { BrokenOff: true }) VellApi.LeaveMatch("").Detach(this);
        }));
        Serve((VellGetLastMatchJob _) => new VellGetLastMatchJobCallback(last));
        Serve((VellGetMatchMakerJob job) => Post("GetMatchMaker", Phone, job));
        Serve(static async (MasterJobGetInProgressMatches _) =>
            new MasterJobGetInProgressMatchesCallback(await DataBaseManager.AsyncPost("GetMatchesInProgress", [])));
        Serve((VellGetLobbiesJob job) => Post("GetLobbies", Player, job));
        Serve((VellLeaveMatchJob job) => Post("RemoveLastSession", Player, job, _ => last = null));
    }
}
