namespace Tarnwick.Match.Client;

/// <summary>Shows how a match of scripts has ended, on the page on which every match ends: who was who, and what his abilities have earned him.</summary>
/// <param name="seats">Where the players were seen; nobody is in an old match.</param>
public sealed class MasterWorkerGameOverHyBirdHud(GameOverView view, MasterWorkerPlayersHud? seats = null) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    PlayerHyBirdData[] shown = [];

    public string OwnerId { get; set; } = "";

    /// <summary>Where the result is looked at, for whoever counts it.</summary>
    public string Place { get; init; } = PlayerOptions.AfterMatch;

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>The players stand in the order in which the server ranked them.</summary>
    public async Task DataReceived(PlayerHyBirdData[] players, PlayerHyBirdData[] watchMen, GameOverHyBirdData match)
    {
        var isScored = match.MatchType == MatchType.Random;
        // Everything is asked for first: another result in the meantime would stand between these rows.
        var rows = new List<UiContentPlayerMatchResult>();
        foreach (var player in players) rows.Add(await Card(player, (int)player.Rank, (int)MathF.Round(player.TotalScore), isScored));
        foreach (var (index, watchMan) in watchMen.Index()) rows.Add(await Card(watchMan, index + 1, null, false));

        shown = players;
        // Whoever only watched has neither won nor lost.
        var mine = Array.Find(players, player => player.ControllerId == OwnerId && player.RoleId.Length > 0);
        view.Announce(ScriptedSides.Of(match.WinnerGroup), mine is null ? null : ScriptedSides.Of(mine.GroupId),
            MatchLength.Text(match.NightCount, match.GameTimer), isScored ? "" : "دوستانه بود؛ امتیازش حساب نمی‌شود.");
        view.Celebrate(players.Where(player => player.GroupId == match.WinnerGroup)
            .Select(player => (player.DisplayName, seats?.Seat(player.ControllerId)?.Looks)));
        view.buttonOptions.Active = seats is not null;
        foreach (var (index, row) in rows.Index())
        {
            if (index == players.Length) view.AddHeading("ناظرها");
            view.Add(row);
        }
        // Whatever scripts and the narrator had to say, the end of the match says more.
        await MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest || told.GetGroupName() == "Ability", AlsoShown: true));
        view.buttonScores.Active = false;
        view.Show();
    }

    /// <summary>Opens what a player has earned, line by line. Of those who only watched there is nothing to tell.</summary>
    public void SetupDetail(string controllerId)
    {
        if (Array.Exists(shown, player => player.ControllerId == controllerId)) view.Find(controllerId)!.IsOpen = true;
    }

    /// <param name="playerPosition">Beside which the options are offered.</param>
    public void OnPlayerClickLobby(string uniqueId, string displayName, Widget playerPosition)
    {
        if (uniqueId != OwnerId) new PlayerOptions(uniqueId, displayName, this, Place).Offer(playerPosition);
    }

    async Task<UiContentPlayerMatchResult> Card(PlayerHyBirdData player, int rank, int? score, bool isScored)
    {
        var role = Enum.TryParse<CharacterNames>(player.RoleId, out var name)
            ? (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(name))).InformationObject : null;
        var isMine = player.ControllerId == OwnerId;
        var detail = new UiContentHyBirdDetail { Foot = isMine ? null : new PlayerOptions(player.ControllerId, player.DisplayName, this, Place).Button() };
        // Whatever is wrong with what he did: who was who and who has won is still to be seen.
        try { if (score is not null) await detail.Setup(player, isScored); }
        catch (Exception e) { Process.Log.Error($"Result of {player.ControllerId}", e); }
        return new(new(player.ControllerId, player.DisplayName, role, rank, isMine, score, isScored ? player.Gold : 0, NameColours.Of(player.Color), player.Left,
            player.SitNumber, seats?.Seat(player.ControllerId)?.Looks), detail);
    }
}

/// <summary>Brings the result from the match to the page.</summary>
public sealed class MasterWorkerLinkGameOverHyBirdHud : MasterWorkerLink<MasterWorkerGameOverHyBirdHud>
{
    protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced over) =>
    {
        MasterWorkerGameOverHud.CountEnd(over.GameOverHyBirdData.MatchType == MatchType.Random);
        return Worker.DataReceived(over.PlayersHyBirdData, over.WatchMenData, over.GameOverHyBirdData);
    });
}
