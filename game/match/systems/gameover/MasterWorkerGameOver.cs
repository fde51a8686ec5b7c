using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>Puts together the match's result and sends it to every phone.</summary>
public sealed class MasterWorkerGameOver : MasterWorkerNetworkAsync
{
    /// <summary>Raised before the scores are read, so that the last ones can still be added.</summary>
    public readonly MasterWorkerEvent<GameOveredEvent> onGameEndedEvent = new();
    public readonly MasterWorkerEvent<GameOveredEvent> onGameOverEvent = new();
    public readonly MasterWorkerEvent<PostGameProcessEvent> onPostGameProcessEvent = new();

    double startTime;
    bool isEnding, gameIsOver;

    public MasterWorkerGameOver() => ModulesHandler = new(new Module09XScoreSystem());

    public TimeSpan Lasted { get; private set; }

    public override Task ActiveMasterWorker()
    {
        startTime = Process.Time;
        MasterJobManager.SubscriptJob(this, async (MasterJobGameOver job) =>
        {
            await GameOvered(job.WinnerTeam, job.Allocated);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGameIsOver _) => new MasterJobGameIsOverCallback(gameIsOver));
        // Scripted matches end by themselves.
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => { gameIsOver = true; });
        return Task.CompletedTask;
    }

    /// <summary>Ends the match once, on its server. Phones are told even if parts of the result are missing.</summary>
    public async Task GameOvered(TeamNames winnerTeam, bool allocated)
    {
        if (!IsServer || isEnding) return;
        isEnding = true;
        Process.Log.Info("Game Over", $"{winnerTeam}");
        var match = (await Ask(new GetEnvironmentDataMasterJob())).Data;
        var scored = match is { MatchType: MatchType.Random } && winnerTeam != TeamNames.Unknown;
        onGameEndedEvent.Raise(new(winnerTeam, "", [], scored, allocated));

        Lasted = TimeSpan.FromSeconds(Process.Time - startTime);
        var details = new Dictionary<PlayerTypeEnum, PlayerDetails[]>();
        foreach (var (type, players) in (await Ask(new MasterJobGetPlayerGroups())).Players ?? [])
            details[type] = await GetPlayerDetailsWithType(players, type);
        var matchId = (await Ask(new GetEnvironmentDataMasterJob())).Data?.MatchId ?? "";
        if (!(await ModulesHandler!.ModuleRequest(new Module09XScoreSystemArgs(matchId, details.GetValueOrDefault(PlayerTypeEnum.InGame, [])))).Success)
            Process.Log.Error("Cant Run Module Score System", "The table of places doesn't fit the number of players.");
        var time = string.Create(CultureInfo.InvariantCulture, $"{Lasted.Hours}:{Lasted.Minutes}:{Lasted.Seconds}");
        await GameOvered(new(winnerTeam, time, details, scored, allocated));
    }

    /// <summary>Publishes a result: on the server to the phones, on a phone to its huds.</summary>
    public async Task GameOvered(GameOveredEvent result)
    {
        gameIsOver = true;
        if (IsServer) onGameOverEvent.Raise(result);
        else await onGameOverEvent.RaiseAndBroadcast(result);
        await onPostGameProcessEvent.RaiseAndBroadcast(
            new(result.WinnerTeam, result.Time, result.PlayerDetails, result.Scored, result.Allocated));
    }

    async Task<PlayerDetails[]> GetPlayerDetailsWithType(Player[] players, PlayerTypeEnum type) => type switch
    {
        PlayerTypeEnum.InGame => await GetPlayerDetailsInGames(players),
        PlayerTypeEnum.WatchMan => await GetPlayerDetailsWatchMen(players),
        _ => [],
    };

    async Task<PlayerDetails[]> GetPlayerDetailsInGames(Player[] players)
    {
        var roles = (await Ask(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters ?? [];
        var leavers = (await Ask(new MasterJobGetConnectionDatas())).LeavedPlayers ?? [];
        var judged = (await Ask(new MasterJobCalculateScores())).PlayersAccuracies ?? [];
        var details = await GetPlayerDetailsWatchMen(players);
        foreach (var (player, told) in players.Zip(details))
        {
            told.Place = player.Entity.PlayerNumber() + 1;
            (told.MedalId, told.MedalLevel) = (player.GetPlayerMedalId(), player.GetPlayerMedalLevel());
            if (Array.Find(roles, role => role.ControllerId == player.UniqId)?.Character is { } character)
                (told.CharacterName, told.Team) = (character.characterName, character.team);
            if (Array.Find(leavers, leaver => leaver.UniqId == player.UniqId) is { Excused: false } left)
            {
                told.Left = left.Left;
                told.DayLeft = left.LeftDay;
                told.LeftReasonId = left.ReasonId;
            }
            var judgements = new List<BaseScore>();
            foreach (var accuracy in judged.GetValueOrDefault(player.UniqId, []))
                if (await ScoresData.Judge(told.Team, accuracy) is { } line) judgements.Add(line);
            told.Scores = [.. told.Scores, .. judgements];
            told.StatisticsData = [.. judgements.Select(static line => new StatisticsData(line.Name, line.Type, line.Accuracy))];
        }
        return details;
    }

    /// <summary>Players who only watched have shorter entries.</summary>
    async Task<PlayerDetails[]> GetPlayerDetailsWatchMen(Player[] players)
    {
        var scores = (await Ask(new MasterJobGetScores())).Scores ?? [];
        return
        [
            .. players.Select(player => new PlayerDetails
            {
                DisplayName = player.DisplayName, UniqId = player.UniqId, Scores = scores.GetValueOrDefault(player.UniqId, []),
            }),
        ];
    }

    /// <summary>Asks for a part of the result. If that fails, the result is published without it.</summary>
    async Task<T> Ask<T>(IMasterJobArgs<T> job) where T : struct, IMasterJobCallback
    {
        try { return await MasterJobManager.DoJob(job); }
        catch (Exception e)
        {
            Process.Log.Error($"{job.GetType().Name} for the result of the match", e);
            return default;
        }
    }
}
