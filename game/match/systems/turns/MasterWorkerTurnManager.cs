namespace Tarnwick.Match.Systems;

/// <summary>Lets players speak, or be voted on, one after another. A phone repeats what the server announces.</summary>
public sealed partial class MasterWorkerTurnManager : MasterWorkerAsync
{
    const float BreathTime = 3, ChallengeTime = 21;

    /// <summary>Seconds before a speaker can end his turn.</summary>
    public static int LockTime => (int)Pace.Of(10);

    public readonly MasterWorkerEvent<SetPlayerTurnEvent> onSetPlayerTurnEvent = new();
    public readonly MasterWorkerEvent<CancelPlayerTurnEvent> onCancelPlayerTurnEvent = new();
    public readonly MasterWorkerEvent<TurnTimerChangedEvent> onChangeTimerEvent = new();
    public readonly MasterWorkerEvent<TurnSpeakPlayerEndEvent> onTurnSpeakPlayerEndEvent = new();
    public readonly MasterWorkerEvent<TurnSpeakPlayerStartEvent> onTurnSpeakPlayerStartEvent = new();
    public readonly MasterWorkerEvent<StartTurningEvent> OnStartTurningEvent = new();
    public readonly MasterWorkerEvent<EndTurningEvent> OnEndTurningEvent = new();
    public readonly MasterWorkerEvent<EventDrawPlayerDirection> OnDrawPlayersDirection = new();
    public readonly MasterWorkerEvent<StartVotingEvent> onStartVotingEvent = new();
    public readonly MasterWorkerEvent<TurnVotePlayerStartEvent> onTurnVotePlayerStartEvent = new();
    public readonly MasterWorkerEvent<TurnVotePlayerEndEvent> onTurnVotePlayerEndEvent = new();
    public readonly MasterWorkerEvent<EndVotingEvent> onEndVotingEvent = new();

    readonly Dictionary<string, int> challenges = [];
    readonly Dictionary<string, PlayerLastSpeakingTurnData> lastTurns = [];

    Player? turnPlayer;
    TaskCompletionSource? runningTurn;
    TurnTag turnTag, roundTag;
    TurnTitle turnTitle;
    float fullTime;
    bool challengePermission, communicationActive, isLastDay, isRoundCancelled, endsEarly;

    /// <summary>Seconds left of the running turn.</summary>
    public float TurnTimer { get; private set; }

    /// <summary>Kept for whoever sends the job; turns go by the players who are waiting to speak.</summary>
    public MasterJobSetChallengePlayer ChallengePlayer { get; private set; }

    /// <summary>The running round for phones that join late. Its queue starts with an empty id, followed by the players who are still to speak.</summary>
    public StartTurningEvent? Round { get; private set; }

    public override async Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob<MasterJobTurnToPlayer, MasterJobTurnToPlayerCallback>(this, TurnToPlayers);
        MasterJobManager.SubscriptJob<MasterJobTurnForVoting, MasterJobTurnForVotingCallback>(this, TurnForVoting);
        MasterJobManager.SubscriptJob(this, (MasterJobGetTurnedPlayerData _) => new MasterJobGetTurnedPlayerDataCallback(
            turnPlayer, turnTag, turnTitle, challengePermission, ChallengesLeft, communicationActive, isLastDay));
        MasterJobManager.SubscriptJob<MasterJobGoToLastDay>(this, GoToLastDay);
        MasterJobManager.SubscriptJob(this, (MasterJobGetPlayerLastSpeakingTurnData job) => new MasterJobGetPlayerLastSpeakingTurnDataCallback(
            lastTurns.GetValueOrDefault(job.ControllerId), turnPlayer?.ConnectionId == job.ControllerId && turnTag == TurnTag.Speaking));
        MasterJobManager.SubscriptJob(this, (MasterJobGetTurnDetail _) => new MasterJobGetTurnDetailCallback(
            TurnTag.None, TurnTitle.None, turnTag, turnTitle, isLastDay, communicationActive, isInInterrupt, currentInterrupt));
        MasterJobManager.SubscriptJob(this, (MasterJobSetChallengePlayer job) =>
        {
            ChallengePlayer = job;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobInitTurnData job) =>
        {
            turnTag = roundTag = job.Tag;
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobGiveTurnToPlayer job) =>
        {
            EndRunningTurn();
            await MasterJobManager.DoJob(new MasterJobChangeStatusMessage(job.Message));
            await GivePlayerTurn(job.Player, job.Time);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobEndTurnCycle _) =>
        {
            turnTag = roundTag = TurnTag.None;
        });
        SubscriptInterrupts();
        foreach (var id in (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data?.UniqIds ?? [])
            lastTurns[id] = new(id, -1, TurnTitle.None);
    }

