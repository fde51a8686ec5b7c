namespace Tarnwick.Match.Systems;

/// <summary>Calculates the match's result from what the players have earned, and sends it to every phone.</summary>
public sealed class InstructionSyncAllPlayerHyBirdDataToPlayers : WorkerInstruction<MasterWorkerGameOverHyBird>
{
    const int HighestTableScore = 100, HighestGold = 50;

    public override string Title => "Sync All Player HyBird Data To Players";

    /// <summary>An error costs only the result; the script goes on.</summary>
    protected override async Task Run(MasterWorkerGameOverHyBird gameOver, ScriptArgs args, ScriptRun run)
    {
        try { await Sync(gameOver, args); }
        catch (Exception e) { GameProcess.Current.Log.Error(Title, e); }
    }

    static async Task Sync(MasterWorkerGameOverHyBird gameOver, ScriptArgs args)
    {
        var core = new GetGameObjectGetCoreVariables().Get(args).Names();
        var winner = core?.Get<string>("Winner-Group") ?? "";
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        var leavers = (await MasterJobManager.DoJob(new MasterJobGetConnectionDatas())).LeavedPlayers ?? [];
        var reports = (await MasterJobManager.DoJob(new MasterJobGetAllReports())).ReportsInfo ?? [];

        var players = Roster.All(alive: false).Select(Describe)
            .OrderByDescending(HasPlayed).ThenByDescending(static player => player.TotalScore).ToArray();
        Rank(players);
        foreach (var player in players)
        {
            if (Array.Find(leavers, leaver => leaver.UniqId == player.ControllerId) is { Excused: false } left)
            {
                player.Left = left.Left;
                player.DayLeft = left.LeftDay;
                player.LeftReasonId = left.ReasonId;
            }
            var isIdle = (await MasterJobManager.DoJob(new MasterJobGetPlayerAFKInfo(player.ControllerId))).Info is { AFK: true };
            player.AFK = isIdle ? "1" : "0";
            player.GoodPlayer = isIdle || Array.Exists(reports, report => report.ReportedId == player.ControllerId) ? "0" : "1";
            player.WinStatus = player.GroupId == winner ? "Win" : "Lose";
        }
        gameOver.SyncGameOverInfo(players, [.. Roster.WatchMen().Select(DescribeWatchMan)], new()
        {
            MatchId = match?.MatchId ?? "", MatchType = match?.MatchType ?? default, SetupId = match?.SetupName ?? "", Deck = match?.Deck ?? "",
            MapId = match?.MapId ?? 0, Ip = match?.OriginIp ?? "", Port = match?.Port ?? 0,
            GameTimer = (float)GameProcess.Current.Time, WinnerGroup = winner, NightCount = (int)Math.Round(core?.Get<double>("Night-Count") ?? 0),
        });
    }

    static PlayerHyBirdData DescribeWatchMan(Player player) => new()
    {
        EntityId = player.EntityId, ControllerId = player.ConnectionId, DisplayName = player.DisplayName, Rank = -1, GroupId = "Watch-Men",
        RoleId = MatchSystem.Find<MasterWorkerCharacters>()?.GetCharacterByUniqueId(player.ConnectionId)?.Character.characterName.ToString() ?? "",
        SitNumber = player.Entity.PlayerNumber() + 1, Color = player.CustomData.Int(PublicDataKeys.DisplayNameColor),
    };

    static PlayerHyBirdData Describe(Player player)
    {
        var told = DescribeWatchMan(player);
        var scores = player.Entity.FindWorker<WorkerHyBirdScore>();
        (told.MedalId, told.MedalLevel) = (player.GetPlayerMedalId(), player.GetPlayerMedalLevel());
        told.GroupId = player.Entity.FindWorker<WorkerBelongs>()?.GetAll()
            .LastOrDefault(static circle => circle.Id == InstructorCreateBelongs.GROUP_ID)?.Name ?? "";
        told.ScoreInfos =
            [.. scores?.GetAll().Select(static score =>
                new Backend.HyBirdScoreInfo { AbilityId = score.AbilityId, ScoreId = score.ScoreId, Score = score.Score }) ?? []];
        told.TotalScoreAbilityInfos =
            [.. scores?.GetAllTotalData().Select(static total => new HyBirdTotalScoreAbilityInfo
            {
                AbilityId = total.AbilityId, TotalLimit = total.TotalLimit, TotalScore = Capped(total),
            }) ?? []];
        told.TotalScore = told.TotalScoreAbilityInfos.Sum(static total => total.TotalScore);
        return told;
    }

    /// <summary>Limits what one ability can earn or lose.</summary>
    static float Capped(HyBirdTotalScoreAbilityInfo total) => total.TotalScore >= 0
        ? Math.Min(total.TotalScore, total.TotalLimit) : Math.Max(total.TotalScore, -total.TotalLimit);

    /// <summary>A player who joined too late to get a role only watched.</summary>
    static bool HasPlayed(PlayerHyBirdData player) => player.RoleId.Length > 0;

    /// <summary>Spreads the table's points evenly from the first to the last who played, and gives gold to the better half.</summary>
    static void Rank(PlayerHyBirdData[] players)
    {
        var count = players.Count(HasPlayed);
        var winners = count > 2 ? Math.Max(2, count / 2) : 0;
        for (var i = 0; i < players.Length; i++)
        {
            players[i].Rank = i + 1;
            if (i >= count) continue;
            players[i].TableScoreRank = (int)(HighestTableScore - (i == 0 ? 0 : 2f * HighestTableScore / (count - 1) * i));
            if (i < winners) players[i].Gold = (int)(HighestGold - (float)HighestGold / (winners - 1) * i);
        }
    }
}
