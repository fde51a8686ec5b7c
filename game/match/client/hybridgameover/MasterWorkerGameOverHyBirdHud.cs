namespace Tarnwick.Match.Client;

/// <summary>Shows the result of a scripted match on the usual page: everybody's role, and what his abilities have earned.</summary>
/// <param name="seats">Seats with the players' figures; null for an old match.</param>
public sealed class MasterWorkerGameOverHyBirdHud(GameOverView view, MasterWorkerPlayersHud? seats = null) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    PlayerHyBirdData[] shown = [];

    public string OwnerId { get; set; } = "";

    /// <summary>The page that shows the result, for statistics.</summary>
    public string Place { get; init; } = PlayerOptions.AfterMatch;

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Shows the players in the order in which the server has ranked them.</summary>
    public async Task DataReceived(PlayerHyBirdData[] players, PlayerHyBirdData[] watchMen, GameOverHyBirdData match)
    {
        var (winner, isScored) = (ScriptedSides.Of(match.WinnerGroup), match.IsScored());
        // Loads everything first, because another result that arrives meanwhile would get mixed up with these rows.
        var rows = new List<UiContentPlayerMatchResult>();
        foreach (var player in players) rows.Add(await Card(player, (int)player.Rank, player.Worth(isScored), isScored));
        foreach (var (index, watchMan) in watchMen.Index()) rows.Add(await Card(watchMan, index + 1, null, false));

        shown = players;
        // Players without a role only watched, and have neither won nor lost.
        var mine = Array.Find(players, player => player.ControllerId == OwnerId && player.RoleId.Length > 0);
        var note =
            winner == TeamNames.Unknown ? ExtLocalizeInCodeSetting.GetText("کد ۱۴۹")
            : isScored ? ""
            : "دوستانه بود؛ امتیازش حساب نمی‌شود.";
        view.Announce(winner, mine is null ? null : ScriptedSides.Of(mine.GroupId), MatchLength.Text(match.NightCount, match.GameTimer), note);
        view.Celebrate(players.Where(player => player.GroupId == match.WinnerGroup)
            .Select(player => (player.DisplayName, seats?.Seat(player.ControllerId)?.Looks, player.ControllerId == OwnerId)));
        view.buttonOptions.Active = seats is not null;
        foreach (var (index, row) in rows.Index())
        {
            if (index == players.Length) view.AddHeading("ناظرها");
            view.Add(row);
        }
        // At the end of the match, waiting texts of scripts and the narrator are dropped.
        await MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest || told.GetGroupName() == "Ability",
            AlsoShown: true));
        view.buttonScores.Active = false;
        view.Show();
    }

    /// <summary>Opens the details of a player's score. Those who only watched have none.</summary>
    public void SetupDetail(string controllerId)
    {
        if (Array.Exists(shown, player => player.ControllerId == controllerId)) view.Find(controllerId)!.IsOpen = true;
    }

    /// <param name="playerPosition">The options open beside this widget.</param>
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
        // An error in a player's details must not hide the rest of the result.
        try { if (score is not null) await detail.Setup(player, isScored); }
        catch (Exception e) { Process.Log.Error($"Result of {player.ControllerId}", e); }
        var (gold, looks) = (isScored ? player.Gold : 0, seats?.Seat(player.ControllerId)?.Looks);
        return new(new(
            player.ControllerId, player.DisplayName, role, rank, isMine, score, gold, NameColours.Of(player.Color), player.Left, player.SitNumber, looks), detail);
    }
}

/// <summary>Passes the match's result on to the page.</summary>
public sealed class MasterWorkerLinkGameOverHyBirdHud : MasterWorkerLink<MasterWorkerGameOverHyBirdHud>
{
    protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced over) =>
    {
        MasterWorkerGameOverHud.CountEnd(over.GameOverHyBirdData.IsScored());
        return Worker.DataReceived(over.PlayersHyBirdData, over.WatchMenData, over.GameOverHyBirdData);
    });
}
