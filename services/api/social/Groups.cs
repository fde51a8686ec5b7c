using System.Security.Cryptography;
using static Tarnwick.Backend.EnumGroupStat;

namespace Tarnwick.Services.Api;

/// <summary>Groups of players: who may do what in them, and what it costs. A refused request costs nothing.</summary>
sealed class Groups(Desk desk, DisplayNames names, Conduct conduct, Presence presence, Friends friends, Notices notices, Words words)
{
    public const int MostGroups = 3;
    const int PageLength = 30, MembersPerPage = 100;

    /// <summary>Events announced in a group's chat, by the numbers that phones know.</summary>
    const int Changed = 1, Grown = 2, Promoted = 3, Demoted = 4, Joined = 5, Left = 6, Kicked = 7;

    public sealed record Group(string Id, string Name, string Description, string AvatarUrl, bool Open, int Level, int EdgeCount, int MaxCount);
    sealed record Kept(string Id, string Name, string Description, string Avatar, bool IsOpen, int Level, int Members);

    /// <summary>Limits requests to join, because a group's leaders are told of each.</summary>
    readonly Allowance<long> requests = new(atOnce: 30, TimeSpan.FromDays(1) / 30, desk.Time);

    /// <summary>Limits changes to a group, because all members are told of each.</summary>
    readonly Allowance<long> changes = new(atOnce: 10, TimeSpan.FromMinutes(1), desk.Time);

    /// <summary>Time in which a second upgrade by the same player is taken for the first one, if he names no level.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    GroupData Prices => desk.Content.Groups;
    ApiStore Store => desk.Store;

    public Chats Chats { get; set; } = null!;

    public EnumGroupStat StateOf(long account, string group) =>
        Store.First<EnumGroupStat?>($"SELECT state FROM membership WHERE account = {account} AND social_group = {group}") ?? None;

    public List<long> Members(string group, EnumGroupStat lowest = Member) =>
        Store.All<long>($"SELECT account FROM membership WHERE social_group = {group} AND state <= {lowest} ORDER BY state");

    public string NameOf(string group) => Find(group).Name;

    Group Find(string id) => Show(Store.First<Kept>($"""
        SELECT id, name, description, avatar, is_open, level, (SELECT count(*) FROM membership WHERE social_group = id AND state <= {Member})
        FROM social_group WHERE id = {id}
        """) ?? throw new Refusal(VellErrorCode.InvalidRequest));

    Group Show(Kept kept) =>
        new(kept.Id, kept.Name, kept.Description, kept.Avatar, kept.IsOpen, kept.Level, kept.Members, kept.Level * Prices.MembersALevel);

    /// <summary>A player's own groups, or what others may know of them.</summary>
    public object Of(Account me, Request form)
    {
        var who = form["target_unique_id"].Length > 0 ? friends.Find(form) : me;
        var lowest = who.Id == me.Id ? JoinRequest : Member;
        var ids = Store.All<(string Id, EnumGroupStat State)>($"""
            SELECT social_group, state FROM membership WHERE account = {who.Id} AND state <= {lowest} ORDER BY state, at
            """);
        var shown = Store.First<string>($"SELECT social_group FROM shown_group WHERE account = {who.Id}");
        return new
        {
            groups = ids.Select(one => new { group = Find(one.Id), state = one.State }), group_max_count = MostGroups,
            selected_group_id = ids.Exists(one => one.Id == shown && one.State <= Member) ? shown : ids.Find(static one => one.State <= Member).Id ?? "",
        };
    }

    /// <summary>A player's groups as others see them beside his name.</summary>
    public (object Groups, string Selected) Shown(long account)
    {
        var ids = Store.All<(string Id, EnumGroupStat State)>($"""
            SELECT social_group, state FROM membership WHERE account = {account} AND state <= {Member} ORDER BY state, at
            """);
        var chosen = Store.First<string>($"SELECT social_group FROM shown_group WHERE account = {account}");
        var selected = ids.Exists(one => one.Id == chosen) ? chosen! : ids.FirstOrDefault().Id ?? "";
        return (new { Groups = ids.Select(one => new { group = Badge(Find(one.Id)), state = one.State }) }, selected);
    }

    object Badge(Group group) => new
    {
        id = group.Id, name = group.Name, description = "", avatar_url = group.AvatarUrl, open = group.Open, level = group.Level,
        edge_count = group.EdgeCount, max_count = group.MaxCount, own_tables = group.Level >= Prices.TablesFrom,
    };

    public object? Choose(Account me, Request form)
    {
        if (StateOf(me.Id, form["group_id"]) > Member) throw new Refusal(VellErrorCode.AccessDenied);
        Store.Run($"INSERT INTO shown_group VALUES ({me.Id}, {form["group_id"]}) ON CONFLICT DO UPDATE SET social_group = excluded.social_group");
        return null;
    }

