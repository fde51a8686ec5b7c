namespace Tarnwick.Services.Api;

/// <summary>Chats. Sender and time are set here, never by phones.</summary>
sealed class Chats(Desk desk, Presence presence, Friends friends, Groups groups, Notices notices, Words words)
{
    const int PageLength = 30, MostKept = 1000, DaysKept = 90;
    const string RoomSuffix = "-Channel";

    /// <param name="Code">0 for a new message, 1 for a changed one.</param>
    /// <param name="Age">Seconds since the message was written.</param>
    public sealed record Message(
        long Id, string ChannelId, int Code, string SenderId, string SenderName, string Text, int Model, int Notice, int Age);

    /// <summary>A channel, and what the player may do in it.</summary>
    sealed record Channel(string Id, ChannelType Kind, string Target, bool MayWrite, bool MayDelete, long? Other);

    readonly Allowance<long> allowed = new(atOnce: 10, TimeSpan.FromSeconds(1), desk.Time);

    /// <summary>Limits how often a player joins channels, because everybody there is told.</summary>
    readonly Allowance<long> channelJoins = new(atOnce: 60, TimeSpan.FromSeconds(1), desk.Time);

    ApiStore Store => desk.Store;

    public static string Between(string one, string two) => string.CompareOrdinal(one, two) < 0 ? $"2.{one}.{two}" : $"2.{two}.{one}";

    /// <summary>Opens a channel that the player may read; refuses others.</summary>
    Channel Open(Account me, ChannelType kind, string target)
    {
        if (kind == ChannelType.Direct && Store.First<long?>($"SELECT id FROM account WHERE unique_id = {target}") is { } other
            && friends.State(me.Id, other) == EnumFriendStatus.Friend)
            return new(Between(me.UniqueId, target), kind, target, true, false, other);
        var group = kind == ChannelType.Room && target.EndsWith(RoomSuffix, StringComparison.Ordinal) ? target[..^RoomSuffix.Length] : target;
        if (kind is ChannelType.Room or ChannelType.Group && (kind == ChannelType.Group || group != target)
            && groups.StateOf(me.Id, group) is <= EnumGroupStat.Member and var state)
            return new($"{(int)kind}.{group}", kind, group, kind == ChannelType.Group || state <= EnumGroupStat.Admin, state <= EnumGroupStat.Admin, null);
        throw new Refusal(VellErrorCode.AccessDenied);
    }

    /// <summary>Opens a channel by its id.</summary>
    Channel Open(Account me, string id) => id.Split('.') switch
    {
        ["1", var group] => Open(me, ChannelType.Room, group + RoomSuffix),
        ["2", var one, var two] => Open(me, ChannelType.Direct, one == me.UniqueId ? two : one),
        ["3", var group] => Open(me, ChannelType.Group, group),
        _ => throw new Refusal(VellErrorCode.AccessDenied),
    };

    public object Join(Account me, Request form)
    {
        var channel = Open(me, (ChannelType)form.Int("kind"), form["target"]);
        channelJoins.Take(me.Id);
        if (presence.Join(me.Id, channel.Id)) TellWhoIsThere(channel.Id);
        if (channel.Other is { } other) notices.Withdraw(me.Id, EnumNotificationCode.DirectMessageReceived, other);
        if (channel.Kind == ChannelType.Room) notices.WithdrawNews(me.Id, channel.Target);
        return new { channel_id = channel.Id, may_write = channel.MayWrite, presences = WhoIsIn(channel.Id) };
    }

    /// <summary>Leaves one channel, or all without an id. If another phone of the player still shows the channel, it joins again.</summary>
    public void Leave(Account me, string id = "")
    {
        foreach (var channel in presence.ChannelsOf(me.Id).Where(channel => id.Length == 0 || channel == id).ToArray())
        {
            if (presence.Leave(me.Id, channel)) TellWhoIsThere(channel);
            presence.Tell(me.Id, "Left", new { channel_id = channel });
        }
    }

    public object? Leave(Account me, Request form)
    {
        Leave(me, form["channel_id"]);
        return null;
    }

    /// <summary>Players in a channel, except those who are hidden.</summary>
    string[] WhoIsIn(string channel) => [.. presence.In(channel).Where(id => presence.StatusOf(id).Word.Length > 0).Select(id => desk.Find(id).UniqueId)];