    // Speaking.

    async Task<MasterJobTurnToPlayerCallback> TurnToPlayers(MasterJobTurnToPlayer job)
    {
        if (job.Players.Length == 0) return new(false);
        var (index, step) = await MasterJobManager.DoJob(new MasterJobGetTurnAlgorithm(job.Players.Length));
        if (job.ChallengePermision) SetLegalChallengeNumber([.. job.Players.Select(static player => player.ConnectionId)]);
        turnTag = TurnTag.Speaking;
        roundTag = TurnTag.Speaking;
        turnTitle = job.Title;
        isRoundCancelled = false;
        var first = job.Players[index].ConnectionId;
        BeginRound(new(TurnTag.Speaking, job.Title, first, await GetNextPlayerWillTurned(first, step), job.ShowDirection, []),
            ["", .. Enumerable.Range(0, job.Players.Length).Select(turn => job.Players[After(index, turn * step, job.Players.Length)].ConnectionId)]);
        try
        {
            for (var visited = 0; visited < job.Players.Length && !isRoundCancelled; visited++, index = After(index, step, job.Players.Length))
                await LetSpeak(job.Players[index], job);
        }
        finally
        {
            // After an error the turn must also end on the phones.
            if (turnPlayer is { } cutOff)
            {
                CancelTurn(cutOff);
                PlayerTurnEnd(cutOff, false);
            }
            OnEndTurningEvent.Raise(new(turnTag, turnTitle));
            turnTag = TurnTag.None;
            roundTag = TurnTag.None;
            turnTitle = TurnTitle.None;
            Round = null;
        }
        await MasterJobManager.DoJob(new MasterJobSetSpeakingChallengePlayer(null));
        return new(true);
    }

    async Task LetSpeak(Player player, MasterJobTurnToPlayer job)
    {
        if (await IsOut(player)) return;
        await CheckInterruptQueue();
        // An interruption may have killed the speaker.
        if (isRoundCancelled || await IsOut(player)) return;
        await MasterJobManager.DoJob(new MasterJobSetSpeakingChallengePlayer(null));
        await Announce($"نوبت به بازیکن {Name(player)} می رسد.");
        if (Round is { QueueList: var queue } round) Round = round with { QueueList = ["", .. queue[(Array.IndexOf(queue, player.ConnectionId) + 1)..]] };
        await TurnToSpeak(player, job.Time, job.NightCount, job.Text, job.ChallengePermision, job.CommunicationAction, endAfterTimesUp: true);
        await MasterJobManager.DoJob(new MasterJobMuteAllPlayers());
        await CheckInterruptQueue();
        if (isRoundCancelled) return;
        if (!job.ChallengePermision || (await MasterJobManager.DoJob(new MasterJobGetSpeakChallenger())).Player is not { } challenger) return;
        await LetChallenge(challenger, job);
        await MasterJobManager.DoJob(new MasterJobMuteAllPlayers());
        // A gun may have been fired during the challenge, too, and there may be no further turn to handle it.
        await CheckInterruptQueue();
    }

