using System.Globalization;

namespace Tarnwick.Lobby.Balancer;

/// <summary>Sends and receives everything about friends' tables. The load balancer decides what is allowed.</summary>
public sealed class MasterWorkerCustomMatch : MasterWorkerAsync
{
    const int LongestList = 10;

    /// <summary>Seconds to wait for the confirmation before disconnecting.</summary>
    const double ConfirmationTime = 1;

    public readonly MasterWorkerEvent<PlayerIdleEvent> onPlayerIdleEvent = new();
    public readonly MasterWorkerEvent<JoinLobbySuccessEvent> onJoinLobbySuccessEvent = new();
    public readonly MasterWorkerEvent<JoinLobbyFailedEvent> onJoinLobbyFailedEvent = new();
    public readonly MasterWorkerEvent<LeaveLobbySuccessEvent> onLeaveLobbySuccessEvent = new();
    public readonly MasterWorkerEvent<LeaveLobbyFailedEvent> onLeaveLobbyFailedEvent = new();
    public readonly MasterWorkerEvent<CreateMatchFailedEvent> onCreateLobbyFailedEvent = new();
    public readonly MasterWorkerEvent<MatchPlayersChangedEvent> onMatchPlayersChangedEvent = new();
    public readonly MasterWorkerEvent<MatchStartedEvent> onMatchStartedEvent = new();
    public readonly MasterWorkerEvent<RefreshMatchListEvent> onRefreshMatchListEvent = new();
    public readonly MasterWorkerEvent<MatchStartFailedEvent> onMatchStartFailedEvent = new();
    public readonly MasterWorkerEvent<PlayerReadyStatsChangedEvent> onPlayersReadyStateChangedEvent = new();
    public readonly MasterWorkerEvent<LobbyIgnoredListChangedEvent> onLobbyIgnoredListChangedEvent = new();
    public readonly MasterWorkerEvent<LobbyMessageReceivedEvent> onLobbyReceivedMessageEvent = new();
    public readonly MasterWorkerEvent<LobbySettingChangedEvent> onLobbySettingChangedEvent = new();
    public readonly MasterWorkerEvent<LobbyPlayerCustomDataChangedEvent> onLobbyPlayerCustomDataChangedEvent = new();
    public readonly MasterWorkerEvent<LobbyCustomDataUpdatedEvent> onLobbyCustomDataChangedEvent = new();
    public readonly MasterWorkerEvent<LobbyPlayerPromotedEvent> onLobbyPlayerPromotedEvent = new();
    public readonly MasterWorkerEvent<LobbyPlayerDemotedEvent> onLobbyPlayerDemotedEvent = new();
    public readonly MasterWorkerEvent<LobbyPlayersStatusesChangedEvent> onLobbyPlayersStatusesChangedEvent = new();

    /// <summary>Players removed from the present table, by id and name.</summary>
    public Dictionary<string, string> IgnoredList { get; set; } = [];

