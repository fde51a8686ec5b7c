using System.Text.Json;

namespace Tarnwick.Services.Api;

// The interface for the server of friends' connections.
public sealed partial class Backend : ISociety
{
    public (int Port, bool IsSecure) ServerAddress { private get; set; }

    public Action<string, string, string>? OnNews { private get; set; }

    public string? UseTicket(string ticket)
    {
        lock (gate) return presence.Take(ticket, desk.Now) is { } account ? desk.Find(account).UniqueId : null;
    }

    public void PhoneConnected(string uniqId) => Note(uniqId, me => presence.Come(me.Id));

    public void PhoneDisconnected(string uniqId) => Note(uniqId, me =>
    {
        var isSeen = presence.StatusOf(me.Id).Word.Length > 0;
        // The player has other phones, and it isn't known which chats were open on this one: he leaves all, and the others join theirs again.
        if (presence.CloseConnection(me.Id) is not { } channels) chats.Leave(me);
        else if (isSeen)
        {
            foreach (var channel in channels) chats.TellWhoIsThere(channel);
            friends.TellFriends(me);
        }
    });

    public void SetStatus(string uniqId, string status, string details) => Note(uniqId, me =>
    {
        if (!presence.SetStatus(me.Id, friends.Check(status, details))) return;
        foreach (var channel in presence.ChannelsOf(me.Id)) chats.TellWhoIsThere(channel);
        friends.TellFriends(me);
    });

    void Note(string uniqId, Action<Account> act)
    {
        lock (gate)
        {
            if (desk.Store.First<Account>($"SELECT * FROM account WHERE unique_id = {uniqId}") is { } me) act(me);
            TellNews();
        }
    }

    void TellNews()
    {
        foreach (var (to, kind, about) in presence.Take()) OnNews?.Invoke(desk.Find(to).UniqueId, kind, JsonSerializer.Serialize(about, format));
    }
}
