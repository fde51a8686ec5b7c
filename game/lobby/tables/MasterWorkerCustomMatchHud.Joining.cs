namespace Tarnwick.Lobby;

// Joining and leaving a table.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>Whether the player has asked to leave, or sits in another window now, so that he needn't be told about it here.</summary>
    bool isLeaving;

    bool goesToMatch;

    /// <summary>The table for which the phone has given the last match's password by itself.</summary>
    LobbyInfo? triedByItself;

    void JoinLobby(LobbyInfo lobby) => RunAlone(async () =>
    {
        EventTracerExtensions.AddEvent("Tap Join Lobby btn");
        if (!await MayJoin(lobby.SetupId)) return;
        if (!lobby.HavePassword) await Join(lobby.LobbyId, lobby.Ip, lobby.Port, "", isInvited: false);
        else if (IsAwaited(lobby) && lastTable!.Setting.Password is { Length: > 0 } known)
        {
            triedByItself = lobby;
            await Join(lobby.LobbyId, lobby.Ip, lobby.Port, known, isInvited: false);
        }
        else await AskForPassword(lobby);
    });

    async Task AskForPassword(LobbyInfo lobby)
    {
        var sheet = customMatchView.Password;
        sheet.buttonJoinLobby.Pressed = () => RunAlone(async () =>
        {
            if (await CanPay()) await Join(lobby.LobbyId, lobby.Ip, lobby.Port, sheet.inputFieldJoinLobbyPassword.Text, isInvited: false);
        });
        sheet.Fill(lobby.LobbyName, await SetupOf(lobby.SetupId));
    }

    /// <summary>
    /// Accepts an invitation, wherever the player is. The phone connects only to its own services: whoever it calls learns its account's key, and an invitation
    /// could name any address. While a match is starting for the player, he stays with those who count on him. He also keeps his seat if several friends have
    /// called him to the same table.
    /// </summary>
    public void AutoJoinLobby(string lobbyId, string password, string setup) => Run(me => onlyOne.DoNext(me, async () =>
    {
        bool IsExpected() => table is { IsStarted: true } || IsQueueOver() || table?.Id == lobbyId && !isLeaving;
        if (IsExpected() || !await MayJoin(setup) || !await CanPay() || IsExpected()) return;
        if ((await MasterJobManager.DoJob(new MasterJobIsPlayerInMatchQueue())).InMatchQueue) LeaveQueue();
        isLeaving = true;
        triedByItself = null;
        await MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker());
        await Wait.Until(() => table is null);
        await Join(lobbyId, "", -1, password, isInvited: true);
    }));

    /// <summary>Checked again, because time has passed since the player opened the list of tables, or he came from elsewhere.</summary>
    Task<bool> CanPay() => new Gates(FeatureName.NONE) { Price = customMatchCurrencyAmount }.Pass();

    async Task<bool> MayJoin(string setup) =>
        await AuthorizationManagerExtensions.CheckFullAccess(FeatureName.JOIN_LOBBY, ReportJobName.LIMIT_JOIN_FRIENDLY_MATCH)
        && await AuthorizationManagerExtensions.CheckFullAccess(
            FeatureName.NONE, setup == "JustChatting" ? ReportJobName.LIMIT_JOIN_JUSTCHATTING_LOBBY : ReportJobName.LIMIT_JOIN_SCENARIO_LOBBY);

    Task Join(string lobbyId, string ip, int port, string password, bool isInvited) => ConnectToMatchMaking(
        ip, port, new("Action", "Join"), new("LobbyId", lobbyId), new("JoinType", isInvited ? 1 : 0), new("Password", password));

    /// <param name="ip">Empty to look up the address.</param>
    /// <param name="wish">What the player wants there. His name and looks are added for the other members.</param>
    async Task ConnectToMatchMaking(string ip, int port, params CustomDynamicData[] wish)
    {
        if ((await VellApi.GetProfile())?.Display is not { } profile)
        {
            await Popups.Tell("Lobby", "ErrorInAccess");
            return;
        }
        var (groups, main) = await MasterJobManager.DoJob(new MasterJobGetUserGroupsData());
        CustomDynamicData[] data =
        [
            new("Type", "Custom"), new("GroupName", FriendsTable.Players), .. wish, new("MedalId", profile.MedalId), new("MedalLevel", profile.MedalLevel),
            new("CharacterCustom", Known.Text(PublicDataKeys.CharacterCustomJson)), new("CanSpeak", true), new("VoiceChat", false),
            new("Groups", ShownGroup.Write(groups ?? [])), new("SelectedGroupId", main ?? ""), new("Color", profile.YearsInGame()),
        ];
        var answer = await Waiting.For(async () =>
        {
            // Disconnects after a refusal, because only a new connection can ask for something else.
            await MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker());
            return await MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
                EnumConnectMatchType.Custom, ip, port, profile.UniqId, profile.DisplayName, VellApi.DeviceId,
                (await MasterJobManager.DoJob(new MasterJobGetPublicIp())).PublicIp ?? "", 0, 0, data));
        });
        if (answer.Connected) return;
        if (answer.ErrorCode == VellErrorCode.MatchMakerIsFull) await Popups.Tell("Lobby", "MatchMakerIsFull");
        else await Connection.TellNoWay(answer.ErrorCode);
    }

    public void JoinFailed(JoinLobbyFailedEvent failed)
    {
        if (failed.Error != CustomMatchErrors.JoinLobbyWrongPassword) customMatchView.Password.Hide();
        else if (customMatchView.Password.IsHidden)
        {
            // The phone gave the password of the last match by itself. From now on the player is asked.
            LastTable.Forget(Kept);
            lastTable = null;
            if (triedByItself is { } lobby)
            {
                triedByItself = null;
                AskForPassword(lobby).Detach(this);
                return;
            }
        }
        var (group, name) = failed.Error switch
        {
            CustomMatchErrors.JoinLobbyWrongPassword => ("Lobby", "JoinWrongPassword"),
            CustomMatchErrors.LobbyIsFull => ("Lobby", "LobbyIsFull"),
            CustomMatchErrors.JoinLobbyNotAllowed => ("Lobby", "NotAllowedToJoinLobby"),
            CustomMatchErrors.CantFindLobby or CustomMatchErrors.LobbyIsInactive => ("Lobby", "CantFindLobby"),
            CustomMatchErrors.GroupNotValid => ("Lobby", "CantJoinThisLobby"),
            CustomMatchErrors.JoinLobbyDuplicate => ("Login", "TooMuchInvalidRequest"),
            _ => ("Login", "InvalidRequest"),
        };
        Popups.Tell(group, name).Detach(this);
    }

    public void JoinedLobby(JoinLobbySuccessEvent joined)
    {
        isLeaving = false;
        goesToMatch = false;
        showsCharacters = true;
        awaitsFriends = false;
        triedByItself = null;
        table = new(joined.LobbyId, joined.LobbyName, joined.LobbySetting) { Data = new(joined.Custom) };
        Known.Add(PublicDataKeys.LobbyId, joined.LobbyId);
        said.Clear();
        talking.Clear();
        customLobbyView.messageList.Clear();
        customMatchView.NewTable.Hide();
        customMatchView.Password.Hide();
        customMatchView.Hide();
        customLobbyView.Show();
        if (customLobbyView.HasRoomForBoth) customLobbyView.viewChat.Show();
        else customLobbyView.viewChat.Hide();
        Draw();
        ShowSetup().Detach(this);
        EventTracerExtensions.AddEvent("Join Lobby", joined.LobbySetting.Setup, joined.LobbySetting.HaveGroupLimit);
    }

    // Leaving.

    void LeaveCurrentLobby()
    {
        if (table?.StatusOf(Me) == FriendsTable.Owner) Popups.Ask("Lobby", "SureLeaveLobby", LeaveLobby, null).Detach(this);
        else LeaveLobby();
    }

    void LeaveLobby()
    {
        if (table is null) return;
        EventTracerExtensions.AddEvent("Tap Lobby Exit btn");
        isLeaving = true;
        MasterJobManager.DoJob(new MasterJobLeaveLobby(Me, table.Id)).Detach(this);
    }

    /// <summary>The player has left the table, or was removed.</summary>
    public void OnLeavedLobby(LeaveLobbySuccessEvent _)
    {
        if (isLeaving) return;
        ReturnToList("KickedFromLobby");
    }

    /// <summary>The player sits in another window now, and is told so by the queue's screen. Here he has nothing to return to.</summary>
    public void SeatTakenOver() => isLeaving = true;

    public void Disconnected(Balancer.NetworkConnectionDisconnected _)
    {
        if (goesToMatch || table is null) return;
        // If the services have ended, nobody has a table any more, and only its owner should open it again.
        if (!isLeaving)
        {
            RememberTable(table);
            lostAt = Process.Time;
        }
        ReturnToList(isLeaving ? "" : "LobbyLost");
    }

    /// <summary>The server of the match didn't start.</summary>
    public void MatchFailed(JoinInProgressMatchFailedEvent _)
    {
        if (table is { IsStarted: true }) ReturnToList("FriendsTableFailed");
    }

    /// <summary>The match doesn't need this connection, and the next lobby must not find this table.</summary>
    public void MatchBegins()
    {
        goesToMatch = true;
        Known.Add(PublicDataKeys.LobbyId, "");
        if (table is null) return;
        RememberTable(table);
        if (table.OwnerId != Me) return;
        Process.The<Preferences>().Set(LastSetup, table.Setting.Setup);
        Process.The<Preferences>().Set(LastDeck, table.Deck?.Name ?? "");
    }

    void RememberTable(FriendsTable table)
    {
        LastTable.Keep(Kept, table);
        awaitsFriends = true;
    }

    /// <param name="why">Shown to the player if he didn't want to leave.</param>
    void ReturnToList(string why)
    {
        if (table is null) return;
        table = null;
        isLeaving = false;
        Known.Add(PublicDataKeys.LobbyId, "");
        foreach (var sheet in customLobbyView.Sheets) sheet.Hide();
        GotoMatchesView();
        if (why.Length > 0) Popups.Tell("Lobby", why).Detach(this);
    }
}
