using System.Collections.Concurrent;

namespace Tarnwick.Services;

/// <summary>
/// Who may be in which channel. A channel's name is no secret: everybody can read it in the list of lobbies. The load balancer says who
/// sits together and the talk service asks, each on a thread of its own.
/// </summary>
public sealed class TalkRooms
{
    readonly ConcurrentDictionary<string, string[]> rooms = new();

    public void Open(string channel, IEnumerable<string> accounts) => rooms[channel] = [.. accounts];
    public void Close(string channel) => rooms.TryRemove(channel, out _);
    public bool Admits(string channel, string account) => rooms.TryGetValue(channel, out var members) && members.Contains(account);
}