    /// <summary>The table that the player left last.</summary>
    public string LeftLobby { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobCreateLobby job) => Send(job.UniqId, CustomCommandNames.CreateLobby,
            new("LobbyType", (int)job.Setting.Type), new("Setup", job.Setting.Setup), new("Segment", job.Setting.Segment),
            new("MaxPlayer", job.Setting.MaxPlayer), new("MinPlayer", job.Setting.MinPlayer)));
        MasterJobManager.SubscriptJob(this,
            (MasterJobJoinLobby job) => Send(job.UniqId, CustomCommandNames.JoinLobby, new CustomDynamicData("LobbyId", job.LobbyId)));
        MasterJobManager.SubscriptJob(this, async (MasterJobLeaveLobby job) =>
        {
            await Send(job.UniqId, CustomCommandNames.LeaveLobby, new CustomDynamicData("LobbyId", job.LobbyId));
            // If the connection closed at once, the request to leave would be lost, and the table would still list him.
            var end = Process.Time + ConfirmationTime;
            await Wait.Until(() => LeftLobby == job.LobbyId || Process.Time >= end);
            await MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker());
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobRefreshMatchList _) =>
        {
            var answer = await VellApi.GetLobbies(LongestList);
            return new MasterJobRefreshMatchListCallback(answer.Success, answer.ErrorCode, answer.Lobbies);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobStartMatch job) => Send(job.UniqId, CustomCommandNames.StartMatch,
            new("LobbyId", job.LobbyId), new("HostKey", job.HostKey)));
        MasterJobManager.SubscriptJob(this, (MasterJobKickPlayerFromLobby job) => Send(job.UniqId, CustomCommandNames.KickPlayer,
            new("KickId", job.KickId), new("LobbyId", job.LobbyId), new("HostKey", job.HostKey)));
        MasterJobManager.SubscriptJob(this, (MasterJobSetReadyState job) => Send(job.UniqId, CustomCommandNames.SetReadyState,
            new("LobbyId", job.LobbyId), new("ReadyState", job.ReadyStat)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetLobbyIgnoredList _) => new MasterJobGetLobbyIgnoredListCallback(IgnoredList));
        MasterJobManager.SubscriptJob(this, (MasterJobAddOrRemoveToLobbyIgnoredList job) => Send(
            job.UniqId, job.Add ? CustomCommandNames.AddLobbyIgnoreId : CustomCommandNames.RemoveLobbyIgnoreId,
            new("IgnoredName", job.IgnoredName), new("IgnoredId", job.IgnoredId), new("LobbyId", job.LobbyId), new("HostKey", job.HostKey)));
        MasterJobManager.SubscriptJob(this, (MasterJobCustomLobbySendMessage job) => { SendMessageToCustomLobby(job).Detach(this); });
        // The id is that of the player concerned; the load balancer knows the sender by his connection.
        MasterJobManager.SubscriptJob(this, (MasterJobChangePlayerLobbyGroup job) => Send(job.TargetUniqId, CustomCommandNames.ChangePlayerGroup,
            new("LobbyId", job.LobbyId), new("TargetUniqId", job.TargetUniqId), new("GroupName", job.GroupName), new("HostKey", job.HostKey)));
        MasterJobManager.SubscriptJob(this, (MasterJobChangeLobbySetting job) => Send(job.UniqId, CustomCommandNames.ChangeLobbySetting,
            new("LobbyId", job.LobbyId), new("SetupId", job.SetupId), new("Deck", job.DeckJson), new("HaveGroupLimit", job.HaveGroupLimit),
            new("TargetGroupLimit", job.TargetGroupLimit), new("HostKey", job.HostKey), new("HasPassword", job.HasPassword), new("Password", job.Password)));
        MasterJobManager.SubscriptJob(this, (MasterJobSetPlayerLobbyCustomData job) => Send(job.UniqId, CustomCommandNames.ChangePlayerCustomData,
        [
            new("LobbyId", job.LobbyId), new("DataCount", job.Data.Count),
            .. job.Data.Index().SelectMany(static told => new CustomDynamicData[]
            {
                new(Numbered("UniqId", told.Index), told.Item.Key), new(Numbered("Key", told.Index), told.Item.Value.key),
                new(Numbered("Value", told.Index), told.Item.Value.value),
            }),
        ]));
        MasterJobManager.SubscriptJob(this, (MasterJobUpdateLobbyCustomData job) => Send(job.UniqId, CustomCommandNames.LobbyCustomDataChanged,
            [new("LobbyId", job.LobbyId), new("UniqId", job.UniqId), new("HostKey", job.HostKey), .. Pairs(job.CustomData)]));
        MasterJobManager.SubscriptJob(this, (MasterJobLobbyPlayerPromote job) => Send(job.MyUniqID, CustomCommandNames.LobbyPlayerPromote,
            new("LobbyId", job.LobbyId), new("MyUniqId", job.MyUniqID), new("OtherUniqId", job.OtherUniqId), new("PermissionKey", job.PermissionKey)));
        MasterJobManager.SubscriptJob(this, (MasterJobLobbyPlayerDemote job) => Send(job.MyUniqID, CustomCommandNames.LobbyPlayerDemote,
            new("LobbyId", job.LobbyId), new("MyUniqId", job.MyUniqID), new("OtherUniqId", job.OtherUniqId), new("PermissionKey", job.PermissionKey)));
        return Task.CompletedTask;
    }

    public static Task JoinMatch(string uniqId, string lobbyId) => MasterJobManager.DoJob(new MasterJobJoinLobby(uniqId, lobbyId));
    public static Task LeaveMatch(string uniqId, string lobbyId) => MasterJobManager.DoJob(new MasterJobLeaveLobby(uniqId, lobbyId));

    /// <summary>For load balancers that keep the list of tables. Ours leaves it to the web API.</summary>
    public static Task RefreshMatchList(string uniqId) => Send(uniqId, CustomCommandNames.RefreshMatchList);
    public void RefreshMatchListCallback(IReadOnlyList<LobbyInfo> lobbies) => onRefreshMatchListEvent.Announce(new(lobbies));

    /// <summary>A table's data in the format in which they are sent: the number of pairs, then numbered pairs.</summary>
    public static IEnumerable<CustomDynamicData> Pairs(IReadOnlyCollection<CustomDynamicData> data) =>
    [
        new("DataCount", data.Count),
        .. data.Index().SelectMany(static told => new CustomDynamicData[]
        {
            new(Numbered("Key", told.Index), told.Item.key), new(Numbered("Value", told.Index), told.Item.value),
        }),
    ];

    static string Numbered(string key, int number) => key + number.ToString(CultureInfo.InvariantCulture);

    static Task Send(string uniqId, string command, params CustomDynamicData[] data) =>
        MasterJobManager.DoJob(new MasterJobSendCustomCommand(uniqId, command, data));

    static async Task SendMessageToCustomLobby(MasterJobCustomLobbySendMessage line)
    {
        var judged = await MasterJobManager.DoJob(new MasterJobFilter(FilterType.Text, new TextFilterArgs(line.Message)));
        if (judged.Result is not TextFilterCallback text) throw new InvalidOperationException("Without a text filter no text can be sent.");
        await Send(line.UniqId, CustomCommandNames.SendMessageToLobby,
            new("LobbyId", line.LobbyId), new("DisplayName", line.DisplayName), new("Message", text.FilteredStatement));
    }
}

