namespace Tarnwick.Services.Api;

/// <summary>Players who are online, and messages for them. Messages are sent once the request that caused them is complete.</summary>
sealed class Presence
{
    sealed class Guest
    {
        public int Lines { get; set; }

        /// <summary>Status that friends see; empty if the player is hidden.</summary>
        public (string Word, string Details) Status { get; set; } = ("", "");
        public HashSet<string> Channels { get; } = [];
    }

    const int TicketTime = 60;

    readonly Dictionary<long, Guest> guests = [];
    readonly List<(long To, string Kind, object About)> unsent = [];
    readonly Dictionary<string, (long Account, DateTime Until)> tickets = [];
    readonly Dictionary<long, string> newestTickets = [];

    /// <summary>A ticket for one connection. It replaces the player's last one, so that unused tickets can't pile up.</summary>
    public string Ticket(long account, DateTime now)
    {
        if (newestTickets.TryGetValue(account, out var before)) tickets.Remove(before);
        var ticket = newestTickets[account] = Secret.New();
        tickets[ticket] = (account, now.AddSeconds(TicketTime));
        return ticket;
    }

    public long? Take(string ticket, DateTime now) => tickets.Remove(ticket, out var known) && known.Until >= now ? known.Account : null;

    /// <summary>Counts a new connection; true if it is the player's only one.</summary>
    public bool Come(long account)
    {
        if (!guests.TryGetValue(account, out var guest)) guests[account] = guest = new();
        return ++guest.Lines == 1;
    }

    /// <summary>Counts a closed connection. Returns the channels that the player leaves with his last one; null if he has another.</summary>
    public IReadOnlySet<string>? CloseConnection(long account)
    {
        if (!guests.TryGetValue(account, out var guest) || --guest.Lines > 0) return null;
        guests.Remove(account);
        return guest.Channels;
    }

    public bool IsHere(long account) => guests.ContainsKey(account);
    public (string Word, string Details) StatusOf(long account) => guests.GetValueOrDefault(account)?.Status ?? ("", "");

    /// <summary>Sets a player's status; false if it is unchanged.</summary>
    public bool SetStatus(long account, (string Word, string Details) status)
    {
        if (!guests.TryGetValue(account, out var guest) || guest.Status == status) return false;
        guest.Status = status;
        return true;
    }

    public bool Join(long account, string channel) => guests.TryGetValue(account, out var guest) && guest.Channels.Add(channel);
    public bool Leave(long account, string channel) => guests.TryGetValue(account, out var guest) && guest.Channels.Remove(channel);
    public bool IsIn(long account, string channel) => guests.TryGetValue(account, out var guest) && guest.Channels.Contains(channel);
    public IEnumerable<string> ChannelsOf(long account) => guests.GetValueOrDefault(account)?.Channels ?? [];
    public IEnumerable<long> In(string channel) => guests.Where(guest => guest.Value.Channels.Contains(channel)).Select(static guest => guest.Key);

    public void Tell(long to, string kind, object about)
    {
        if (IsHere(to)) unsent.Add((to, kind, about));
    }

    public void Forget() => unsent.Clear();

    public IReadOnlyList<(long To, string Kind, object About)> Take()
    {
        (long, string, object)[] told = [.. unsent];
        unsent.Clear();
        return told;
    }
}
