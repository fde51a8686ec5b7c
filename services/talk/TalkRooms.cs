using System.Collections.Concurrent;

namespace Tarnwick.Services;

/// <summary>
/// Who may be in which channel, and what he is called there. A channel's name is no secret: everybody can read it in the list of lobbies.
/// The load balancer says who sits together and the talk service asks, each on a thread of its own.
/// </summary>
public sealed class TalkRooms
{
    readonly ConcurrentDictionary<string, (string Account, string Name)[]> rooms = new();

    public void Open(string channel, IEnumerable<(string Account, string Name)> members) => rooms[channel] = [.. members];

    /// <summary>Lets one more in, if the channel is still open.</summary>
    public void Admit(string channel, string account, string name)
    {
        if (!Admits(channel, account) && rooms.TryGetValue(channel, out var members)) rooms.TryUpdate(channel, [.. members, (account, name)], members);
    }

    public void Close(string channel) => rooms.TryRemove(channel, out _);
    public bool Admits(string channel, string account) => NameOf(channel, account) is not null;

    /// <summary>Null for whoever has no business there.</summary>
    public string? NameOf(string channel, string account) =>
        rooms.TryGetValue(channel, out var members) && Array.FindIndex(members, member => member.Account == account) is >= 0 and var place ? members[place].Name : null;
}
