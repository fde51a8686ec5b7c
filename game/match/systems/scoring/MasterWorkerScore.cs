/*
 * Holds the WorkerScore of each entity that has one, and answers jobs that read the score lines or
 * add to them. When the game is over, the link's GameOverCallback has the server add result lines
 * through Reward. That runs as a detached task, so the scores may still lack these lines right
 * after the callback returns.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Knows everybody's score lines, and adds those for the result at the end.</summary>
public sealed class MasterWorkerScore : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public override Task ServerActiveMasterWorker()
    {
        // The answer is keyed by ControllerId, whereas AddEntity registers workers by EntityId,
        // which is also what a job to add a score must give.
        MasterJobManager.SubscriptJob(this, (MasterJobGetScores _) => new MasterJobGetScoresCallback(
            GetAllWorkers<WorkerScore>().ToDictionary(static worker => worker.Entity.ControllerId, static worker => worker.GetScores())));
        MasterJobManager.SubscriptJob(this, async (MasterJobAddScoreToPlayer job) =>
        {
            // A score for an id without a worker is dropped without an error.
            if (FindWorkerWithId<WorkerScore>(job.EntityId) is { } scores) await scores.AddScore(job.Score);
        });
        MasterJobManager.SubscriptJob(this, static (MasterJobGetGameOverScoresData _) => new MasterJobGetGameOverScoresDataCallback([]));
        MasterJobManager.SubscriptJob(this, static (VellGetScoreDataJob _) => new VellGetScoreDataJobCallback(null));
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (HaveWorker<WorkerScore>(entity, out var worker)) AddToWorkers(worker, entity.EntityId);
    }

    // Keeps the scores of players who are gone.
    public void RemoveEntity(IEntity entity) { }
}

public sealed class MasterWorkerLinkScore : MasterWorkerLink<MasterWorkerScore>
{
    public void GameOverCallback(GameOveredEvent over)
    {
        if (Worker.IsServer) Reward(over.WinnerTeam).Detach(this);
    }

    async Task Reward(TeamNames winner)
    {
        // Without a winner nobody scores the result.
        if (winner == TeamNames.Unknown) return;
        var roles = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters;
        // The line depends on the role's own team and whether it is the winner; members of
        // WatchMan get none.
        foreach (var score in Worker.GetAllWorkers<WorkerScore>())
            if (Array.Find(roles, role => role.ControllerId == score.Entity.ControllerId) is { Character.team: var team and not TeamNames.WatchMan })
                await score.AddScore(ScoresData.ForTeam(team, won: team == winner));
    }
}
