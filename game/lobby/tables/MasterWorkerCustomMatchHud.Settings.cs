namespace Tarnwick.Lobby;

// The table's deck and rules of entry, and the start of the match.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>Variants that a table can't be changed to.</summary>
    static readonly string[] ignoreSetupIdsInLobby = ["JustChatting"];

    /// <summary>Preference that is there once the player has read who takes the free seats.</summary>
    const string KnowsRegulars = nameof(KnowsRegulars);

    /// <summary>Whether the match is to start as soon as regulars have taken the free seats. True at most once for each touch.</summary>
    bool startsWithRegulars;

    void BindSettings()
    {
        var view = customLobbyView;
        view.buttonReady.Pressed = () => ButtonSetReadyStat(true);
        view.buttonNotReady.Pressed = () => ButtonSetReadyStat(false);
        view.buttonPlay.Pressed = () =>
        {
            // At a full table he expects no regulars: if a friend leaves at that moment, he decides again.
            startsWithRegulars = Kept.Has(KnowsRegulars) && table?.PlayerCount < table?.Deck?.Roles.Length;
            StartGame();
        };
        view.rectTransformButtonOptionList.Pressed = OnButtonClickOptionList;
        view.deck.Pressed = ShowDeck;
        view.DeckChange.buttonApplySettingChange.Pressed = ApplySetting;
        view.JoinMode.buttonApply.Pressed = () => ApplyJoinMode().Detach(this);
    }

    void ApplySetting()
    {
        var sheet = customLobbyView.DeckChange;
        sheet.Hide();
        if (ignoreSetupIdsInLobby.Contains(sheet.Choice.Setup.id)) Popups.Tell("Lobby", "CantChangeSetupToThisSetup").Detach(this);
        else if (sheet.Choice is { Deck: { } deck, Setup: var setup }) ChangeSetting(now => now with { Setup = setup.id, Deck = deck.Write() });
    }

    async Task ShowSetup()
    {
        if (table is not null && await SetupOf(table.Setting.Setup) is { } setup) customLobbyView.deck.Icon = setup.icon.Path;
    }

    public void LobbySettingChanged(LobbySettingChangedEvent changed)
    {
        if (changed.LobbyId != table?.Id) return;
        Learn(table => table.With(changed.LobbySetting));
        ShowSetup().Detach(this);
    }

    /// <summary>Changes settings. All of them are sent together, the others unchanged.</summary>
    void ChangeSetting(Func<LobbySetting, LobbySetting> change) => Tell(table =>
    {
        var wish = change(table.Setting);
        return new MasterJobChangeLobbySetting(
            Me, table.Id, table.Key, wish.Setup, wish.Deck, wish.HaveGroupLimit, wish.TargetGroupLimit, wish.HavePassword, wish.Password);
    });

    /// <summary>Shows the deck; only the owner can choose another.</summary>
    void ShowDeck()
    {
        if (table?.Deck is not { } deck) return;
        if (table.StatusOf(Me) != FriendsTable.Owner)
        {
            MasterJobManager.DoJob(new MasterJobViewDeck(deck)).Detach(this);
            return;
        }
        customLobbyView.DeckChange.Choice.Choose(table.Setting.Setup, deck);
        customLobbyView.DeckChange.Show();
    }

    async Task ApplyJoinMode()
    {
        var sheet = customLobbyView.JoinMode;
        var (hasPassword, password) = (sheet.toggleInLobbyPassword.IsOn, sheet.inputFieldInLobbyPassword.Text);
        if (!await InputsAreLegal("-", hasPassword, password)) return;
        var isForGroup = sheet.toggleCreateLobbyHaveGroupLimitInLobby.IsOn;
        var group = isForGroup ? await FindGroup() : await MainGroup();
        if (group is null)
        {
            sheet.toggleCreateLobbyHaveGroupLimitInLobby.IsOn = false;
            return;
        }
        sheet.Hide();
        ChangeSetting(now => now with
        {
            HavePassword = hasPassword,
            Password = hasPassword ? password : "",
            HaveGroupLimit = isForGroup,
            TargetGroupLimit = group,
        });
    }

    // The menu of the table.

    void OnButtonClickOptionList()
    {
        EventTracerExtensions.AddEvent("Tap menu btn in Lobby");
        if (table is null) return;
        var status = table.StatusOf(Me);
        var talks = table.IsForTalk && status < FriendsTable.Guest;
        Popups.Offer(customLobbyView.rectTransformButtonOptionList, "Lobby", $"Lobby-Option-List-{status}{(talks ? $"-JustChatting-{table.IsMuted}" : "")}", "",
        [
            InviteFriends,
            .. status < FriendsTable.Guest ? new[] { ShowIgnoreLobbyList } : [],
            .. status == FriendsTable.Owner ? new[] { ShowJoinModeSetting } : [],
            .. talks ? new Action[] { () => SetPlayerLobbiesCanSpeak(table is { IsMuted: true }) } : [],
            ReconnectVoiceChat,
        ]).Detach(this);
    }

    void ShowJoinModeSetting()
    {
        if (table is null) return;
        var sheet = customLobbyView.JoinMode;
        sheet.Fill(table.Setting);
        OfferGroup(sheet.toggleCreateLobbyHaveGroupLimitInLobby, sheet.GroupHint, sheet.contentsUserGroupInLobby).Detach(this);
    }

    void ShowIgnoreLobbyList()
    {
        IgnoredListChanged(new([]));
        customLobbyView.Ignored.Show();
    }

    public void IgnoredListChanged(LobbyIgnoredListChangedEvent _) => ShowIgnored().Detach(this);

    async Task ShowIgnored()
    {
        var list = (await MasterJobManager.DoJob(new MasterJobGetLobbyIgnoredList())).IgnoredList ?? [];
        customLobbyView.Ignored.Fill(list,
            (id, name) => Tell(table => new MasterJobAddOrRemoveToLobbyIgnoredList(Add: false, Me, id, name, table.Id, table.Key)));
    }

    // Starting the match.

    void ButtonSetReadyStat(bool isReady)
    {
        EventTracerExtensions.AddEvent("Tap Ready Light btn in Lobby");
        Tell(table => new MasterJobSetReadyState(table.Id, Me, isReady));
    }

    void StartGame() => Tell(table => new MasterJobStartMatch(Me, table.Id, table.Key));

    public void MatchStarted(MatchStartedEvent _) => Learn(static table => table with { IsStarted = true });

    public void MatchStartFailed(MatchStartFailedEvent failed)
    {
        if (failed.ErrorCode == CustomMatchErrors.PlayersAreLessThatDeckRoles)
        {
            if (startsWithRegulars)
            {
                startsWithRegulars = false;
                StartGame();
                return;
            }
            Kept.Set(KnowsRegulars, 1);
        }
        var (group, name) = failed.ErrorCode switch
        {
            CustomMatchErrors.PlayersAreLessThatDeckRoles => ("Lobby", "ErrorStartPlayersLessThatDeckRoles"),
            CustomMatchErrors.LobbyMinPlayersNotFill => ("Lobby", "ErrorStartMinPlayer"),
            CustomMatchErrors.NotAllowed => ("Lobby", "ErrorStartNotReady"),
            CustomMatchErrors.AllTablesAreTaken => ("Lobby", "MatchMakerIsFull"),
            _ => ("Login", "InvalidRequest"),
        };
        Popups.Tell(group, name).Detach(this);
    }
}