    public object Search(Account me, Request form)
    {
        var part = DisplayNames.Key(form["name"]);
        var found = Store.All<Kept>($"""
            SELECT id, name, description, avatar, is_open, level, (SELECT count(*) FROM membership WHERE social_group = id AND state <= {Member}) AS members
            FROM social_group WHERE instr(name_key, {part}) > 0 OR {part} = '' OR id = {Digits.Plain(form["name"]).ToUpperInvariant()}
            ORDER BY members DESC, id LIMIT {PageLength} OFFSET {form.Int("cursor")}
            """);
        return new { groups = found.Select(Show), cursor = found.Count == PageLength ? $"{form.Int("cursor") + PageLength}" : "" };
    }

    /// <summary>A group's members. Requests and banned players are shown only to its leaders.</summary>
    public object Users(Account me, Request form)
    {
        var (group, mine) = (form["group_id"], StateOf(me.Id, form["group_id"]));
        var asked = (EnumGroupStat)form.Int("state");
        var (from, to) = asked is JoinRequest or Banned && mine <= Admin ? (asked, asked) : (SuperAdmin, Member);
        var rows = Store.All<(string Id, string Name, EnumGroupStat State, string Gender, long Account)>($"""
            SELECT unique_id, name, state, gender, account.id FROM membership JOIN account ON account.id = account
            WHERE social_group = {group} AND state BETWEEN {from} AND {to} ORDER BY state, at LIMIT {MembersPerPage} OFFSET {form.Int("cursor")}
            """);
        return new
        {
            users = rows.Select(row => new
            {
                unique_id = row.Id, display_name = row.Name, state = row.State, gender = row.Gender, outfit = friends.OutfitOf(row.Account),
            }), my_state = mine,
            cursor = rows.Count == MembersPerPage ? $"{form.Int("cursor") + MembersPerPage}" : "",
        };
    }

    void Set(Account who, string group, EnumGroupStat state)
    {
        if (state == None) Store.Run($"DELETE FROM membership WHERE social_group = {group} AND account = {who.Id}");
        else
            Store.Run($"""
                INSERT INTO membership VALUES ({group}, {who.Id}, {state}, {desk.Now}) ON CONFLICT DO UPDATE SET state = excluded.state, at = excluded.at
                """);
        if (state > Member)
            foreach (var channel in new[] { $"1.{group}", $"3.{group}" })
                if (presence.Leave(who.Id, channel)) Chats.TellWhoIsThere(channel);
        notices.Outdate(who.Id, group, state <= Member, state <= Admin);
        if (state > JoinRequest) presence.Tell(who.Id, "Group", new { group = Find(group), state });
        TellMembers(group);
    }

    void TellMembers(string group)
    {
        var now = Find(group);
        var members = Store.All<(long, EnumGroupStat)>($"SELECT account, state FROM membership WHERE social_group = {group} AND state <= {JoinRequest}");
        foreach (var (member, state) in members) presence.Tell(member, "Group", new { group = now, state });
    }

    void CheckRoom(Account who, string group)
    {
        if (Find(group) is var known && known.EdgeCount >= known.MaxCount) throw new Refusal(VellErrorCode.GroupIsMaxLevelMember);
        CheckCount(who, group);
    }

    void CheckCount(Account who, string group)
    {
        if (Store.First<int>($"SELECT count(*) FROM membership WHERE account = {who.Id} AND state <= {JoinRequest} AND social_group != {group}") >= MostGroups)
            throw new Refusal(VellErrorCode.LimitedMaxGroupCount);
    }

