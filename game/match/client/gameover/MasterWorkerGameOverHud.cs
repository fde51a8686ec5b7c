using System.Globalization;

namespace Tarnwick.Match.Client;

/// <summary>Tells the player whether he has won, lays all roles open, and shows what each player did for his points.</summary>
public sealed class MasterWorkerGameOverHud(GameOverView view, UiContentScoreTutorial contentScoreTutorial) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>How long a voice is shown after it was heard last.</summary>
    const double Speech = 1.5;

    public readonly Signal onPlayAgain = new();
    public readonly Signal onBackToLobby = new();

    readonly Dictionary<string, double> heard = [];

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        view.buttonAgain.Pressed += onPlayAgain.Raise;
        view.buttonBack.Pressed += onBackToLobby.Raise;
        view.buttonScores.Pressed = () => ExplainScores().Detach(this);
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => Show(over));
        EventTracerExtensions.AddEvent("Start a Match", Known.Text(PublicDataKeys.MatchType), Known.Text(PublicDataKeys.SetupId));
        return Task.CompletedTask;
    }

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    internal static void CountEnd(bool isScored) => EventTracerExtensions.AddEvent("Finish a Match", Known.Text(PublicDataKeys.SetupId), isScored ? "Scored" : "Friendly");

    async Task Show(PostGameProcessEvent over)
    {
        if (view.IsVisible) return;
        if (!over.Allocated)
        {
            // There is no result to look at, only the way home.
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster("InGame", "GameIsNotAllocated", PopupGroupName.Message, BackgroundButton: false, [onBackToLobby.Raise]));
            return;
        }
        CountEnd(over.Scored);
        var players = over.PlayerDetails.GetValueOrDefault(PlayerTypeEnum.InGame, []);
        // Whoever only watched has neither won nor lost.
        var mine = Array.Find(players, player => player.UniqId == OwnerId && player.CharacterName != CharacterNames.Unknown);
        view.Announce(over.WinnerTeam, mine?.Team, TimeOf(over.Time), over.Scored ? "" : "دوستانه بود؛ امتیازی نداشت.");
        foreach (var player in players.OrderBy(static player => player.UniqueRank)) await Add(player, player.Rank, over.Scored);
        var watchMen = over.PlayerDetails.GetValueOrDefault(PlayerTypeEnum.WatchMan, []);
        if (watchMen.Length > 0) view.AddHeading("ناظرها");
        foreach (var (index, watchMan) in watchMen.Index()) await Add(watchMan, index + 1, isScored: false);
        view.buttonScores.Active = over.Scored;
        view.Show();
        view.Seek(OwnerId);
    }

    async Task ExplainScores()
    {
        contentScoreTutorial.Setup((await VellApi.SyncScoresData()).DataInfos ?? []);
        contentScoreTutorial.Show();
    }

    async Task Add(PlayerDetails player, int rank, bool isScored)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(player.CharacterName))).InformationObject;
        var isMine = player.UniqId == OwnerId;
        var data = new UiContentMatchResultData { Foot = isMine ? null : new PlayerOptions(player.UniqId, player.DisplayName, this).Button() };
        await data.Setup(player.Scores, isScored ? player : null);
        view.Add(new(new(player.UniqId, player.DisplayName, role, rank, isMine, isScored ? player.Score : null, player.Gold, HasLeft: player.Left), data)
        {
            IsOpen = isMine && player.Scores.Length > 0,
        });
    }

    /// <summary>The server writes hours, minutes and seconds without leading zeros.</summary>
    static string TimeOf(string time) => TimeSpan.TryParse(time, CultureInfo.InvariantCulture, out var lasted)
        ? string.Create(CultureInfo.InvariantCulture, $"{(int)lasted.TotalMinutes}:{lasted.Seconds:00}")
        : time;

    /// <summary>Shows who talks while the players look at the result.</summary>
    public void AudioSpeechReceived(string uniqId, bool speech)
    {
        if (view.Find(uniqId) is not { } player) return;
        player.IsHeard = speech;
        heard[uniqId] = Process.Time;
        if (speech) Run(async me =>
        {
            await me.Seconds(Speech);
            if (Process.Time - heard[uniqId] >= Speech) player.IsHeard = false;
        });
    }
}
