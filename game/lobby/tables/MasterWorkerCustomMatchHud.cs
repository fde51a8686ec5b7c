namespace Tarnwick.Lobby;

/// <summary>Leads the player to a table with his friends: the tables that are laid, his own, and what happens there until the match begins.</summary>
public sealed partial class MasterWorkerCustomMatchHud(TablesWindow customMatchView, TableWindow customLobbyView) : MasterWorkerAsync
{
    /// <summary>The ways to a match: whoever is barred can't ask again at once.</summary>
    public required IReadOnlyList<Button> MatchButtons { get; init; }

    /// <summary>Gives up the player's place among those who wait for a table with strangers.</summary>
    public required Action LeaveQueue { get; init; }

    int customMatchCurrencyAmount;
    readonly OneAtATime turn = new();

    /// <summary>Seconds that a player who comes from a match waits for the checks.</summary>
    const double Patience = 10;

    /// <summary>Preferences: setup and deck of the player's last own table.</summary>
    const string LastSetup = "LastTableSetup", LastDeck = "LastTableDeck";

    /// <summary>The table at which he has just played, and at which the same friends are to meet again.</summary>
    FriendsTable? awaited;

    /// <summary>Null while the player sits nowhere.</summary>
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
            // A deck that was just made is chosen.
            if (told.DeckInformation.ElementAtOrDefault(told.Index) is { Validated: false, DeckInformation: { } own })
                choice.Choose(SetupInfoDisplayHud.Of(own).id, own.Name);
            else if (isNew && Kept.Has(LastSetup)) choice.Choose(Kept.Get(LastSetup), Kept.Get(LastDeck));
        }
    }

    // The way to the tables.

    /// <param name="checkCurrency">Whether he pays for his seat.</param>
    public void ShowCustomMatchView(bool checkCurrency) => Alone(() => Enter(checkCurrency));

    /// <summary>Leads whoever comes from a friends' match back to his friends: its owner lays the table again, the others find it on top of the list.</summary>
    public void PlayAgain() => Alone(async () =>
    {
        var end = Process.Time + Patience;
        await Wait.Until(() => MatchButtons.Any(static way => way.Interactable) || Process.Time > end);
        awaited = Process.The<LastTable>().Table;
        await Enter(checkCurrency: true);
        if (awaited is null || customMatchView.IsHidden) return;
        if (awaited.OwnerId != Me) Run(LookForFriends);
        else if (await MayCreate()) await Lay(awaited.Name, awaited.Setting);
    });

    async Task Enter(bool checkCurrency)
    {
        var gates = new Gates(FeatureName.JOIN_LOBBY, ReportJobName.LIMIT_PLAY_FRIENDLY_MATCH)
        {
            // Whoever may not sit down elsewhere may still lay a table of his own.
            AsksProfileOnly = true, IsForTalk = true, Price = checkCurrency ? customMatchCurrencyAmount : 0, Ways = MatchButtons,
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

    /// <summary>Shows the tables anew. Who may sit down stays as it was chosen, what is played there doesn't.</summary>
    void GotoMatchesView()
    {
        customMatchView.Password.Hide();
        customMatchView.NewTable.Hide();
        customLobbyView.Hide();
        customMatchView.Show();
        FilterLobbiesLayer1(LobbyFilterInfo.All, "All setups");
        RefreshMatchList().Detach(this);
    }

    void HideCustomMatchView()
    {
        EventTracerExtensions.AddEvent("Exit FriendlyMatch");
        customMatchView.Hide();
    }

    void Alone(Func<Task> work) => turn.Do(work).Detach(this);
}
