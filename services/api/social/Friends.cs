namespace Tarnwick.Services.Api;

/// <summary>Friends: both sides must agree.</summary>
sealed class Friends(Desk desk, Conduct conduct, Presence presence, Notices notices, Words words)
{
    const int MostFriends = 1000, PageLength = 100, LongestPassword = 100, LongestTable = 60;

    /// <summary>An invitation with the data that a phone needs to join.</summary>
    sealed record Invitation(
        int Id, EnumNotificationCode Code, string SenderId, string SenderName, string About, string AboutName, int Count, int Age, string Setup,
        string Deck, string Password);

    public sealed record Row(
        string UniqueId, string DisplayName, EnumFriendStatus State, string Gender, string Outfit, bool Online, string Status, string Details);

    /// <summary>Limits a player's friend requests, including those that he takes back.</summary>
    readonly Allowance<long> questions = new(atOnce: 30, TimeSpan.FromDays(1) / 30, desk.Time);

    /// <summary>Limits invitations to the same friend.</summary>
    readonly Allowance<(long, long)> calls = new(atOnce: 2, TimeSpan.FromSeconds(30), desk.Time);

    ApiStore Store => desk.Store;

    public EnumFriendStatus State(long account, long other) =>
        Store.First<EnumFriendStatus?>($"SELECT state FROM relation WHERE account = {account} AND other = {other}") ?? EnumFriendStatus.None;

    public Account Find(Request form) =>
        Store.First<Account>($"SELECT * FROM account WHERE unique_id = {form["target_unique_id"]} AND NOT is_regular")
            ?? throw new Refusal(VellErrorCode.PlayerNotFound);

    public string OutfitOf(long account) =>
        Store.First<string>($"SELECT value FROM custom_data WHERE account = {account} AND key = 'CharacterCustomJson'") ?? "";

    /// <summary>Checks a status that others will see: it must be one that phones know, and the table's name is cleaned.</summary>
    public (string Word, string Details) Check(string word, string details) => word switch
    {
        "" => ("", ""),
        "InLobby" when words.MakeSafe(details) is { Length: <= LongestTable } table => (word, table),
        "InGame" => (word, ""),
        _ => ("Online", ""),
    };

    Row Show(long viewer, Account other)
    {
        var state = State(viewer, other.Id);
        var status = state == EnumFriendStatus.Friend ? presence.StatusOf(other.Id) : (Word: "", Details: "");
        return new(other.UniqueId, other.Name, state, other.Gender, OutfitOf(other.Id), status.Word.Length > 0, status.Word, status.Details);
    }

    public object List(Account me, Request form)
    {
        var after = form.Int("cursor");
        var others = Store.All<Account>($"""
            SELECT account.* FROM relation JOIN account ON account.id = other WHERE relation.account = {me.Id} AND other > {after} ORDER BY other LIMIT {PageLength}
            """);
        return new { friends = others.Select(other => Show(me.Id, other)), cursor = others.Count == PageLength ? $"{others[^1].Id}" : "" };
    }

    /// <summary>
    /// Changes the relation between two players and tells them. A player for whom nothing changes isn't told, because he could conclude that he is blocked.
    /// </summary>
    void Set(Account me, Account other, EnumFriendStatus mine, EnumFriendStatus theirs)
    {
        var hears = State(other.Id, me.Id) != theirs;
        foreach (var (one, two, state) in new[] { (me, other, mine), (other, me, theirs) })
            if (state == EnumFriendStatus.None) Store.Run($"DELETE FROM relation WHERE account = {one.Id} AND other = {two.Id}");
            else
                Store.Run($"""
                    INSERT INTO relation (account, other, state, at) VALUES ({one.Id}, {two.Id}, {state}, {desk.Now})
                    ON CONFLICT DO UPDATE SET state = excluded.state, at = excluded.at
                    """);
        if (mine != EnumFriendStatus.Friend)
            foreach (var one in new[] { me, other }) presence.Leave(one.Id, Chats.Between(me.UniqueId, other.UniqueId));
        presence.Tell(me.Id, "Friend", Show(me.Id, other));
        if (hears) presence.Tell(other.Id, "Friend", Show(other.Id, me));
    }

