namespace Tarnwick.Match.Systems;

/// <summary>The rules of the classic match: who starts, who must defend himself, who leaves, who has died and who has won.</summary>
public sealed class MasterWorkerCalculator : MasterWorkerAsync
{
    readonly List<Player> potentialPlayers = [];
    readonly Dictionary<TeamNames, int> deadNumber = [];

    /// <summary>Once made, the decision stands until the end of the day, even if votes change.</summary>
    CheckForLossAnybodyAfterVotingModuleCallback? decision;
    TeamNames winner;
    int day;
    (bool Success, string TargetCID, int TargetTurn) sniperShot = (false, "", -1);
    int statusQueryCount = 2;
    bool statusQueryPermision;
    DeckInformationSettings deck = DeckInformationSettings.Create();
    (int Day, double Place, int Step) randomStart = (-1, 0, 1);

    public override Task ActiveMasterWorker()
    {
        ModulesHandler = new(
            new CheckForLossAnybodyAfterVotingModule(), new CheckForEndGameModule(),
            new DeterminePlayersWhoDieInNightModule(), new CalculationForDefenseModule());
        MasterBroadcast.SubscripBroadcast(this, (DeckSettingsEvent told) => { deck = told.Settings; });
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
        MasterJobManager.SubscriptJob(this, (MasterJobGetTurnAlgorithm job) => BeginTurns(job.NumberOfPlayers));
    }

    /// <summary>
    /// The order of turns is set by the deck: from a random seat; from the start, the end or the middle in turn; or backwards, three seats further each day.
    /// </summary>
    MasterJobGetTurnAlgorithmCallback BeginTurns(int players)
    {
        const int anySeat = 0, threeSeatsFurther = 2;
        if (deck.SpeakingHeadType == anySeat)
        {
            // All rounds of a day start at the same seat and go in the same direction.
            if (randomStart.Day != day) randomStart = (day, Process.Random.NextDouble(), Process.Random.Next(2) * 2 - 1);
            return new((int)(randomStart.Place * players), randomStart.Step);
        }
        if (deck.SpeakingHeadType == threeSeatsFurther && players > 3) return new((players - 1 + 3 * day) % players, -1);
        return (day, day % 3) switch
        {
            (day: > 0, 0) => new(players / 2, 1),
            (_, 2) => new(Math.Max(players - 1, 0), -1),
            _ => new(0, 1),
        };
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
        var others = living.Length - 1;
        // The second vote decides who leaves the game, and has a share of its own.
        var least = job.VotingTag == VotingTag.Second
            ? CheckForLossAnybodyAfterVotingModule.Needed(deck.ExitVotePercent, living.Length)
            : (int)MathF.Ceiling(deck.DefenceVotePercent * others);
        // Among the last three, two votes must be enough: the accused could otherwise escape by voting for one of the others.
        if (job.VotingTag == VotingTag.LastDay) least = Math.Max(least, others / 2 + 1);
        var (_, haveDefense) = await ModulesHandler!.ModuleRequest(new CalculationForDefenseModuleArgs(job.Player, least));
        if (job.VotingTag == VotingTag.Second) return new(haveDefense);
        // A moderator can call for a second vote on a candidate. Its result replaces the first.
        if (!haveDefense) potentialPlayers.Remove(job.Player);
        else if (!potentialPlayers.Contains(job.Player)) potentialPlayers.Add(job.Player);
        return new(haveDefense);
    }

    async Task<CheckForLossAnybodyAfterVotingModuleCallback> Decide()
    {
        decision = await ModulesHandler!.ModuleRequest(new CheckForLossAnybodyAfterVotingModuleArgs([.. potentialPlayers], deck.ExitVotePercent));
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
            foreach (var player in dead)
            {
                var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;
                Process.Log.Info("Target Index", $"{dead.Length}");
                Process.Log.Info("Entity", $"{role?.Character.characterName} of {player.ConnectionId}");
            }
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