/// <summary>Receives the load balancer's messages about tables, and announces them first in the scene, then globally.</summary>
public sealed class MasterWorkerLinkCustomMatch : MasterWorkerLink<MasterWorkerCustomMatch>
{
    /// <summary>The table that the player joined last.</summary>
    string tempLobbyId = "";

    /// <summary>The player for the three operations below, which developers use to test a load balancer.</summary>
    public string tempUniqId { get; init; } = "";

    public void JoinLobby() => MasterWorkerCustomMatch.JoinMatch(tempUniqId, tempLobbyId).Detach(Worker);
    public void LeaveLobby() => MasterWorkerCustomMatch.LeaveMatch(tempUniqId, tempLobbyId).Detach(Worker);
    public void RefreshMatchList() => MasterWorkerCustomMatch.RefreshMatchList(tempUniqId).Detach(Worker);

    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessagePlayerIdle>(this, _ => Worker.onPlayerIdleEvent.Raise(new()));
        MessageManager.SubscribeReusable<MessageJoinLobbySuccess>(this, joined =>
        {
            Worker.IgnoredList = [];
            Worker.LeftLobby = "";
            tempLobbyId = joined.LobbyId;
            Worker.onJoinLobbySuccessEvent.Announce(new(joined.LobbyName, joined.LobbyId, joined.LobbySetting, joined.CustomData));
        });
        MessageManager.SubscribeReusable<MessageJoinLobbyFailed>(this,
            failed => Worker.onJoinLobbyFailedEvent.Announce(new(failed.Errors, failed.ErrorMessage)));
        MessageManager.SubscribeReusable<MessageLeaveLobbySuccess>(this, left =>
        {
            (Worker.IgnoredList, Worker.LeftLobby) = ([], left.LobbyId);
            Worker.onLeaveLobbySuccessEvent.Announce(new(left.LobbyId));
        });
        MessageManager.SubscribeReusable<MessageLeaveLobbyFailed>(this, _ => Worker.onLeaveLobbyFailedEvent.Announce(new()));
        MessageManager.SubscribeReusable<MessageCreateMatchFailed>(this, _ => Worker.onCreateLobbyFailedEvent.Announce(new()));
        MessageManager.SubscribeReusable<MessageMatchPlayersChanged>(this, changed =>
            Worker.onMatchPlayersChangedEvent.Announce(new(changed.LobbyPlayerGroupInfos, changed.Joined, changed.Leaved, changed.Kick)));
        MessageManager.SubscribeReusable<MessageMatchStarted>(this, _ => Worker.onMatchStartedEvent.Announce(new()));
        MessageManager.SubscribeReusable<MessageMatchStartFailed>(this, failed => Worker.onMatchStartFailedEvent.Announce(new(failed.ErrorCode)));
        MessageManager.SubscribeReusable<MessagePlayerReadyStateChanged>(this, changed =>
            Worker.onPlayersReadyStateChangedEvent.Announce(new(changed.LobbyName, changed.ReadyStats)));
        MessageManager.SubscribeReusable<MessageLobbyIgnoredListChanged>(this, changed =>
            Worker.onLobbyIgnoredListChangedEvent.Announce(new(Worker.IgnoredList = changed.IgnoredList)));
        MessageManager.SubscribeReusable<MessageCustomLobbySendMessage>(this, said =>
            Worker.onLobbyReceivedMessageEvent.Announce(new(said.UniqId, said.DisplayName, said.Message)));
        MessageManager.SubscribeReusable<MessageLobbySettingChanged>(this, changed =>
            Worker.onLobbySettingChangedEvent.Announce(new(changed.LobbyId, changed.LobbySetting)));
        MessageManager.SubscribeReusable<MessageLobbyPlayerCustomDataChanged>(this, changed =>
            Worker.onLobbyPlayerCustomDataChangedEvent.Announce(new(changed.LobbyId, changed.PlayerInfos)));
        MessageManager.SubscribeReusable<MessageLobbyCustomDataChanged>(this, changed =>
            Worker.onLobbyCustomDataChangedEvent.Announce(new(changed.LobbyId, changed.Data)));
        MessageManager.SubscribeReusable<MessageLobbyPlayerPromoted>(this, changed =>
            Worker.onLobbyPlayerPromotedEvent.Announce(new(changed.LobbyId, changed.PlayerId, changed.Status)));
        MessageManager.SubscribeReusable<MessageLobbyPlayerDemoted>(this, changed =>
            Worker.onLobbyPlayerDemotedEvent.Announce(new(changed.LobbyId, changed.PlayerId, changed.Status)));
        MessageManager.SubscribeReusable<MessagePlayerStatusesChanged>(this, changed =>
            Worker.onLobbyPlayersStatusesChangedEvent.Announce(new(changed.LobbyId, changed.PermissionKey, changed.Statuses)));
    }
}
