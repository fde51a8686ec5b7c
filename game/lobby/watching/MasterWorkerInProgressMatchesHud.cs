namespace Tarnwick.Lobby;

/// <summary>Shows the running matches to players who may watch them.</summary>
public sealed class MasterWorkerInProgressMatchesHud(InProgressMatchesWindow view) : MasterWorkerAsync
{
    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    public override Task ActiveMasterWorker()
    {
        view.Back.Pressed = GoBack;
        return Task.CompletedTask;
    }

    public void ShowView()
    {
        if (view.IsHidden) view.Note.Loading();
        view.Show();
    }

    /// <summary>Disconnects, because the player couldn't join anything else with this connection.</summary>
    void GoBack()
    {
        HideView();
        MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker()).Detach(this);
    }

    void Play()
    {
        HideView();
        MasterJobManager.DoJob(new MasterJobSendCustomCommand(Known.Text(PublicDataKeys.UniqId), CustomCommandNames.JoinRandom)).Detach(this);
    }

    public void HideView()
    {
        view.Hide();
        view.Clear();
    }

    public void InProgressMatchesRefreshed(InProgressMatchInfo[] matches) =>
        view.Show(matches, chosen => ConnectToAgent(chosen).Detach(this), Play, RefreshMatches);

    /// <summary>The load balancer answers with the list.</summary>
    public void RefreshMatches() => MasterJobManager.DoJob(new MasterJobRefreshInProgressMatches(Known.Text(PublicDataKeys.UniqId))).Detach(this);

    /// <summary>Joins a match over the same connection, unless another load balancer has it. Then the phone reconnects first.</summary>
    static async Task ConnectToAgent(InProgressMatchInfo match)
    {
        var me = Known.Text(PublicDataKeys.UniqId);
        if (match.Ip.Length == 0)
        {
            await MasterJobManager.DoJob(new MasterJobJoinInProgressMatch(me, match.MatchId));
            return;
        }
        Process.Log.Info("Watch", $"Ip: {match.Ip}, Port: {match.Port}");
        await MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker());
        await MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Custom, match.Ip, match.Port, me, Known.Text(PublicDataKeys.DisplayName), VellApi.DeviceId,
            (await MasterJobManager.DoJob(new MasterJobGetPublicIp())).PublicIp ?? "", 0, 0,
                [new("Type", "Agent"), new("Level", 0), new("MatchId", match.MatchId)]));
    }

    public void JoinInProgressMatchFailed(string matchId)
    {
        // Otherwise the backend would offer the player a match that he can't join.
        VellApi.LeaveMatch(matchId).Detach(this);
        if (view.IsHidden) return;
        Popups.Tell("Lobby", "CantWatch").Detach(this);
        RefreshMatches();
    }
}

/// <summary>Passes the load balancer's messages to the window.</summary>
public sealed class MasterWorkerLinkInProgressMatchesHud : MasterWorkerLink<MasterWorkerInProgressMatchesHud>
{
    public void AgentAddedCallback(AgentAddedEvent added) => Worker.ShowView();
    public void RefreshMatchesCallback(InProgressMatchesRefreshedEvent told) => Worker.InProgressMatchesRefreshed(told.Infos);
    public void JoinInProgressMatchFailedCallback(JoinInProgressMatchFailedEvent failed) => Worker.JoinInProgressMatchFailed(failed.MatchId);
    public void NetworkConnectionDisconnectedCallback(Balancer.NetworkConnectionDisconnected lost) => Worker.HideView();
}
