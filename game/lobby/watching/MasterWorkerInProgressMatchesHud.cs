namespace Tarnwick.Lobby;

/// <summary>Shows the running matches to whoever may watch them.</summary>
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

    /// <summary>Who stayed connected could not sit down anywhere else.</summary>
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
        view.Show(matches, chosen => ConnectToAgent(chosen.MatchId).Detach(this), Play, RefreshMatches);

    /// <summary>The load balancer answers with the list.</summary>
    public void RefreshMatches() => MasterJobManager.DoJob(new MasterJobRefreshInProgressMatches(Known.Text(PublicDataKeys.UniqId))).Detach(this);

    /// <summary>On the line by which the list came: a phone that is connected can't connect anew.</summary>
    static Task ConnectToAgent(string matchId) => MasterJobManager.DoJob(new MasterJobJoinInProgressMatch(Known.Text(PublicDataKeys.UniqId), matchId));

    /// <summary>The backend must not call him back to a match that he can't join.</summary>
    public void JoinInProgressMatchFailed(string matchId) => VellApi.LeaveMatch(matchId).Detach(this);
}

/// <summary>Brings it what the load balancer tells.</summary>
public sealed class MasterWorkerLinkInProgressMatchesHud : MasterWorkerLink<MasterWorkerInProgressMatchesHud>
{
    public void AgentAddedCallback(AgentAddedEvent added) => Worker.ShowView();
    public void RefreshMatchesCallback(InProgressMatchesRefreshedEvent told) => Worker.InProgressMatchesRefreshed(told.Infos);
    public void JoinInProgressMatchFailedCallback(JoinInProgressMatchFailedEvent failed) => Worker.JoinInProgressMatchFailed(failed.MatchId);
    public void NetworkConnectionDisconnectedCallback(Balancer.NetworkConnectionDisconnected lost) => Worker.HideView();
}
