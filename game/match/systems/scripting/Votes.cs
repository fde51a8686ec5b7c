namespace Tarnwick.Match.Systems;

/// <summary>Starts a vote on these players, all at zero votes.</summary>
public sealed class InstructionStartVoting : WorkerInstruction<MasterWorkerPlayerVote>
{
    public required Getter<ListVariables?> m_PlayerIds { get; init; }
    public Getter<string> m_VoteTag { get; init; } = nameof(VotingTag.First);
    public override string Title => "Start Voting";

    protected override void Run(MasterWorkerPlayerVote votes, ScriptArgs args)
    {
        var tag = Enum.Parse<VotingTag>(m_VoteTag.Get(args));
        votes.ResetEntityVotes();
        votes.StartVoting(m_PlayerIds.Texts(args), tag);
    }
}

/// <summary>Ends the vote. The counts remain until the next one.</summary>
public sealed class InstructionEndVoting : WorkerInstruction<MasterWorkerPlayerVote>
{
    public override string Title => "End Voting";
    protected override void Run(MasterWorkerPlayerVote votes, ScriptArgs args) => votes.EndVoting([]);
}

/// <summary>Adds a vote, even outside of the voting time.</summary>
public sealed class InstructionAddVoteToPlayer : WorkerInstruction<MasterWorkerPlayerVote>
{
    public required Getter<string> m_TargetId { get; init; }
    public required Getter<string> m_VoterId { get; init; }

    protected override void Run(MasterWorkerPlayerVote votes, ScriptArgs args)
    {
        if (Roster.Find(m_TargetId.Get(args)) is not { } target || Roster.Find(m_VoterId.Get(args)) is not { } voter || target == voter) return;
        // Everybody sees who votes.
        votes.SetPlayerVote(voter.EntityId, target.EntityId, reset: false);
        votes.AddVoter(target.EntityId, voter.EntityId);
    }
}

/// <summary>Withdraws a player's vote for the present candidate.</summary>
public sealed class InstructionWithdrawVote : WorkerInstruction<MasterWorkerPlayerVote>
{
    public required Getter<string> m_VoterId { get; init; }

    protected override void Run(MasterWorkerPlayerVote votes, ScriptArgs args)
    {
        if (Roster.Find(m_VoterId.Get(args)) is { } voter) votes.RemoveVoteToTargetVote(voter.EntityId);
    }
}

/// <summary>Has everybody vote for one player, while votes are open.</summary>
public sealed class InstructionAddVoteToTargetVote : WorkerInstruction<MasterWorkerPlayerVote>
{
    public required Getter<string> m_TargetId { get; init; }

    protected override async Task Run(MasterWorkerPlayerVote votes, ScriptArgs args, ScriptRun run)
    {
        if (Roster.Find(m_TargetId.Get(args)) is not { } target) return;
        votes.ChangeVoteTarget(target.EntityId, target.ConnectionId);
        foreach (var voter in votes.GetAllPlayerVoteWorkers()) await votes.AddVoteToTargetVote(voter.Entity.EntityId);
    }
}

/// <summary>Sorts players by votes, the most first, and leaves out those who can't be voted for.</summary>
public sealed class InstructionSortListIdByVote : WorkerInstruction<MasterWorkerPlayerVote>
{
    public required Getter<ListVariables?> m_Ids { get; init; }
    public override string Title => $"Sort List Ids By Vote: {m_Ids}";

    protected override void Run(MasterWorkerPlayerVote votes, ScriptArgs args)
    {
        if (m_Ids.Get(args) is not { Count: > 1 } ids) return;
        var counted = votes.GetAllPlayerVoteWorkers().ToDictionary(static worker => worker.Entity.ControllerId, static worker => worker.VoterList.Count);
        ids.Fill([.. ids.OfType<string>().Where(counted.ContainsKey).OrderByDescending(id => counted[id]).ThenBy(static id => id, StringComparer.Ordinal)]);
    }
}

