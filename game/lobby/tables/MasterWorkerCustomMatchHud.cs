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

    /// <summary>Null while the player sits nowhere.</summary>
    FriendsTable? table;

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;
    static string Me => Known.Text(PublicDataKeys.UniqId);

    public bool InLobby => table is not null;

    public override Task ActiveMasterWorker()
    {
        BindList();
        BindCreating();
        BindTable();
        BindSettings();
        BindChat();
        SetMatchCurrency().Detach(this);
        return Task.CompletedTask;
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
            choice.Offer(told.DeckInformation);
            // Whoever has just put one together wants to play it.
            if (told.DeckInformation.ElementAtOrDefault(told.Index) is { Validated: false, DeckInformation: { } own }) choice.Choose(SetupInfoDisplayHud.Of(own).id, own.Name);
        }
    }

    // The way to the tables.

    /// <param name="checkCurrency">Whether he pays for his seat.</param>
    public void ShowCustomMatchView(bool checkCurrency) => Alone(async () =>
    {
        EventTracerExtensions.AddEvent("Tap FriendlyMatch btn");
        var gates = new Gates(FeatureName.JOIN_LOBBY, ReportJobName.LIMIT_PLAY_FRIENDLY_MATCH)
        {
            IsForTalk = true, Price = checkCurrency ? customMatchCurrencyAmount : 0, Ways = MatchButtons,
        };
        if (!await gates.Pass()) return;
        if ((await MasterJobManager.DoJob(new MasterJobIsPlayerInMatchQueue())).InMatchQueue)
        {
            await MasterJobManager.DoJob(new MasterJobAddPopupMessage(
                "Lobby", "PlayerIsInMatchQueue", BackgroundButton: false, [new("لغو", LeaveQueueForFriends), new("انصراف")]));
            return;
        }
        await MasterJobManager.DoJob(new MasterJobSimpleTutorial(EnumSimpleTutorial.PlayWithFriends));
        GotoMatchesView();
    });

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
