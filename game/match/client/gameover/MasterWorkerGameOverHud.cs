using System.Globalization;

namespace Tarnwick.Match.Client;

/// <summary>Shows the player whether he has won, everybody's role, and the details of each score.</summary>
public sealed class MasterWorkerGameOverHud(
    GameOverView view, UiContentScoreTutorial contentScoreTutorial, MasterWorkerPlayersHud? seats = null) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public readonly Signal onPlayAgain = new();
    public readonly Signal onBackToLobby = new();

    public string OwnerId { get; set; } = "";

    /// <summary>The page that shows the result, for statistics.</summary>
    public string Place { get; init; } = PlayerOptions.AfterMatch;

    public override Task ActiveMasterWorker()
    {
        view.buttonAgain.Pressed += onPlayAgain.Raise;
        view.buttonBack.Pressed += onBackToLobby.Raise;
        view.buttonScores.Pressed = () => contentScoreTutorial.Explain().Detach(this);
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => Show(over));
        EventTracerExtensions.AddEvent("Start a Match", Known.Text(PublicDataKeys.MatchType), Known.Text(PublicDataKeys.SetupId));
        return Task.CompletedTask;
    }

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    internal static void CountEnd(bool isScored) =>
        EventTracerExtensions.AddEvent("Finish a Match", Known.Text(PublicDataKeys.SetupId), isScored ? "Scored" : "Friendly");

    async Task Show(PostGameProcessEvent over)
    {
        if (view.IsVisible) return;
        CountEnd(over.Scored);
        if (!over.Allocated)
        {
            // There is no result, only the way back to the lobby.
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster("InGame", "GameIsNotAllocated", PopupGroupName.Message, BackgroundButton: false,
                [onBackToLobby.Raise]));
            return;
        }
        var nights = (await MasterJobManager.DoJob(new MasterJobIsNight())).NightCount;
        await Tell(
            over.WinnerTeam, TimeOf(over.Time, nights), over.Scored, over.PlayerDetails.GetValueOrDefault(PlayerTypeEnum.InGame, []),
            over.PlayerDetails.GetValueOrDefault(PlayerTypeEnum.WatchMan, []));
    }

    /// <summary>Shows a result, which may be an old one.</summary>
    public async Task Tell(TeamNames winner, string time, bool isScored, PlayerDetails[] players, PlayerDetails[] watchMen)
    {
        // Players without a role only watched, and have neither won nor lost.
        var mine = Array.Find(players, player => player.UniqId == OwnerId && player.CharacterName != CharacterNames.Unknown);
        var note =
            winner == TeamNames.Unknown ? ExtLocalizeInCodeSetting.GetText("کد ۱۴۹")
            : isScored ? ""
            : "دوستانه بود؛ امتیازی نداشت.";
        view.Announce(winner, mine?.Team, time, note);
        PlayerDetails[] ranked = [.. players.OrderBy(static player => player.UniqueRank)];
        view.Celebrate(ranked.Where(player => player.Team == winner && winner != TeamNames.Unknown)
            .Select(player => (player.DisplayName, seats?.Seat(player.UniqId)?.Looks, player.UniqId == OwnerId)));
        foreach (var player in ranked) await Add(player, player.Rank, isScored, SharesRank(player));
        if (watchMen.Length > 0) view.AddHeading("ناظرها");
        foreach (var (index, watchMan) in watchMen.Index()) await Add(watchMan, index + 1, isScored: false);
        view.buttonScores.Active = isScored;
        view.buttonOptions.Active = seats is not null;
        view.Show();

        bool SharesRank(PlayerDetails player) =>
            isScored && player.Team == TeamNames.Mafia && ranked.Count(other => other.Team == player.Team && other.Rank == player.Rank) > 1;
    }

    async Task Add(PlayerDetails player, int rank, bool isScored, bool isLinked = false)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(player.CharacterName))).InformationObject;
        var isMine = player.UniqId == OwnerId;
        var data = new UiContentMatchResultData { Foot = isMine ? null : new PlayerOptions(player.UniqId, player.DisplayName, this, Place).Button() };
        // An error in a player's details must not hide the rest of the result.
        try { await data.Setup(player.Scores, isScored ? player : null); }
        catch (Exception e) { Process.Log.Error($"Result of {player.UniqId}", e); }
        int? score = isScored ? player.Score : null;
        var looks = seats?.Seat(player.UniqId)?.Looks;
        var result = new UiContentPlayerMatchResultArgs(
            player.UniqId, player.DisplayName, role, rank, isMine, score, player.Gold, HasLeft: player.Left, Number: player.Place, Figure: looks);
        view.Add(new(result with { IsLinked = isLinked }, data));
    }

    /// <summary>The server sends hours, minutes and seconds without leading zeros.</summary>
    public static string TimeOf(string time, int nights) =>
        TimeSpan.TryParse(time, CultureInfo.InvariantCulture, out var lasted) ? MatchLength.Text(nights, lasted.TotalSeconds) : time;

    /// <summary>Marks who is talking after the match. Beginning and end of each speech are told, however long it is.</summary>
    public void AudioSpeechReceived(string uniqId, bool speech) => view.Find(uniqId)?.IsHeard = speech;
}
