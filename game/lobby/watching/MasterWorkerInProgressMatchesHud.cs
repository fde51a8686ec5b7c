namespace Tarnwick.Lobby;

/// <summary>Shows the running matches to whoever may watch them.</summary>
public sealed class MasterWorkerInProgressMatchesHud : MasterWorkerAsync
{
    static readonly Template<UiContentInProgressMatch> content = InProgressMatchesWindow.Match();

    public required View view { get; init; }
    public required Widget parent { get; init; }
    public required Note Note { get; init; }

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void ShowView()
    {
        if (parent.Children.Count == 0) Note.Loading();
        view.Show();
    }

    public void HideView()
    {
        view.Hide();
        parent.DestroyChildren();
    }

    public void InProgressMatchesRefreshed(InProgressMatchInfo[] matches)
    {
        parent.DestroyChildren();
        Note.Clear();
        if (matches.Length == 0) Note.Empty("الان هیچ میزی برپا نیست", "کمی دیگر دوباره نگاه کن.", "دوباره ببین", RefreshMatches);
        foreach (var match in matches)
            content.Copy(parent).Setup(
                new($"{match.Type}", match.MatchId, match.Ip, match.Port, match.AgentDisplayNames),
                chosen => ConnectToAgent(chosen.Id).Detach(this));
    }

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
    public void NetworkConnectionDisconnectedCallback(Origin.NetworkConnectionDisconnected lost) => Worker.HideView();
}
