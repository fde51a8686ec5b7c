namespace Tarnwick.Lobby;

// Joining and leaving a table.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>He has asked for it, so he needn't be told that he is gone.</summary>
    bool isLeaving;

    bool goesToMatch;

    void JoinLobby(LobbyInfo lobby) => Alone(async () =>
    {
        EventTracerExtensions.AddEvent("Tap Join Lobby btn");
        if (!await MayJoin(lobby.SetupId)) return;
        if (!lobby.HavePassword || IsAwaited(lobby))
        {
            await Join(lobby.LobbyId, lobby.Ip, lobby.Port, lobby.HavePassword ? awaited!.Setting.Password : "", isInvited: false);
            return;
        }
        var sheet = customMatchView.Password;
        sheet.buttonJoinLobby.Pressed = () => Alone(async () =>
        {
            if (await CanPay()) await Join(lobby.LobbyId, lobby.Ip, lobby.Port, sheet.inputFieldJoinLobbyPassword.Text, isInvited: false);
        });
        sheet.Tell(lobby.LobbyName, await SetupOf(lobby.SetupId));
    });

    /// <summary>
    /// Follows an invitation from wherever the player is. His own services know where they keep the table: whoever is dialled learns the key of
    /// his account, and an invitation could name anybody.
    /// </summary>
    public void AutoJoinLobby(string lobbyId, string password, string setup) => Alone(async () =>
    {
        if (!await MayJoin(setup) || !await CanPay()) return;
        if ((await MasterJobManager.DoJob(new MasterJobIsPlayerInMatchQueue())).InMatchQueue) LeaveQueue();
        isLeaving = true;
        await MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker());
        await Wait.Until(() => table is null);
        await Join(lobbyId, "", -1, password, isInvited: true);
    });

    /// <summary>Time has passed, or he comes from elsewhere, since he was asked on the way to the tables.</summary>
    Task<bool> CanPay() => new Gates(FeatureName.NONE) { Price = customMatchCurrencyAmount }.Pass();

    async Task<bool> MayJoin(string setup) =>
        await AuthorizationManagerExtensions.CheckFullAccess(FeatureName.JOIN_LOBBY, ReportJobName.LIMIT_JOIN_FRIENDLY_MATCH)
        && await AuthorizationManagerExtensions.CheckFullAccess(
            FeatureName.NONE, setup == "JustChatting" ? ReportJobName.LIMIT_JOIN_JUSTCHATTING_LOBBY : ReportJobName.LIMIT_JOIN_SCENARIO_LOBBY);

    Task Join(string lobbyId, string ip, int port, string password, bool isInvited) => ConnectToMatchMaking(
        ip, port, new("Action", "Join"), new("LobbyId", lobbyId), new("JoinType", isInvited ? 1 : 0), new("Password", password));

    /// <param name="ip">Empty to have it looked up.</param>
    /// <param name="wish">What the player wants there. Others are told what there is to see of him.</param>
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
            // Disconnects after a refusal: with the old line open nothing else could be asked.
            await MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker());
            return await MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
                EnumConnectMatchType.Custom, ip, port, profile.UniqId, profile.DisplayName, VellApi.DeviceId,
                (await MasterJobManager.DoJob(new MasterJobGetPublicIp())).PublicIp ?? "", 0, 0, data));
        });
        if (!answer.Connected) await Popups.Tell("Lobby", answer.ErrorCode == VellErrorCode.MatchMakerIsFull ? "MatchMakerIsFull" : "ErrorInAccess");
    }

    public void JoinFailed(JoinLobbyFailedEvent failed)
    {
        // The owner has chosen another password since.
        if (failed.Error == CustomMatchErrors.JoinLobbyWrongPassword) awaited = null;
        else customMatchView.Password.Hide();
        var (group, name) = failed.Error switch
        {
            CustomMatchErrors.JoinLobbyWrongPassword => ("Lobby", "JoinWrongPassword"),
            CustomMatchErrors.LobbyIsFull => ("Lobby", "LobbyIsFull"),
            CustomMatchErrors.JoinLobbyNotAllowed => ("Lobby", "NotAllowedToJoinLobby"),
            CustomMatchErrors.CantFindLobby or CustomMatchErrors.LobbyIsInactive => ("Lobby", "CantFindLobby"),
            CustomMatchErrors.GroupNotValid => ("Lobby", "CantJoinThisLobby"),
            _ => ("Login", "InvalidRequest"),
        };
        Popups.Tell(group, name).Detach(this);
    }

    public void JoinedLobby(JoinLobbySuccessEvent joined)
    {
        (isLeaving, goesToMatch, showsCharacters) = (false, false, true);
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

    /// <summary>The load balancer has taken him from the table, whoever wanted it.</summary>
    public void OnLeavedLobby(LeaveLobbySuccessEvent _)
    {
        if (isLeaving) return;
        GetUp("KickedFromLobby");
    }

    public void Disconnected(Balancer.NetworkConnectionDisconnected _)
    {
        if (!goesToMatch) GetUp(isLeaving ? "" : "LobbyLost");
    }

    /// <summary>The server of their match did not open its doors.</summary>
    public void MatchFailed(JoinInProgressMatchFailedEvent _)
    {
        if (table is { IsStarted: true }) GetUp("FriendsTableFailed");
    }

    /// <summary>The match scene needs the line no more, and the next lobby must not find this table.</summary>
    public void GoesToMatch()
    {
        goesToMatch = true;
        Known.Add(PublicDataKeys.LobbyId, "");
        if (table is null) return;
        Process.The<LastTable>().Table = table;
        if (table.OwnerId != Me) return;
        Process.The<Preferences>().Set(LastSetup, table.Setting.Setup);
        Process.The<Preferences>().Set(LastDeck, table.Deck?.Name ?? "");
    }

    /// <param name="why">What he is told, if he didn't want to go.</param>
    void GetUp(string why)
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
