namespace Tarnwick.Match.Systems;

/// <summary>The rules of the classic match: who begins, who must defend himself, who leaves, who has died, who has won.</summary>
public sealed class MasterWorkerCalculator : MasterWorkerAsync
{
    readonly List<Player> potentialPlayers = [];
    readonly Dictionary<TeamNames, int> deadNumber = [];

    /// <summary>Once taken, it holds until the day is closed, however the votes change.</summary>
    CheckForLossAnybodyAfterVotingModuleCallback? decision;
    TeamNames winner;
    int day;
    (bool Success, string TargetCID, int TargetTurn) sniperShot = (false, "", -1);
    int statusQueryCount = 2;
    bool statusQueryPermision;

    // The share of the other living players that a vote has to reach: the exit's while the two tags are the same, else the defence's.

    public required Getter<string> m_SpeakTag { get; init; }
    public required Getter<string> m_DefenceTag { get; init; }
    public required Getter<double> m_DefencePercentage { get; init; }
    public required Getter<double> m_ExitPercentage { get; init; }

    public override Task ActiveMasterWorker()
    {
        ModulesHandler = new(
            new CheckForLossAnybodyAfterVotingModule(), new CheckForEndGameModule(),
            new DeterminePlayersWhoDieInNightModule(), new CalculationForDefenseModule());
        CountDays();
        AllowStatusQueries();
        JudgeVotes();
        CountDead();
        FindWinner();
        return Task.CompletedTask;
    }

    void CountDays()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetDayNumber _) => new MasterJobGetDayNumberCallback(day));
        MasterJobManager.SubscriptJob(this, (MasterJobChangeDay job) =>
        {
            day += job.Count;
            return new MasterJobChangeDayCallback(true);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetTurnAlgorithm job) => (day, day % 3) switch
        {
            (> 0, 0) => new MasterJobGetTurnAlgorithmCallback(job.NumberOfPlayers / 2, 1),
            (_, 2) => new(Math.Max(job.NumberOfPlayers - 1, 0), -1),
            _ => new(0, 1),
        });
    }

    void AllowStatusQueries()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobInitCalculator _) =>
        {
            ReadStatusQueryCount().Detach(this);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobSetStatusQueryPermision job) =>
        {
            statusQueryPermision = job.Permision;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetStatusQueryPermision _) => new MasterJobGetStatusQueryPermisionCallback(
            statusQueryPermision, deadNumber.GetValueOrDefault(TeamNames.Citizen), deadNumber.GetValueOrDefault(TeamNames.Mafia)));
        MasterJobManager.SubscriptJob(this, (MasterJobHaveStatusQuery _) =>
            new MasterJobHaveStatusQueryCallback(statusQueryPermision && statusQueryCount > 0));
        MasterJobManager.SubscriptJob(this, (MasterJobUseStatusQuery _) =>
        {
            statusQueryCount--;
        });
    }

    async Task ReadStatusQueryCount() => statusQueryCount = (await MasterJobManager.DoJob(new MasterJobSetupDetail())).NumberOfStatuses;

    void JudgeVotes()
    {
        MasterJobManager.SubscriptJob<MasterJobPlayerCalculateForDefense, MasterJobPlayerCalculateForDefenseCallback>(
            this, CalculateForDefense);
        MasterJobManager.SubscriptJob(this, (MasterJobCheckForDefenseProcess _) =>
            new MasterJobCheckForDefenseProcessCallback(potentialPlayers.Count > 0, [.. potentialPlayers]));
        MasterJobManager.SubscriptJob(this, (MasterJobCalculationForDefence _) =>
            new MasterJobCalculationForDefenceCallback([.. potentialPlayers]));
        MasterJobManager.SubscriptJob(this, async (MasterJobThereIsPlayerWhoKickByVoting _) =>
            new MasterJobThereIsPlayerWhoKickByVotingCallback((decision ?? await Decide()).TargetPlayer));
        MasterJobManager.SubscriptJob(this, (MasterJobGetDetailsOfSecondVoting _) => new MasterJobGetDetailsOfSecondVotingCallback(
            decision is { DefenseHistoryIsEqual: true }, decision is { EqualVoteHappend: true }, decision?.MaxVotedPlayers ?? []));
        MasterJobManager.SubscriptJob(this, (MasterJobResetCalculator _) =>
        {
            foreach (var player in potentialPlayers) player.AddDefense();
            potentialPlayers.Clear();
            decision = null;
        });
    }

    async Task<MasterJobPlayerCalculateForDefenseCallback> CalculateForDefense(MasterJobPlayerCalculateForDefense job)
    {
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;
        var args = new ScriptArgs(Object);
        var share = (m_SpeakTag.Get(args) == m_DefenceTag.Get(args) ? m_ExitPercentage : m_DefencePercentage).Get(args);
        var others = living.Length - 1;
        var least = (int)MathF.Ceiling((float)(share * others));
        // Of the last three, the one whom the two others agree on must not get away by his own vote for one of them.
        if (job.VotingTag == VotingTag.LastDay) least = Math.Max(least, others / 2 + 1);
        var (_, haveDefense) = await ModulesHandler!.ModuleRequest(new CalculationForDefenseModuleArgs(job.Player, least));
        if (haveDefense && job.VotingTag != VotingTag.Second && !potentialPlayers.Contains(job.Player)) potentialPlayers.Add(job.Player);
        return new(haveDefense);
    }

    async Task<CheckForLossAnybodyAfterVotingModuleCallback> Decide()
    {
        decision = await ModulesHandler!.ModuleRequest(new CheckForLossAnybodyAfterVotingModuleArgs([.. potentialPlayers]));
        if (decision.TargetPlayer is not null) statusQueryPermision = true;
        return decision;
    }

    void CountDead()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSniperSuccessShot job) =>
        {
            sniperShot = (true, job.TargetControllerId, day);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobCheckSnipeTargetHeals job) =>
        {
            if (job.TargetCID == sniperShot.TargetCID) sniperShot = (false, "", sniperShot.TargetTurn);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddDeadPlayer job) =>
        {
            AddDead(job.Team);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobGetPlayersWhoDieInNight _) =>
        {
            var dead = (await ModulesHandler!.ModuleRequest(new DeterminePlayersWhoDieInNightModuleArgs())).DeadPlayers;
            return new MasterJobGetPlayersWhoDieInNightCallback(dead, sniperShot.Success, sniperShot.TargetCID, sniperShot.TargetTurn);
        });
    }

    void AddDead(TeamNames team) => deadNumber[team] = deadNumber.GetValueOrDefault(team) + 1;

    void FindWinner()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSetWinnerTeam job) =>
        {
            winner = job.TeamName;
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobCheckIfGameEnded _) =>
        {
            if (winner != TeamNames.Unknown) return new MasterJobCheckIfGameEndedCallback(true, winner);
            var (_, gameEnded, winnerTeam) = await ModulesHandler!.ModuleRequest(new CheckForEndGameModuleArgs());
            return new(gameEnded, winnerTeam);
        });
    }
}