    async Task LetChallenge(Player challenger, MasterJobTurnToPlayer job)
    {
        if (await IsOut(challenger)) return;
        turnTitle = TurnTitle.Challenge;
        DecreaseChallengeForPlayer(challenger.ConnectionId);
        await Announce($"چالش به بازیکن {Name(challenger)} می رسد.");
        await TurnToSpeak(challenger, Pace.Of(ChallengeTime), job.NightCount, job.Text + " (چالش)", false, job.CommunicationAction, endAfterTimesUp: true);
        turnTitle = job.Title;
    }

    /// <summary>A player's turn to speak. Completed when it is over.</summary>
    public async Task TurnToSpeak(
        Player player, float time, int nightCount, string text, bool challengePermission, bool communicationActive, bool endAfterTimesUp)
    {
        // A moderator's pause begins once the turn has been announced, and he may have kicked the player in it.
        if (await HasLeft(player)) return;
        EndRunningTurn();
        turnTag = TurnTag.Speaking;
        Remember(player).Detach(this);
        await MasterJobManager.DoJob(new MasterJobChangeStatusMessage($"بازیکن {Name(player)} {text}"));
        await MasterJobManager.DoJob(new MasterJobStartTimer(time, TimerTag.Turn, ShowProgress: true));
        PlayerTurnStart(player, challengePermission, communicationActive);
        await GivePlayerTurn(player, time);
        if (endAfterTimesUp) PlayerTurnEnd(player, challengePermission);
    }

    // Voting.

    async Task<MasterJobTurnForVotingCallback> TurnForVoting(MasterJobTurnForVoting job)
    {
        if (job.Players.Length == 0) return new(false);
        var (index, step) = await MasterJobManager.DoJob(new MasterJobGetTurnAlgorithm(job.Players.Length));
        turnTag = TurnTag.Voting;
        roundTag = TurnTag.Voting;
        turnTitle = job.Title;
        isRoundCancelled = false;
        var first = job.Players[index].ConnectionId;
        BeginRound(new(TurnTag.Voting, job.Title, first, await GetNextPlayerWillTurned(first, step), job.ShowDirection, []), []);
        onStartVotingEvent.Raise(new([.. job.Players.Select(static player => player.ConnectionId)], job.Tag, 2));
        string[] defence = [];
        try
        {
            for (var visited = 0; visited < job.Players.Length && !isRoundCancelled; visited++, index = After(index, step, job.Players.Length))
            {
                var player = job.Players[index];
                if (await IsOut(player)) continue;
                await Announce($"نوبت به رای گیری برای بازیکن {Name(player)} می رسد.");
                await TurnToVote(player, job.TurnTime, job.NightCount);
            }
            if (job.Tag == VotingTag.First && (await MasterJobManager.DoJob(new MasterJobCheckForDefenseProcess())).Players is { } judged)
                defence = [.. judged.Select(static player => player.ConnectionId)];
        }
        finally
        {
            // After an error the vote on this candidate must not stay open.
            if (turnPlayer is { } cutOff) CancelTurn(cutOff);
            onEndVotingEvent.Raise(new(defence));
            OnEndTurningEvent.Raise(new(turnTag, turnTitle));
            turnTag = roundTag = TurnTag.None;
            Round = null;
        }
        return new(true);
    }

    /// <summary>The vote on one candidate. Completed when it is over.</summary>
    public async Task TurnToVote(Player player, float time, int nightCount)
    {
        if (await HasLeft(player)) return;
        EndRunningTurn();
        await MasterJobManager.DoJob(new MasterJobChangeStatusMessage($"رای گیری برای بازیکن {Name(player)}."));
        await MasterJobManager.DoJob(new MasterJobStartTimer(time, TimerTag.Turn, ShowProgress: true));
        turnTag = TurnTag.Voting;
        onTurnVotePlayerStartEvent.Raise(new(player));
        await GivePlayerTurn(player, time);
        turnTag = roundTag;
        onTurnVotePlayerEndEvent.Raise(new(player));
    }

    void BeginRound(StartTurningEvent round, string[] queue)
    {
        Round = round with { ShowDirection = false, QueueList = queue };
        OnStartTurningEvent.Raise(round);
    }