    public object? Act(Account me, Request form)
    {
        var group = form["group_id"];
        var known = Find(group);
        var mine = StateOf(me.Id, group);
        switch (form["request"])
        {
            case "Join" when mine == None:
                conduct.Refuse(me, ReportJobName.LIMIT_SEND_JOIN_GROUP_REQUEST);
                CheckRoom(me, group);
                requests.Take(me.Id);
                Set(me, group, known.Open ? Member : JoinRequest);
                if (known.Open) Chats.Announce(me, group, Joined, me.Name);
                else
                    foreach (var one in Members(group, Admin)) notices.Write(one, EnumNotificationCode.JoinGroupRequestPending, me, group, known.Name);
                return null;
            // A repeated request is no error: the phone may have missed the first answer.
            case "Join" when mine <= JoinRequest: return null;
            case "Leave" when mine == None: return null;
            case "Leave" when mine is Admin or Member or JoinRequest:
                Set(me, group, None);
                if (mine <= Member) Chats.Announce(me, group, Left, me.Name);
                ForgetRequest(me, group);
                return null;
            case "Join" or "Leave": throw new Refusal(VellErrorCode.AccessDenied);
        }
        var other = friends.Find(form);
        var theirs = StateOf(other.Id, group);
        // Players can't decide about themselves, or about members of the same or a higher rank.
        if (mine > Admin || theirs <= mine) throw new Refusal(VellErrorCode.AccessDenied);
        switch (form["request"])
        {
            case "Accept" or "Demote" when theirs == Member: break;
            case "Promote" when mine == SuperAdmin && theirs == Admin: break;
            case "Ban" when theirs == Banned: break;
            case "Reject" or "Kick" or "UnBan" when theirs == None: break;
            case "Accept" when theirs == JoinRequest:
                if (known.EdgeCount >= known.MaxCount) throw new Refusal(VellErrorCode.GroupIsMaxLevelMember);
                Turn(Member, Joined, EnumNotificationCode.GroupRequestAccepted);
                break;
            case "Reject" or "Kick" when theirs == JoinRequest: Turn(None, code: EnumNotificationCode.PromotedOrRefused); break;
            case "Kick" when theirs <= Member: Turn(None, Kicked, EnumNotificationCode.KickedFromGroup); break;
            case "Ban" when theirs <= JoinRequest: Turn(Banned, theirs <= Member ? Kicked : 0, EnumNotificationCode.BlockMemberFromGroup); break;
            case "UnBan" or "Kick" when theirs == Banned: Turn(None); break;
            case "Promote" when mine == SuperAdmin && theirs == Member:
                Turn(Admin, Promoted, EnumNotificationCode.PromotedOrRefused);
                // From now on he answers requests, also those that came before.
                foreach (var one in Store.All<Account>($"""
                    SELECT account.* FROM membership JOIN account ON account.id = account WHERE social_group = {group} AND state = {JoinRequest} ORDER BY at
                    """)) notices.Write(other.Id, EnumNotificationCode.JoinGroupRequestPending, one, group, known.Name);
                break;
            case "Demote" when theirs == Admin: Turn(Member, Demoted, EnumNotificationCode.DemotedInGroup); break;
            default: throw new Refusal(VellErrorCode.InvalidRequest);
        }
        return null;

        void Turn(EnumGroupStat state, int said = 0, EnumNotificationCode code = 0)
        {
            Set(other, group, state);
            ForgetRequest(other, group);
            if (said > 0) Chats.Announce(me, group, said, other.Name);
            if (code == 0) return;
            var outcome = code != EnumNotificationCode.PromotedOrRefused ? "" : state == Admin ? "Promoted" : "Refused";
            notices.Write(other.Id, code, me, group, known.Name, outcome);
        }
    }

    void ForgetRequest(Account who, string group)
    {
        foreach (var one in Members(group, Admin)) notices.Withdraw(one, EnumNotificationCode.JoinGroupRequestPending, who.Id, group);
    }

    // Checks the group's texts, changes to which cost something.

