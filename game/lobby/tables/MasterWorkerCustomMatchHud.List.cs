using System.Text.Json;

namespace Tarnwick.Lobby;

// The tables that are laid.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>The version is looked up with the list, but not with each.</summary>
    const double BetweenVersionChecks = 30;

    LobbyInfo[]? lobbiesInfo;
    LobbyFilterInfo currentFilterLayer1 = LobbyFilterInfo.All, currentFilterLayer2 = LobbyFilterInfo.All;
    double lastVersionCheck = double.NegativeInfinity;
    object? newestRun;

    SearchSheet Search => customMatchView.Search;

    void BindList()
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
            FilterLobbiesLayer1(LobbyFilterInfo.All, "All setups");
            Search.Hide();
        };
        OfferSetup("All setups", "هر بازی", LobbyFilterInfo.All);
        foreach (var setup in SetupInfoDisplayHud.Played) OfferSetup(setup.id, setup.displayName.GetText(), new(LobbyFilterByEnum.Setup, setup.id));
        OfferAccess("All", "همه", LobbyFilterByEnum.Nothing);
        OfferAccess("Open", "بی‌رمز", LobbyFilterByEnum.Open);
        OfferAccess("Lock", "رمزدار", LobbyFilterByEnum.Lock);
        OfferAccess("Teammate", "گروهی", LobbyFilterByEnum.Teammate);
        Search.Mark(isAccess: true, "All");

        void OfferSetup(string name, string text, LobbyFilterInfo filter) => Search.Offer(isAccess: false, name, text, () =>
        {
            FilterLobbiesLayer1(filter, name);
            EventTracerExtensions.AddEvent("Tap Lobby Categories btn", "Scenario", name);
        });

        void OfferAccess(string name, string text, LobbyFilterByEnum type) => Search.Offer(isAccess: true, name, text, () =>
        {
            FilterByAccess(type, name).Detach(this);
            EventTracerExtensions.AddEvent("Tap Lobby Categories btn", "FilterType", name);
        });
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

    /// <summary>By what is played, or by a name.</summary>
    void FilterLobbiesLayer1(LobbyFilterInfo filter, string mark, bool keepsText = false)
    {
        currentFilterLayer1 = filter;
        Search.Mark(isAccess: false, mark);
        if (!keepsText) Search.inputFiled.Text = "";
        Filter().Detach(this);
    }

    /// <summary>By who may sit down.</summary>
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
        foreach (var lobby in all.Where(currentFilterLayer1.Keeps).Where(currentFilterLayer2.Keeps))
            if (await Describe(lobby) is { } line) shown.Add(line);
        if (mine != newestRun || IsDestroyed) return;
        customMatchView.lobbyListScroller.SetAll(shown);
        if (shown.Count > 0) customMatchView.Note.Clear();
        else if (all.Length > 0) customMatchView.Note.Empty("چنین میزی نیست", "شاید با نام یا بازی دیگری پیدایش کنی.");
        else customMatchView.Note.Empty("هنوز میزی نیست", "اولین میز را تو بچین.");
    }

    /// <summary>Null for a table whose deck nobody can read: it must not hide the others.</summary>
    async Task<LobbyItemModel?> Describe(LobbyInfo lobby)
    {
        try
        {
            var deck = DeckInformation.Read(lobby.Deck);
            return new(lobby, deck, SetupInfoDisplayHud.Of(lobby.SetupId), (await MasterJobManager.DoJob(new MasterJobGetMedalHud(lobby.MedalId, lobby.MedalLevel))).Medal,
                () => JoinLobby(lobby), () => MasterJobManager.DoJob(new MasterJobViewDeck(deck)).Detach(this), place => OnLobbyClickedCallback(lobby.OwnerId, place));
        }
        catch (JsonException e)
        {
            Process.Log.Error(lobby.LobbyId, $"Its deck can't be read: {e.Message}");
            return null;
        }
    }

    void OnLobbyClickedCallback(string hostId, Widget place) =>
        Popups.Offer(place, "Lobby", "Click-Lobby-Menu", "", () => OtherPlayer.OfferReport(hostId, HostReport, "Lobby").Detach(this)).Detach(this);
}
