using System.Collections.Concurrent;

namespace Tarnwick.Services;

/// <summary>
/// Members of each channel, and their names there. Channel names aren't secret: the list of lobbies shows them. The load balancer fills the rooms and the talk
/// service reads them, on different threads.
/// </summary>
public sealed class TalkRooms
{
    readonly ConcurrentDictionary<string, (string Account, string Name)[]> rooms = new();

    public void Open(string channel, IEnumerable<(string Account, string Name)> members) => rooms[channel] = [.. members];

    /// <summary>Admits another player, if the channel is still open.</summary>
    public void Admit(string channel, string account, string name)
    {
        if (!Admits(channel, account) && rooms.TryGetValue(channel, out var members)) rooms.TryUpdate(channel, [.. members, (account, name)], members);
    }

    public void Close(string channel) => rooms.TryRemove(channel, out _);
    public bool Admits(string channel, string account) => NameOf(channel, account) is not null;

    /// <summary>The player's name in a channel; null if he isn't admitted.</summary>
    public string? NameOf(string channel, string account) =>
        rooms.TryGetValue(channel, out var members) && Array.FindIndex(members, member => member.Account == account) is >= 0 and var place
            ? members[place].Name : null;
}
