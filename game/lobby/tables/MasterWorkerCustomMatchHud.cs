namespace Tarnwick.Lobby;

/// <summary>Friends' tables: the list, the player's own table, and everything until the match begins.</summary>
public sealed partial class MasterWorkerCustomMatchHud(TablesWindow customMatchView, TableWindow customLobbyView) : MasterWorkerAsync
{
    /// <summary>Buttons that lead to a match. They are disabled for a while after a penalty has kept the player away.</summary>
    public required IReadOnlyList<Button> MatchButtons { get; init; }

    /// <summary>Leaves the random queue.</summary>
    public required Action LeaveQueue { get; init; }

    /// <summary>Whether the random queue has found a match for the player.</summary>
    public Func<bool> IsQueueOver { get; init; } = static () => false;

    int customMatchCurrencyAmount;
    readonly OneAtATime onlyOne = new();

    /// <summary>Seconds for which a player who comes from a match waits for the checks.</summary>
    const double LongestCheck = 10;

    /// <summary>Preferences for the variant and deck of the player's last own table.</summary>
    const string LastSetup = "LastTableSetup", LastDeck = "LastTableDeck";

    LastTable? lastTable;

    /// <summary>Whether the player has come to meet the friends of his last table again.</summary>
    bool awaitsFriends;

    Routine? watch;

    /// <summary>The player's table; null if he isn't at one.</summary>
    FriendsTable? table;

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;
    static string Me => Known.Text(PublicDataKeys.UniqId);
    static Preferences Kept => Process.The<Preferences>();

    public bool InLobby => table is not null;

    public override async Task ActiveMasterWorker()
    {
        BindList((await MasterJobManager.DoJob(new MasterJobGetSetupDisplayHuds())).SetupInfoDisplayHud);
        BindCreating();
        BindTable();
        BindSettings();
        BindChat();
        SetMatchCurrency().Detach(this);
    }

    async Task SetMatchCurrency()
    {
        if ((await VellApi.GetGameData()).GameDataInfo is { } data) customMatchView.seat.Price = customMatchCurrencyAmount = data.CustomMatchGold;
        customMatchView.seat.Active = customMatchCurrencyAmount > 0;
    }

    public void UpdateDeckList(EventDeckListUpdated told)
    {
        foreach (var choice in (SetupChoice[])[customMatchView.NewTable.Choice, customLobbyView.DeckChange.Choice])
        {
            var isNew = choice.Deck is null;
            choice.Offer(told.DeckInformation);
            // A newly made deck is selected.
            if (told.DeckInformation.ElementAtOrDefault(told.Index) is { Validated: false, DeckInformation: { } own })
                choice.Choose(SetupInfoDisplayHud.Of(own).id, own.Name);
            else if (isNew && Kept.Has(LastSetup)) choice.Choose(Kept.Get(LastSetup), Kept.Get(LastDeck));
        }
    }

    // Opening the tables.

    /// <param name="checkCurrency">Whether the player pays for his seat.</param>
    public void ShowCustomMatchView(bool checkCurrency) => RunAlone(() => Enter(checkCurrency));

    /// <summary>
    /// After a friends' match, brings the same friends together again: the owner opens the table again, and the others find it at the top of the list.
    /// </summary>
    public void PlayAgain() => RunAlone(async () =>
    {
        var end = Process.Time + LongestCheck;
        await Wait.Until(() => MatchButtons.Any(static button => button.Interactable) || Process.Time > end);
        awaitsFriends = true;
        await Enter(checkCurrency: true);
        if (customMatchView.IsVisible && lastTable is { } last && last.OwnerId == Me && await MayCreate()) await CreateTable(last.Name, last.Setting);
    });

    async Task Enter(bool checkCurrency)
    {
        var gates = new Gates(FeatureName.JOIN_LOBBY, ReportJobName.LIMIT_PLAY_FRIENDLY_MATCH)
        {
            // A player who may not join other tables can still open his own.
            AsksProfileOnly = true, IsForTalk = true, Price = checkCurrency ? customMatchCurrencyAmount : 0, ButtonsToLock = MatchButtons,
        };
        if (!await gates.Pass()) return;
        EventTracerExtensions.AddEvent("Tap FriendlyMatch btn");
        if ((await MasterJobManager.DoJob(new MasterJobIsPlayerInMatchQueue())).InMatchQueue)
        {
            await MasterJobManager.DoJob(new MasterJobAddPopupMessage(
                "Lobby", "PlayerIsInMatchQueue", BackgroundButton: false, [new("لغو", LeaveQueueForFriends), new("انصراف")]));
            return;
        }
        await MasterJobManager.DoJob(new MasterJobSimpleTutorial(EnumSimpleTutorial.PlayWithFriends));
        GotoMatchesView();
    }

    void LeaveQueueForFriends()
    {
        LeaveQueue();
        GotoMatchesView();
    }

    /// <summary>Shows the list of tables. The filter by who may join stays, the one by variant doesn't.</summary>
    void GotoMatchesView()
    {
        customMatchView.Password.Hide();
        customMatchView.NewTable.Hide();
        customLobbyView.Hide();
        customMatchView.Show();
        lastTable = LastTable.Read(Kept);
        FilterLobbiesLayer1(LobbyFilterInfo.All, "All setups");
        RefreshMatchList().Detach(this);
        watch?.Stop();
        watch = Run(WatchTables);
    }

    void HideCustomMatchView()
    {
        EventTracerExtensions.AddEvent("Exit FriendlyMatch");
        awaitsFriends = false;
        customMatchView.Hide();
    }

    void RunAlone(Func<Task> work) => onlyOne.Do(work).Detach(this);
}