    /// <param name="step">Must be less than the number of seats, in either direction.</param>
    static int After(int index, int step, int count) => (index + step + count) % count;

    /// <summary>Whether a player is dead or has left, so that his turn is skipped.</summary>
    static async Task<bool> IsOut(Player player) =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity?.FindWorker<WorkerCharacterDead>() is not { IsDead: false }
        || await HasLeft(player);

    /// <summary>Whether a player has left for good. He may still have to be taken out of the game.</summary>
    static async Task<bool> HasLeft(Player player) =>
        (await MasterJobManager.DoJob(new MasterJobGetLeavedGames())).LeavedPlayers?.Any(leaver => leaver.UniqId == player.UniqId) == true;

    internal static string Name(Player player) => $"<color=yellow>\"{Markup.Escape(player.DisplayName)}\"</color>";

    internal static async Task Announce(string text)
    {
        await MasterJobManager.DoJob(new MasterJobChangeStatusMessage(text));
        await MasterJobManager.DoJob(new MasterJobTakeABreath(Pace.Of(BreathTime), TimerTag.Turn, TextColorIndex: 1));
    }

    // The running turn.

    /// <summary>Ends the present turn before the next one. Its end must be announced now, or it would end the new turn on every phone.</summary>
    void EndRunningTurn()
    {
        if (runningTurn is not null) CancelTurn(turnPlayer);
    }

    /// <summary>Gives a player his turn, and waits until the time is over, he ends it, or somebody else gets his.</summary>
    async Task GivePlayerTurn(Player player, float time)
    {
        if (turnPlayer is not null) CancelTurn(turnPlayer);
        SetTurnData(player, time);
        var mine = runningTurn = new();
        Run(me => me.EachSecond(() => runningTurn == mine && Count()));
        await mine.Task;
    }

    bool Count()
    {
        if (TurnTimer > 0) SetTimer(TurnTimer - 1);
        else CancelTurn(turnPlayer);
        if (!endsEarly) return runningTurn is not null;
        CancelTurn(turnPlayer);
        return false;
    }

    /// <summary>Sets whose turn it is, and for how long.</summary>
    public void SetTurnData(Player player, float time)
    {
        (fullTime, TurnTimer, turnPlayer) = (time, time, player);
        onSetPlayerTurnEvent.Raise(new(player, time));
    }

    public void SetTimer(float timer)
    {
        TurnTimer = timer;
        onChangeTimerEvent.RaiseAndBroadcast(new(turnTag, timer)).Detach(this);
    }

    /// <summary>Ends the running turn, whoever has it.</summary>
    public void CancelTurn(Player? player)
    {
        var over = runningTurn;
        turnPlayer = null;
        runningTurn = null;
        TurnTimer = 0;
        endsEarly = false;
        onCancelPlayerTurnEvent.Raise(new(player));
        over?.SetResult();
    }

    /// <summary>Ends the speaker's turn at his wish, if he has spoken for long enough.</summary>
    public void EndTurn(string controllerId)
    {
        if (runningTurn is null || turnTag != TurnTag.Speaking || turnPlayer?.ConnectionId != controllerId) return;
        if (fullTime - TurnTimer < LockTime) Process.Log.Warning("Turn", "Cant End Turn Yet");
        else endsEarly = true;
    }

    /// <summary>Ends a player's turn when he dies.</summary>
    public void OnDieCallback(DieEvent death) => EndTurnOf(death.UniqId);

    /// <summary>Ends a player's turn when he is kicked.</summary>
    public void EndTurnOf(string uniqId)
    {
        if (runningTurn is not null && turnPlayer?.ConnectionId == uniqId) CancelTurn(turnPlayer);
    }

    // Announcements. Phones repeat them.

    public void StartTurning(
        TurnTag tag, TurnTitle title, string startControllerId, string nextControllerId, bool showDirection, string[] queueList)
    {
        (turnTag, turnTitle) = (tag, title);
        var round = new StartTurningEvent(tag, title, startControllerId, nextControllerId, showDirection, queueList);
        Round = round with { ShowDirection = false };
        OnStartTurningEvent.RaiseAndBroadcast(round).Detach(this);
    }

