namespace Tarnwick.Match.Systems;

/// <summary>Lets players ask how many of each side are out.</summary>
public sealed class InstructionStartStatusQuery : WorkerInstruction<MasterWorkerStatusQuery>
{
    public override string Title => "Start Status Query";
    protected override void Run(MasterWorkerStatusQuery query, ScriptArgs args) => query.StartVoting();
}

public sealed class InstructionAddStatusQueryVote : WorkerInstruction<MasterWorkerStatusQuery>
{
    public required Getter<string> m_Id { get; init; }

    protected override void Run(MasterWorkerStatusQuery query, ScriptArgs args)
    {
        if (m_Id.Get(args) is { Length: > 0 } id) query.AddVoter(id);
    }
}

/// <summary>Ends the query. If at least half of the players asked, everybody gets the answer, and the match has one query less.</summary>
public sealed class InstructionEndStatusQuery : WorkerInstruction<MasterWorkerStatusQuery>
{
    public required Getter<double> m_PlayerCount { get; init; }

    // Groups of the sides, used to count their dead.

    public required Getter<SceneObject?> m_CitizenBelongs { get; init; }
    public required Getter<SceneObject?> m_MafiaBelongs { get; init; }
    public required Getter<SceneObject?> m_IndepententBelongs { get; init; }
    public InstructionList m_OnSuccess { get; init; } = [];
    public InstructionList m_OnFailed { get; init; } = [];
    public override string Title => "End Status Query";

    /// <summary>How many players must ask, of so many.</summary>
    public static int Needed(int players) => (players + 1) / 2;

    protected override async Task Run(MasterWorkerStatusQuery query, ScriptArgs args, ScriptRun run)
    {
        query.EndVoting();
        try
        {
            if (query.VoteListCount < Needed(m_PlayerCount.GetInt(args)))
            {
                await m_OnFailed.Run(args, run);
                return;
            }
            await MasterJobManager.DoJob(new MasterJobCreateCustomPopup(
                $"Partition Status Query=> {Dead(m_IndepententBelongs)} <= {Dead(m_CitizenBelongs)} <= {Dead(m_MafiaBelongs)} <="));
            await MasterJobManager.DoJob(new MasterJobSetStatusQueryPermision(false));
            await MasterJobManager.DoJob(new MasterJobUseStatusQuery());
            await m_OnSuccess.Run(args, run);
        }
        finally { query.ResetVotes(); }

        int Dead(Getter<SceneObject?> side) => side.Variable<double>("DeadCount").GetInt(args);
    }
}