    public void TellWhoIsThere(string channel)
    {
        var there = new { channel_id = channel, presences = WhoIsIn(channel) };
        foreach (var reader in presence.In(channel)) presence.Tell(reader, "Presence", there);
    }

    public object Write(Account me, Request form)
    {
        var channel = Open(me, form["channel_id"]);
        var text = words.MakeSafe(form["text"]);
        if (!channel.MayWrite) throw new Refusal(VellErrorCode.AccessDenied);
        if (text.Length is 0 or > TextRules.LongestMessage) throw new Refusal(VellErrorCode.InvalidRequest);
        allowed.Take(me.Id);

        var told = Add(me, channel.Id, text, ChannelMessage.Plain, 0);
        if (channel.Other is { } other && !presence.IsIn(other, channel.Id)) notices.Write(other, EnumNotificationCode.DirectMessageReceived, me);
        if (channel.Kind == ChannelType.Room)
            foreach (var member in groups.Members(channel.Target))
                if (member != me.Id && !presence.IsIn(member, channel.Id) && friends.State(member, me.Id) != EnumFriendStatus.Banned)
                    notices.Write(member, EnumNotificationCode.GroupChannelMessageReceived, me, channel.Target, groups.NameOf(channel.Target));
        return new { message = told };
    }

    public void Announce(Account who, string group, int code, string text) => Add(who, $"3.{group}", text, ChannelMessage.House, code);

    Message Add(Account from, string channel, string text, int model, int code)
    {
        var id = Store.Add($"INSERT INTO message (channel, sender, text, model, code, at) VALUES ({channel}, {from.Id}, {text}, {model}, {code}, {desk.Now})");
        Store.Run($"""
            DELETE FROM message WHERE channel = {channel} AND (at < {desk.Now.AddDays(-DaysKept)}
                OR id <= (SELECT id FROM message WHERE channel = {channel} ORDER BY id DESC LIMIT 1 OFFSET {MostKept}))
            """);
        var message = new Message(id, channel, 0, from.UniqueId, from.Name, text, model, code, 0);
        Tell(from.Id, message);
        return message;
    }

    void Tell(long from, Message message)
    {
        foreach (var reader in presence.In(message.ChannelId))
            if (friends.State(reader, from) != EnumFriendStatus.Banned) presence.Tell(reader, "Message", message);
    }

    public object History(Account me, Request form)
    {
        var channel = Open(me, form["channel_id"]);
        var before = form.Int("cursor") is > 0 and var cursor ? cursor : int.MaxValue;
        var found = Store.All<Message>($"""
            SELECT message.id, channel, 0, unique_id, name, text, model, code AS notice, unixepoch({desk.Now}) - unixepoch(message.at)
            FROM message JOIN account ON account.id = sender
            WHERE channel = {channel.Id} AND message.id < {before}
                AND NOT EXISTS (SELECT 1 FROM relation WHERE relation.account = {me.Id} AND other = sender AND state = {EnumFriendStatus.Banned})
            ORDER BY message.id DESC LIMIT {PageLength}
            """);
        return new { messages = found, cursor = found.Count == PageLength ? $"{found[^1].Id}" : "" };
    }

    /// <summary>Deletes a message's text. That there was a message stays visible.</summary>
    public object? Delete(Account me, Request form)
    {
        var channel = Open(me, form["channel_id"]);
        if (Store.First<(long Sender, int Model)?>($"""
            SELECT sender, model FROM message WHERE id = {form.Int("message_id")} AND channel = {channel.Id} AND model <> {ChannelMessage.House}
            """) is not var (sender, model)
            || sender != me.Id && !channel.MayDelete) throw new Refusal(VellErrorCode.AccessDenied);
        if (model == ChannelMessage.Deleted) return null;
        Store.Run($"UPDATE message SET text = '', model = {ChannelMessage.Deleted} WHERE id = {form.Int("message_id")}");
        var from = desk.Find(sender);
        Tell(sender, new(form.Int("message_id"), channel.Id, 1, from.UniqueId, from.Name, "", ChannelMessage.Deleted, 0, 0));
        return null;
    }

    public void Forget(string group)
    {
        foreach (var channel in new[] { $"1.{group}", $"3.{group}" })
        {
            foreach (var reader in presence.In(channel).ToArray()) presence.Leave(reader, channel);
            Store.Run($"DELETE FROM message WHERE channel = {channel}");
        }
    }
}