public sealed class GetIntegerGetPlayerVoteCount(Getter<SceneObject?> player) : Getter<double>
{
    protected override double Read(ScriptArgs args) => player.Worker<WorkerPlayerVote>(args)?.VoterList.Count ?? 0;
}

/// <summary>Whether a player has enough votes to defend himself, or to leave if he already has. The shares are fractions.</summary>
public sealed class ConditionCheckPlayerVoteCount : EntityCondition<WorkerPlayerVote>
{
    public required Getter<string> m_SpeakTag { get; init; }
    public required Getter<double> m_PlayersCount { get; init; }
    public required Getter<string> m_DefenceTag { get; init; }
    public required Getter<double> m_DefenceVotePercentage { get; init; }
    public required Getter<double> m_ExitPercentage { get; init; }
    public override string Summary => "Check Player Vote Count";

    protected override bool Run(WorkerPlayerVote votes, ScriptArgs args)
    {
        var share = m_SpeakTag.Get(args) == m_DefenceTag.Get(args) ? m_ExitPercentage : m_DefenceVotePercentage;
        // Single precision, because in double precision a tenth of ten can round up to two votes.
        return votes.VoterList.Count >= MathF.Ceiling((float)(m_PlayersCount.GetInt(args) * share.Get(args)));
    }
}

/// <summary>Whether no single player leads the vote.</summary>
public sealed class ConditionCheckVotesAreTie(Getter<ListVariables?> ids) : Condition
{
    public override string Summary => "Votes Are Tie";

    protected override bool Run(ScriptArgs args)
    {
        var votes = MatchSystem.Find<MasterWorkerPlayerVote>()?.GetAllPlayerVoteWorkers() ?? [];
        int[] counts = [.. from id in ids.Texts(args) from worker in votes where worker.Entity.ControllerId == id select worker.VoterList.Count];
        return counts.OrderDescending().ToArray() is [var first, var second, ..] && first == second;
    }
}

/// <summary>A candidate with his votes and the number that breaks ties.</summary>
public sealed record PlayerVariablesInfo(string Id, int VoteCount, int HistoryValue)
{
    /// <summary>The living players with the most votes.</summary>
    internal static PlayerVariablesInfo[] Leading(string[] ids, string key)
    {
        PlayerVariablesInfo[] all =
        [
            .. from id in ids
               from player in Roster.All(alive: true)
               where player.Entity.ControllerId == id
               select new PlayerVariablesInfo(
                   id, player.Entity.FindWorker<WorkerPlayerVote>()?.VoterList.Count ?? 0, player.Entity.CustomDataHandler.Int(key)),
        ];
        return ids.Length < 2 || all is [] ? [] : Array.FindAll(all, player => player.VoteCount == all.Max(static other => other.VoteCount));
    }
}

/// <summary>Whether several players lead the vote and their numbers don't break the tie.</summary>
public sealed class ConditionCheckTieInPlayerIntegerVariable(Getter<ListVariables?> ids, Getter<string> key) : Condition
{
    public override string Summary => "Check Tie In Player Integer Variable";

    protected override bool Run(ScriptArgs args) =>
        PlayerVariablesInfo.Leading(ids.Texts(args), key.Get(args)) is [var first, _, ..] leading
        && Array.TrueForAll(leading, player => player.HistoryValue == first.HistoryValue);
}

/// <summary>Stores the leader of the vote; among several, the one with the highest number. Needs at least two players.</summary>
public sealed class InstructionSetTextMostValuePlayerIntegerVariable : Instruction
{
    public required Getter<ListVariables?> m_Ids { get; init; }
    public required Getter<string> m_Key { get; init; }
    public required Setter<string> m_SetString { get; init; }

    protected override void Run(ScriptArgs args)
    {
        if (PlayerVariablesInfo.Leading(m_Ids.Texts(args), m_Key.Get(args)).MaxBy(static player => player.HistoryValue) is { } most)
            m_SetString.Set(most.Id, args);
    }
}