    /// <summary>Deletes the notices between two players who are no longer connected.</summary>
    void DeleteNotices(Account me, Account other)
    {
        foreach (var code in Enum.GetValues<EnumNotificationCode>())
            foreach (var (one, two) in new[] { (me, other), (other, me) }) notices.Withdraw(one.Id, code, two.Id);
    }

    public object? Act(Account me, Request form)
    {
        var other = Find(form);
        if (other.Id == me.Id) throw new Refusal(VellErrorCode.InvalidRequest);
        var (mine, theirs) = (State(me.Id, other.Id), State(other.Id, me.Id));
        if (form["request"] is "Add" or "Accept") conduct.Refuse(me, ReportJobName.LIMIT_ADD_AND_ACCEPT_NEW_FRIEND);
        switch (form["request"])
        {
            case "Add" or "Accept" when mine == EnumFriendStatus.Pending:
                Set(me, other, EnumFriendStatus.Friend, EnumFriendStatus.Friend);
                notices.Withdraw(me.Id, EnumNotificationCode.FriendRequestPending, other.Id);
                notices.Write(other.Id, EnumNotificationCode.FriendRequestAccepted, me);
                break;
            case "Add" when mine == EnumFriendStatus.None:
                if (Store.First<int>($"SELECT count(*) FROM relation WHERE account = {me.Id}") >= MostFriends) throw new Refusal(VellErrorCode.CantAddFriend);
                if (!questions.TryTake(me.Id)) throw new Refusal(VellErrorCode.CantAddFriend);
                // A blocked player isn't told that he is.
                Set(me, other, EnumFriendStatus.Requested, theirs == EnumFriendStatus.Banned ? theirs : EnumFriendStatus.Pending);
                if (theirs != EnumFriendStatus.Banned) notices.Write(other.Id, EnumNotificationCode.FriendRequestPending, me);
                break;
            // A repeated request is no error: the phone may have missed the first answer.
            case "Add" when mine is EnumFriendStatus.Friend or EnumFriendStatus.Requested: break;
            case "Accept" when mine == EnumFriendStatus.Friend: break;
            case "Reject" or "Remove" or "Delete" or "UnBan" when mine == EnumFriendStatus.None: break;
            case "Reject" or "Remove" or "Delete" or "UnBan":
                Set(me, other, EnumFriendStatus.None, theirs == EnumFriendStatus.Banned ? theirs : EnumFriendStatus.None);
                DeleteNotices(me, other);
                break;
            case "Block":
                Set(me, other, EnumFriendStatus.Banned, theirs == EnumFriendStatus.Banned ? theirs : EnumFriendStatus.None);
                DeleteNotices(me, other);
                break;
            default: throw new Refusal(VellErrorCode.CantAddFriend);
        }
        return null;
    }

    /// <summary>
    /// Invites friends to a table. Invitations aren't stored, because the table would be gone when an absent friend reads them. The table itself checks the
    /// password.
    /// </summary>
    public object? Invite(Account me, Request form, IReadOnlyList<OpenLobby> lobbies)
    {
        var table = lobbies.FirstOrDefault(open => open.Id == form["lobby_id"]) ?? throw new Refusal(VellErrorCode.InvalidRequest);
        if (form["password"].Length > LongestPassword) throw new Refusal(VellErrorCode.InvalidRequest);
        var invitation = new Invitation(
            0, EnumNotificationCode.InviteLobby, me.UniqueId, me.Name, table.Id, table.Name, 1, 0, table.Setting.Setup, table.Setting.Deck, form["password"]);
        foreach (var id in form["ids"].Split(',').Distinct().Take(MostFriends))
            if (Store.First<long?>($"SELECT id FROM account WHERE unique_id = {id}") is { } other && State(me.Id, other) == EnumFriendStatus.Friend
                && calls.TryTake((me.Id, other)))
                presence.Tell(other, "Notice", invitation);
        return null;
    }

    /// <summary>Tells a player's friends his new status.</summary>
    public void TellFriends(Account me)
    {
        foreach (var friend in Store.All<long>($"SELECT other FROM relation WHERE account = {me.Id} AND state = {EnumFriendStatus.Friend}"))
            if (presence.IsHere(friend)) presence.Tell(friend, "Friend", Show(friend, me));
    }
}
