namespace Tarnwick.Lobby;

// The table's members, and actions about them.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>Seconds for which somebody can talk without a pause, and how fast they are used up. Here nobody has to wait for a turn.</summary>
    const float TalkTime = 5, PlayersPace = .1f, ModeratorsPace = 0;

    static readonly Colour colorJoinLobby = Palette.TurquoiseDeep, colorLeavedLobby = Palette.PomegranateDeep;

    bool showsCharacters = true;
    (string Group, bool IsMuted) microphone;

    void BindTable()
    {
        customLobbyView.Back.Pressed = LeaveCurrentLobby;
        customLobbyView.SeatPressed = OnPlayerLobbyClickCallback;
        customLobbyView.buttonInvite.Pressed = InviteFriends;
        customLobbyView.buttonCharacters.Pressed = () =>
        {
            showsCharacters = !showsCharacters;
            Draw();
        };
    }

    /// <summary>Applies a change to the table, and shows it.</summary>
    void Learn(Func<FriendsTable, FriendsTable> news)
    {
        if (table is null) return;
        table = news(table);
        Draw();
    }

    public void MatchPlayerChanged(MatchPlayersChangedEvent changed)
    {
        talking.ExceptWith(changed.Leaved.Keys);
        Learn(table => table with { Groups = changed.Groups });
        foreach (var name in changed.Joined.Values) Announce($"وارد لابی شد=>{name}<=", colorJoinLobby);
        foreach (var name in changed.Leaved.Values) Announce($"{(changed.Kick ? "از لابی اخراج شد" : "از لابی خارج شد")}=>{name}<=", colorLeavedLobby);
    }

    public void PlayersStatusesChanged(LobbyPlayersStatusesChangedEvent changed) =>
        Learn(table => table with { Statuses = changed.Statuses, Key = changed.PermissionKey });
    public void LobbyPlayerCustomDataChanged(LobbyPlayerCustomDataChangedEvent changed) => Learn(table => table.With(changed.Players));
    public void LobbyCustomDataUpdated(LobbyCustomDataUpdatedEvent changed) => Learn(table => table with { Data = new(changed.Data) });
    public void PlayerReadyStatusChanged(PlayerReadyStatsChangedEvent changed) => Learn(table => table with { Ready = changed.ReadyState });

    /// <summary>Shows the whole table. A player who keeps his place keeps his figure, too.</summary>
    void Draw()
    {
        if (table is null) return;
        var (view, me) = (customLobbyView, Me);
        view.Title.Text = table.Name;
        view.ShowDeck(table.Deck?.Name ?? "", table.Deck?.Roles.Length ?? 0, table.PlayerCount, table.Setting.MaxPlayer);
        view.Lay(table.Setting.MaxWatchMan, table.Setting.MaxPlayer);
        var seats = view.Seats;
        Seat(FriendsTable.Moderators, 0, table.Setting.MaxWatchMan);
        Seat(FriendsTable.Players, table.Setting.MaxWatchMan, table.Setting.MaxPlayer);
        var (owns, isReady) = (table.StatusOf(me) == FriendsTable.Owner, table.Ready.GetValueOrDefault(me));
        (view.buttonPlay.Active, view.buttonPlay.Interactable) = (owns && table.Setting.CanStart, table.IsReady && !table.IsStarted);
        view.buttonPlay.Text = table.Ready.Values.Count(static ready => !ready) is > 0 and var late ? $"منتظر {late} نفر" : "شروع کنیم";
        // An owner needs the button only if the load balancer reports him as not ready; ours never does.
        (view.buttonReady.Active, view.buttonNotReady.Active) = (!isReady && (!owns || table.Ready.ContainsKey(me)), !owns && isReady);
        view.buttonInvite.Active = !table.IsStarted && table.PlayerCount < table.Setting.MaxPlayer;
        view.Back.Interactable = !table.IsStarted;
        TellMicrophone(table.GroupOf(me), table.IsMuted);

        // Seats a group's members. Those without a seat are left out.
        void Seat(string group, int first, int count)
        {
            var players = table.In(group);
            for (var i = 0; i < count; i++)
                if (i >= players.Length) seats[first + i].Inactive();
                else
                {
                    var id = players[i].UniqId;
                    seats[first + i].Setup(new(
                        players[i], id == me, table.StatusOf(id), table.Ready.GetValueOrDefault(id), table.IsMuted && group == FriendsTable.Players,
                        showsCharacters, talking.Contains(id), said.GetValueOrDefault(id, "")));
                }
        }
    }

    /// <summary>Shows whether players are muted. Moderators can't be.</summary>
    void TellMicrophone(string group, bool isMuted)
    {
        if (microphone == (group, isMuted)) return;
        if (microphone.Group != group)
            MasterJobManager.DoJob(new MasterJobSetMicrophoneCooldown(TalkTime, group == FriendsTable.Players ? PlayersPace : ModeratorsPace)).Detach(this);
        MasterJobManager.DoJob(new JobLockMicrophoneHud(isMuted && group == FriendsTable.Players)).Detach(this);
        microphone = (group, isMuted);
    }

    // Opens the list of actions for a member beside his seat. Friends are invited to a free one.

    void OnPlayerLobbyClickCallback(UiContentPlayerLobby seat)
    {
        if (table is not { IsStarted: false } || !table.Statuses.ContainsKey(Me)) return;
        if (seat.UniqId.Length == 0) InviteFriends();
        if (!table.Statuses.TryGetValue(seat.UniqId, out var his)) return;
        var (mine, id, group) = (table.StatusOf(Me), seat.UniqId, table.GroupOf(seat.UniqId));
        var name = table.In(group).First(player => player.UniqId == id).DisplayName;
        (id == Me
            ? Popups.Offer(seat, "Lobby", $"PlayerLobbyActions-Self-{mine}-{group}", name,
                [() => ShowProfile(id), .. mine < FriendsTable.Guest ? new Action[] { () => SwitchPlayerGroup(id, group) } : []])
            : Popups.Offer(seat, "Lobby", $"PlayerLobbyActions-{mine}-{his}-{group}", name, [.. ActionsFor(mine, his, id, name, group)])).Detach(this);
    }

    IEnumerable<Action> ActionsFor(int mine, int his, string id, string name, string group)
    {
        yield return () => ShowProfile(id);
        yield return () => OtherPlayer.OfferReport(id, (int)ReportId.گفتو_گو_نامناسب, "Lobby").Detach(this);
        if (mine >= FriendsTable.Guest || mine >= his) yield break;
        yield return () => SwitchPlayerGroup(id, group);
        if (his == FriendsTable.Helper)
        {
            yield return () => Popups.Ask("Lobby", "PermissionCheck-SpawnTheOwnershipForLobby", () => Promote(id), null).Detach(this);
            yield return () => Tell(table => new MasterJobLobbyPlayerDemote(table.Id, Me, id, table.Key));
        }
        else yield return () => Promote(id);
        yield return () => Kick(id);
        yield return () =>
        {
            Tell(table => new MasterJobAddOrRemoveToLobbyIgnoredList(Add: true, Me, id, name, table.Id, table.Key));
            Kick(id);
        };
    }

    void ShowProfile(string id)
    {
        EventTracerExtensions.AddEvent("Tap Profile btn in Lobby");
        OtherPlayer.ShowProfile(id).Detach(this);
    }

    void SwitchPlayerGroup(string id, string group) => Tell(table => new MasterJobChangePlayerLobbyGroup(
        table.Id, table.Key, id, group == FriendsTable.Players ? FriendsTable.Moderators : FriendsTable.Players));

    /// <summary>A helper becomes the owner.</summary>
    void Promote(string id) => Tell(table => new MasterJobLobbyPlayerPromote(table.Id, Me, id, table.Key));

    void Kick(string id) => Tell(table => new MasterJobKickPlayerFromLobby(Me, id, table.Id, table.Key));

    /// <summary>Sends a command about the present table. The result is announced to all members.</summary>
    void Tell(Func<FriendsTable, IMasterJobArgs> wish)
    {
        if (table is not null) MasterJobManager.DoJob(wish(table)).Detach(this);
    }
}