    GroupText Read(string name, string description, string avatar, string open, int level = 1)
    {
        names.CheckWords(name);
        description = words.MakeSafe(description);
        if (description.Length > TextRules.LongestGroupDescription) throw new Refusal(VellErrorCode.InvalidRequest);
        return new(name, description, Draw(avatar, level), open.Equals("true", StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Checks an emblem: only known parts that a group of this level may use.</summary>
    string Draw(string avatar, int level)
    {
        var symbol = desk.Content.Symbols.Complete(avatar.DeserializeToSymbolInfo());
        return desk.Content.Symbols.LevelOf(symbol) <= level ? symbol.SerializeToJson() : throw new Refusal(VellErrorCode.AccessDenied);
    }

    sealed record GroupText(string Name, string Description, string Avatar, bool IsOpen);

    void CheckName(string name, string? group = null)
    {
        if (Store.First<int>($"SELECT count(*) FROM social_group WHERE name_key = {DisplayNames.Key(name)} AND id IS NOT {group}") > 0)
            throw new Refusal(VellErrorCode.Social_GroupNameIsNotUniq);
    }

    public object Create(Account me, Request form)
    {
        var text = Read(form["group_name"], form["group_description"], form["group_avatar"], form["group_is_open"]);
        // A phone that missed the answer founds its group again.
        if (Store.First<string>($"""
            SELECT id FROM social_group JOIN membership ON social_group = id
            WHERE name_key = {DisplayNames.Key(text.Name)} AND account = {me.Id} AND state = {SuperAdmin}
            """) is { } founded) return new { group_id = founded };
        CheckName(text.Name);
        CheckCount(me, "");
        desk.Book.Pay(me.Id, Book.Gems, Prices.Price, "group");
        var id = RandomNumberGenerator.GetString("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 8);
        Store.Run($"""
            INSERT INTO social_group (id, name, name_key, description, avatar, is_open, created_at)
            VALUES ({id}, {text.Name}, {DisplayNames.Key(text.Name)}, {text.Description}, {text.Avatar}, {text.IsOpen}, {desk.Now})
            """);
        Set(me, id, SuperAdmin);
        return new { group_id = id };
    }

    public object? Update(Account me, Request form) => Change(me, Find(form["group_id"]), form["name"], form["description"], form["avatar"], form["open"]);

    /// <summary>Changes one field of a group.</summary>
    public object? UpdateField(Account me, Request form)
    {
        var known = Find(form["group_id"]);
        string Now(string field, string before) => form["field_name"] == field ? form["field_value"] : before;
        return Change(me, known, Now("name", known.Name), Now("description", known.Description), Now("avatar", known.AvatarUrl), Now("open", $"{known.Open}"));
    }

    object? Change(Account me, Group known, string name, string description, string avatar, string open)
    {
        conduct.Refuse(me, ReportJobName.LIMIT_GROUP_EDIT_SETTING);
        if (StateOf(me.Id, known.Id) > Admin) throw new Refusal(VellErrorCode.AccessDenied);
        var text = Read(name, description, avatar, open, known.Level);
        if (text == new GroupText(known.Name, known.Description, known.AvatarUrl, known.Open)) return null;
        changes.Take(me.Id);
        CheckName(text.Name, known.Id);
        if (known.Name != text.Name) desk.Book.Pay(me.Id, Book.Gems, Prices.Rename, "group");
        Store.Run($"""
            UPDATE social_group SET name = {text.Name}, name_key = {DisplayNames.Key(text.Name)}, description = {text.Description}, avatar = {text.Avatar},
                is_open = {text.IsOpen} WHERE id = {known.Id}
            """);
        TellMembers(known.Id);
        Chats.Announce(me, known.Id, Changed, "");
        return null;
    }

    public object? Upgrade(Account me, Request form)
    {
        var group = Find(form["group_id"]);
        if (StateOf(me.Id, group.Id) > Admin) throw new Refusal(VellErrorCode.AccessDenied);
        // If it is requested twice, or by two members at once, it is paid once. Some phones don't name the level that the group has.
        var isNamed = form["group_level"].Length > 0;
        var from = isNamed ? form.Int("group_level") : group.Level;
        string Reason(int level) => $"group/{group.Id}/{level}";
        if (isNamed ? desk.Book.HasBooked(me.Id, Reason(from)) : desk.Book.HasBooked(me.Id, Reason(from - 1), desk.Now - patience)) return null;
        if (group.Level >= Prices.Levels) throw new Refusal(VellErrorCode.GroupIsMaxLevelMember);
        if (from != group.Level) throw new Refusal(VellErrorCode.InvalidRequest);
        desk.Book.ChangeBalance(me.Id, Book.Gems, -Prices.Upgrade, Reason(from));
        Store.Run($"UPDATE social_group SET level = level + 1 WHERE id = {group.Id}");
        TellMembers(group.Id);
        Chats.Announce(me, group.Id, Grown, "");
        return null;
    }

    public object? Remove(Account me, Request form)
    {
        if (Store.First<int>($"SELECT count(*) FROM social_group WHERE id = {form["group_id"]}") == 0) return null;
        var group = Find(form["group_id"]);
        if (StateOf(me.Id, group.Id) != SuperAdmin) throw new Refusal(VellErrorCode.AccessDenied);
        foreach (var member in Members(group.Id, JoinRequest))
        {
            notices.Outdate(member, group.Id, false, false);
            if (member != me.Id) notices.Write(member, EnumNotificationCode.GroupDeleted, me, group.Id, group.Name);
            presence.Tell(member, "Group", new { group, state = None });
        }
        Chats.Forget(group.Id);
        Store.Run($"DELETE FROM social_group WHERE id = {group.Id}");
        return null;
    }

    public object UpgradeCost(Account me, Request form)
    {
        var level = StateOf(me.Id, form["group_id"]) <= Member ? Find(form["group_id"]).Level : 1;
        object At(int level) => new
        {
            level, max_member = level * Prices.MembersALevel, can_create_lobby_by_group_tag = level >= Prices.TablesFrom,
        };
        return new
        {
            upgrade_data = new
            {
                cost = new { currency_name = "GE", currency_value = form["group_id"] == "Null" ? Prices.Price : Prices.Upgrade },
                current_group_data = At(level), next_group_data = At(Math.Min(level + 1, Prices.Levels)),
            },
        };
    }

    public object UpdatesCost() => new { cost = (object[])[new { field_name = "name", currency_name = "GE", currency_value = Prices.Rename }] };
}