    /// <summary>
    /// In a scripted round, notes whose turn it is, so that returning phones know who is still to come. In the script's list, whoever speaks last comes first.
    /// </summary>
    public void NoteSpeaker(Player player)
    {
        if (Round is { QueueList: var queue } round && Array.IndexOf(queue, player.ConnectionId) is >= 0 and var at)
            Round = round with { QueueList = queue[..at] };
    }

    public void EndTurning(TurnTag tag, TurnTitle title)
    {
        (turnTag, turnTitle, Round) = (TurnTag.None, TurnTitle.None, null);
        OnEndTurningEvent.RaiseAndBroadcast(new(tag, title)).Detach(this);
    }

    public void DrawPlayersDirection(string[] queueList) => OnDrawPlayersDirection.RaiseAndBroadcast(new(queueList)).Detach(this);

    public void PlayerTurnStart(Player? player, bool challengePermission, bool communicationActive)
    {
        if (player is null)
        {
            Process.Log.Error("Turn", "player is null");
            return;
        }
        turnPlayer = player;
        turnTag = TurnTag.Speaking;
        this.challengePermission = challengePermission;
        this.communicationActive = communicationActive;
        Tell().Detach(this);

        async Task Tell() => await onTurnSpeakPlayerStartEvent.RaiseAndBroadcast(new(
            player.ConnectionId, player.EntityId, true, challengePermission, isInInterrupt, ChallengesLeft,
            communicationActive, turnTitle, (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber));
    }

    public void PlayerTurnEnd(Player? player, bool challengePermission)
    {
        if (player is null) return;
        turnTag = TurnTag.None;
        Tell().Detach(this);

        async Task Tell() => await onTurnSpeakPlayerEndEvent.RaiseAndBroadcast(new(
            player.ConnectionId, player.EntityId, false, challengePermission, isInInterrupt, turnTitle,
            (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber));
    }

    /// <summary>The first player's neighbour in this direction, dead or alive; an empty text if the first player is unknown.</summary>
    static async Task<string> GetNextPlayerWillTurned(string startControllerId, int direction)
    {
        var all = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players ?? [];
        var start = Array.FindIndex(all, player => player.ConnectionId == startControllerId);
        return start < 0 ? "" : all[After(start, direction, all.Length)].ConnectionId;
    }

    // Last turns and remaining challenges.

    async Task Remember(Player player)
    {
        var day = (await MasterJobManager.DoJob(new MasterJobDayDetail())).DayCount;
        lastTurns[player.UniqId] = new(player.UniqId, day, turnTitle);
    }

    /// <summary>Gives each of these players one challenge, and none to the others.</summary>
    public void SetLegalChallengeNumber(string[] ids)
    {
        challenges.Clear();
        foreach (var id in ids) challenges[id] = 1;
    }

    public void DecreaseChallengeForPlayer(string controllerId)
    {
        if (challenges.TryGetValue(controllerId, out var left)) challenges[controllerId] = left - 1;
    }

    /// <summary>Takes a player's challenges when he dies, because he may still watch.</summary>
    public void TakeChallenges(string controllerId) => challenges.Remove(controllerId);

    /// <summary>Players who have left for good. They only get their challenges back if a moderator withdraws his kick.</summary>
    public string[] Leavers { get; set; } = [];

    Dictionary<string, int> ChallengesLeft => challenges.Where(known => !Leavers.Contains(known.Key)).ToDictionary();

    async Task GoToLastDay(MasterJobGoToLastDay job)
    {
        (isLastDay, turnTag, turnTitle) = (true, TurnTag.Speaking, TurnTitle.LastDay);
        foreach (var player in job.Players) await Remember(player);
        await MasterBroadcast.Broadcast(new ActiveLastDayHudsEvent());
    }
}
