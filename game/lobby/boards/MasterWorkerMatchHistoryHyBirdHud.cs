using Tarnwick.Match.Client;

namespace Tarnwick.Lobby;

/// <summary>Shows the player's earlier matches, and the result page of each.</summary>
public sealed class MasterWorkerMatchHistoryHyBirdHud(HistoryWindow view) : MasterWorkerAsync
{
    const int PageLength = 10;
    const string Place = "MatchHistory";

    readonly Errand errand = new(new Dictionary<VellErrorCode, Refusal> { [VellErrorCode.OutOfDateMatchResult] = new("OutOfDateMatchResult") { Group = "Lobby" } });
    readonly List<MatchInformation> shown = [];
    object? newest;

    /// <summary>The result page asks for roles as it does in a match.</summary>
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this,
            async (MasterJobGetCharacterInfoFromName job) => new MasterJobGetCharacterInfoFromNameCallback(await RoleOf(job.Name)));
        view.Details.buttonScores.Pressed = () => view.Scores.Explain().Detach(this);
        view.buttonMore.Pressed = () => LoadMore().Detach(this);
        view.Back.Pressed += static () => EventTracerExtensions.AddEvent("Tap Exit Match History");
        return Task.CompletedTask;
    }

    public void ShowMatchHistory()
    {
        EventTracerExtensions.AddEvent("Tap Match History in Main Menu");
        view.Show();
        view.Load(static () => VellApi.SyncMatchHistory(0, PageLength), _ =>
        {
            view.Rows.DestroyChildrenNow();
            shown.Clear();
            LoadMore().Detach(this);
        }).Detach(this);
    }

    async Task LoadMore()
    {
        var mine = newest = new();
        var told = await VellApi.GetMatchHistory(view.Rows.Children.Count, PageLength);
        if (!told.Success)
        {
            if (mine == newest && !IsDestroyed) Refusal.Of(told.ErrorCode).Tell();
            return;
        }
        var page = told.MatchHistoryInfos;
        var rows = new List<UiContentMatchHistory>();
        foreach (var match in page)
        {
            var player = Array.Find(match.PlayersData, static one => one.ControllerId == VellApi.UniqueId);
            var role = Enum.TryParse<CharacterNames>(player?.RoleId, out var name) ? await RoleOf(name) : null;
            var row = new UiContentMatchHistory { Pressed = () => ShowDetail(match).Detach(this) };
            row.Show(match, (await MasterJobManager.DoJob(new MasterJobGetSetupDisplayName(match.MatchData.SetupId))).Info.displayName.GetText(), player, role);
            rows.Add(row);
        }
        // The player has chosen another match meanwhile, or opened the list again.
        if (mine != newest || IsDestroyed) return;
        foreach (var row in rows) view.Rows.Add(row);
        shown.AddRange(page);
        view.buttonMore.Active = page.Length == PageLength;
        if (view.Rows.Children.Count == 0) view.Note.Empty("هنوز سر میزی ننشسته‌ای", "اولین بازی‌ات را که بکنی، این‌جا می‌ماند.");
    }

    static async Task<CharacterInformationObject?> RoleOf(CharacterNames name) =>
        Array.Find((await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos())).CharacterObjectInfos, info => info.characterName == name);

    async Task ShowDetail(MatchInformation match)
    {
        EventTracerExtensions.AddEvent("Tap a Match in Match History");
        var (data, me) = (match.MatchData, VellApi.UniqueId);
        if (Array.Exists(match.PlayersData, static player => player.TotalScoreAbilityInfos.Length > 0))
            await new MasterWorkerGameOverHyBirdHud(view.Details) { OwnerId = me, Place = Place }
                .DataReceived([.. match.PlayersData.OrderBy(static player => player.Rank)], match.WatchMenData, data);
        // Results in another format aren't part of the history and are loaded separately.
        else if (await errand.Ask(this, () => VellApi.GetMatchResult(data.MatchId)) is { Success: true, MatchResult: { } result })
            await new MasterWorkerGameOverHud(view.Details, view.Scores) { OwnerId = me, Place = Place }.Tell(
                result.WinnerTeam, MasterWorkerGameOverHud.TimeOf(result.Time, data.NightCount), result.Scored, result.InGame, result.WatchMen);
    }

    // For scripts. Does nothing if there is no such match.

    public Task SetMatchIndex(int index) => shown.ElementAtOrDefault(index) is { } match ? ShowDetail(match) : Task.CompletedTask;

    /// <summary>Opens the score details of a player in the shown match.</summary>
    public void ShowPlayerDetail(string controllerId) => view.Details.Find(controllerId)?.IsOpen = true;

    public void ShowPlayerOptionTab(string controllerId, string displayName, Widget place)
    {
        if (controllerId != VellApi.UniqueId) new PlayerOptions(controllerId, displayName, this, Place).Offer(place);
    }
}
