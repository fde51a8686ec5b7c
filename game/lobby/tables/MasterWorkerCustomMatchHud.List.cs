using System.Text.Json;

namespace Tarnwick.Lobby;

// The list of open tables.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>Seconds between two checks of the program's version, which happen when the list is loaded.</summary>
    const double BetweenVersionChecks = 30;

    /// <summary>Seconds until the list is loaded again; more while nobody answers.</summary>
    const double RefreshInterval = 2, RetryInterval = 10;

    /// <summary>Seconds after a lost line in which the table's match may still begin with the player, because nobody has noticed it yet.</summary>
    const double Unnoticed = 15;

    LobbyInfo[]? lobbiesInfo;
    LobbyFilterInfo currentFilterLayer1 = LobbyFilterInfo.All, currentFilterLayer2 = LobbyFilterInfo.All;
    double lastVersionCheck = double.NegativeInfinity, lostAt = double.PositiveInfinity;
    object? newestRun;

    SearchSheet Search => customMatchView.Search;

    void BindList(IEnumerable<SetupInfoDisplayHud> setups)
    {
        customMatchView.Back.Pressed = HideCustomMatchView;
        customMatchView.buttonRefresh.Pressed = () =>
        {
            EventTracerExtensions.AddEvent("Tap Refresh Lobby List btn");
            RefreshMatchList().Detach(this);
        };
        customMatchView.buttonSearch.Pressed = Search.Show;
        Search.inputFiled.TextChanged = text =>
        {
            if (text.Length > 0) FilterLobbiesLayer1(new(LobbyFilterByEnum.LobbyNameAndHostName, text), "All setups", keepsText: true);
            else if (currentFilterLayer1.Type == LobbyFilterByEnum.LobbyNameAndHostName) FilterLobbiesLayer1(LobbyFilterInfo.All, "All setups");
        };
        Search.buttonReset.Pressed = () =>
        {
            FilterLobbiesLayer2(LobbyFilterInfo.All, "All");
            ChooseSetup(LobbyFilterInfo.All, "All setups");
            Search.Hide();
        };
        OfferSetup("All setups", "هر بازی", LobbyFilterInfo.All);
        foreach (var setup in setups.Intersect(SetupInfoDisplayHud.Played))
            OfferSetup(setup.id, setup.displayName.GetText(), new(LobbyFilterByEnum.Setup, setup.id));
        OfferAccess("All", "همه", LobbyFilterByEnum.Nothing);
        OfferAccess("Open", "بی‌رمز", LobbyFilterByEnum.Open);
        OfferAccess("Lock", "رمزدار", LobbyFilterByEnum.Lock);
        OfferAccess("Teammate", "گروهی", LobbyFilterByEnum.Teammate);
        Search.Mark(isAccess: true, "All");

        void OfferSetup(string name, string text, LobbyFilterInfo filter) => Search.Offer(isAccess: false, name, text, () => ChooseSetup(filter, name));

        void OfferAccess(string name, string text, LobbyFilterByEnum type) => Search.Offer(isAccess: true, name, text, () =>
        {
            FilterByAccess(type, name).Detach(this);
            RefreshMatchList().Detach(this);
            EventTracerExtensions.AddEvent("Tap Lobby Categories btn", "FilterType", name);
        });
    }

    /// <summary>Loads the list again, so that the filter applies to the present tables.</summary>
    void ChooseSetup(LobbyFilterInfo filter, string mark)
    {
        FilterLobbiesLayer1(filter, mark);
        RefreshMatchList().Detach(this);
        // A player who finds no such table can open one himself.
        if (filter.Type == LobbyFilterByEnum.Setup) customMatchView.NewTable.Choice.Choose(filter.Value, customMatchView.NewTable.Choice.Deck?.Name ?? "");
        EventTracerExtensions.AddEvent("Tap Lobby Categories btn", "Scenario", filter.Value.Length > 0 ? filter.Value : "All");
    }

    /// <summary>Whether it is the table of the friend at whose table he played last.</summary>
    bool IsAwaited(LobbyInfo lobby) => lastTable is { OwnerId: { Length: > 0 } owner } && lobby.OwnerId == owner;

    /// <summary>Keeps the list up to date while the player looks at it, because his friends may be about to open a table.</summary>
    async Task WatchTables(Routine me)
    {
        for (var isAnswered = true; ;)
        {
            await me.Seconds(isAnswered ? RefreshInterval : RetryInterval);
            if (customMatchView.IsHidden) return;
            var told = await MasterJobManager.DoJob(new MasterJobRefreshMatchList(Me));
            isAnswered = told.Success;
            if (isAnswered && Process.Time > lostAt + Unnoticed)
            {
                // His friends may play by now, and his seat waits for him. In the list he would wait in vain.
                lostAt = double.PositiveInfinity;
                await MasterJobManager.DoJob(new MasterJobRandomMatchCheckAccess());
            }
            if (!isAnswered || !customMatchView.Note.Active && told.Lobbies.SequenceEqual(lobbiesInfo ?? [])) continue;
            lobbiesInfo = told.Lobbies;
            customMatchView.Note.Style = null;
            await Filter();
        }
    }

    async Task RefreshMatchList()
    {
        await customMatchView.Load(static () => MasterJobManager.DoJob(new MasterJobRefreshMatchList(Me)), told => CreateMatchContents(told.Lobbies));
        if (Process.Time - lastVersionCheck < BetweenVersionChecks) return;
        lastVersionCheck = Process.Time;
        await MasterJobManager.DoJob(new MasterJobCheckVersion(Sync: true));
    }

    public void CreateMatchContents(LobbyInfo[] infos)
    {
        EventTracerExtensions.AddEvent("Refresh Lobby List");
        lobbiesInfo = infos;
        Filter().Detach(this);
    }

    /// <summary>Filters by variant or name.</summary>
    void FilterLobbiesLayer1(LobbyFilterInfo filter, string mark, bool keepsText = false)
    {
        currentFilterLayer1 = filter;
        Search.Mark(isAccess: false, mark);
        if (!keepsText) Search.inputFiled.Text = "";
        Filter().Detach(this);
    }

    /// <summary>Filters by who may join.</summary>
    void FilterLobbiesLayer2(LobbyFilterInfo filter, string mark)
    {
        currentFilterLayer2 = filter;
        Search.Mark(isAccess: true, mark);
        Filter().Detach(this);
    }

    async Task FilterByAccess(LobbyFilterByEnum type, string mark)
    {
        var mine = (await MasterJobManager.DoJob(new MasterJobGetUserGroupsData())).Groups?.Select(static known => known.Group.Id);
        FilterLobbiesLayer2(new(type, "", [.. mine ?? []]), mark);
    }

    async Task Filter()
    {
        if (lobbiesInfo is not { } all) return;
        var mine = newestRun = new();
        var shown = new List<LobbyItemModel>();
        foreach (var lobby in all.Where(currentFilterLayer1.Keeps).Where(currentFilterLayer2.Keeps).OrderByDescending(IsAwaited))
            if (await Describe(lobby) is { } line) shown.Add(line);
        if (mine != newestRun || IsDestroyed) return;
        customMatchView.lobbyListScroller.SetAll(shown);
        if (shown.Count > 0) customMatchView.Note.Clear();
        else if (all.Length > 0) customMatchView.Note.Empty("چنین میزی نیست", "شاید با اسم یا بازی دیگری پیدایش کنی.");
        else if (awaitsFriends && lastTable is { OwnerName.Length: > 0 } last && last.OwnerId != Me)
            customMatchView.Note.Empty($"{last.OwnerName} هنوز میز را نچیده", "همین که بچیند، این‌جا می‌بینی‌اش.");
        else customMatchView.Note.Empty("هنوز میزی نیست", Connection.Solitude ?? "اولین میز را تو بچین.");
    }

    /// <summary>Null for a table whose deck can't be read: it must not hide the others.</summary>
    async Task<LobbyItemModel?> Describe(LobbyInfo lobby)
    {
        try
        {
            var deck = DeckInformation.Read(lobby.Deck);
            var medal = (await MasterJobManager.DoJob(new MasterJobGetMedalHud(lobby.MedalId, lobby.MedalLevel))).Medal;
            return new(
                lobby, deck, await SetupOf(lobby.SetupId), medal,
                () => JoinLobby(lobby),
                () => MasterJobManager.DoJob(new MasterJobViewDeck(deck)).Detach(this),
                place => OnLobbyClickedCallback(lobby.OwnerId, place));
        }
        catch (JsonException e)
        {
            Process.Log.Error(lobby.LobbyId, $"Its deck can't be read: {e.Message}");
            return null;
        }
    }

    static async Task<SetupInfoDisplayHud> SetupOf(string id) => (await MasterJobManager.DoJob(new MasterJobGetSetupDisplayName(id))).Info;

    void OnLobbyClickedCallback(string hostId, Widget place) =>
        Popups.Offer(place, "Lobby", "Click-Lobby-Menu", "",
            () => OtherPlayer.OfferReport(hostId, (int)ReportId.اسم_نامناسب_ميز, "Lobby").Detach(this)).Detach(this);
}
