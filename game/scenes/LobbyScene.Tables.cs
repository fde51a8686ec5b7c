namespace Tarnwick.Scenes;

// Tables that players open for themselves and their friends.
public sealed partial class LobbyScene
{
    readonly MasterWorkerCustomMatch customMatches = new() { Links = [new Lobby.Balancer.MasterWorkerLinkCustomMatch()] };

    /// <summary>Leads from a finished friends' match to the next one.</summary>
    Action? playAgain;

    void BindTables()
    {
        var (list, room) = (new TablesWindow(), new TableWindow());
        var tables = new MasterWorkerCustomMatchHud(list, room)
        {
            MatchButtons = queue.matchButtons, LeaveQueue = queue.ButtonClickStopFindingMatch, IsQueueOver = () => queue.IsMatchStarting,
            Links = [new Lobby.MasterWorkerLinkCustomMatch()],
        };
        customMatches.onPlayerIdleEvent.Add(_ => tables.ShowCustomMatchView(checkCurrency: false));
        customMatches.onJoinLobbySuccessEvent.Add(tables.JoinedLobby);
        customMatches.onJoinLobbyFailedEvent.Add(tables.JoinFailed);
        customMatches.onLeaveLobbySuccessEvent.Add(tables.OnLeavedLobby);
        customMatches.onCreateLobbyFailedEvent.Add(tables.CreateFailed);
        customMatches.onRefreshMatchListEvent.Add(told => tables.CreateMatchContents([.. told.LobbyInfo]));
        customMatches.onMatchPlayersChangedEvent.Add(tables.MatchPlayerChanged);
        customMatches.onMatchStartedEvent.Add(tables.MatchStarted);
        customMatches.onMatchStartFailedEvent.Add(tables.MatchStartFailed);
        customMatches.onPlayersReadyStateChangedEvent.Add(tables.PlayerReadyStatusChanged);
        customMatches.onLobbyIgnoredListChangedEvent.Add(tables.IgnoredListChanged);
        customMatches.onLobbyReceivedMessageEvent.Add(tables.LobbyMessageReceived);
        customMatches.onLobbySettingChangedEvent.Add(tables.LobbySettingChanged);
        customMatches.onLobbyPlayerCustomDataChangedEvent.Add(tables.LobbyPlayerCustomDataChanged);
        customMatches.onLobbyCustomDataChangedEvent.Add(tables.LobbyCustomDataUpdated);
        customMatches.onLobbyPlayersStatusesChangedEvent.Add(tables.PlayersStatusesChanged);
        socialLink?.onInvitationAcceptedEvent.Add(call => tables.AutoJoinLobby(call.LobbyId, call.Password, call.Setup));
        runningMatches.onJoinMatchFailed.Add(tables.MatchFailed);
        origin.disconnectEvent.Add(tables.Disconnected);

        var talkLink = new MasterWorkerLinkGlobalCommunicationLobby();
        customMatches.onJoinLobbySuccessEvent.Add(talkLink.JoinedLobbyCallback);
        customMatches.onLeaveLobbySuccessEvent.Add(talkLink.LeavedLobbyCallback);
        origin.disconnectEvent.Add(talkLink.LeavedLobbyCallback);
        var talk = new MasterWorkerGlobalCommunicationHud
        {
            bar = room.talk, Lines = static async () => (await VellApi.SyncAccountingData()).Lines, Links = [talkLink],
        };

        huds.AddRange([customMatches, new MasterWorkerHudSetupsDisplay(), tables, talk]);
        windows.Add(room);
        void Enter() => tables.ShowCustomMatchView(checkCurrency: true);
        Open(list, Enter);
        (home!.Friends.Active, home.Friends.Pressed) = (true, Enter);
        queue.matchButtons.Add(home.Friends);
        seats.Add(list.seat);
        playAgain = tables.PlayAgain;
    }
}
