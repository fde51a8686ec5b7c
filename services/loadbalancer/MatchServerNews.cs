using System.Collections.Concurrent;
using Tarnwick.Match.Systems;

namespace Tarnwick.Services;

/// <summary>Status lines that a match server writes to its standard output and the load balancer reads.</summary>
public sealed class MatchServerNews : IOwner
{
    /// <summary>Phones can join.</summary>
    public const string Listening = "The match server listens.";

    /// <summary>Begins a line with the id of a player who has joined.</summary>
    const string Came = "Came: ";

    /// <summary>Begins a line with the id of a player who has no connection any more.</summary>
    const string Went = "Went: ";

    /// <summary>All who have ever joined, and whether they are connected.</summary>
    readonly ConcurrentDictionary<string, bool> visitors = new();
    volatile bool listens, isOver;
    volatile MatchOutcome? outcome;

    /// <summary>Lets a match server write its status lines.</summary>
    /// <param name="write">Not its log, which is silent in a release build.</param>
    public static void Write(GameProcess server, Action<string> write)
    {
        server.Log.Written.Add(entry =>
        {
            if (entry.Tag == "Listen") write(Listening);
        });
        server.Run(() =>
        {
            var (owner, players) = (new MatchServerNews(), new Dictionary<int, string>());
            MasterBroadcast.SubscripBroadcast(owner, (NetworkConnectionConnected come) =>
            {
                players[come.ConnectedPeer] = come.UniqId;
                write($"{Came}{come.UniqId}");
            });
            MasterBroadcast.SubscripBroadcast(owner, (NetworkConnectionDisconnected gone) =>
            {
                // A player who has joined from another window is still there.
                if (players.Remove(gone.DisconnectedPeer, out var player) && !players.ContainsValue(player)) write($"{Went}{player}");
            });
        });
        server.Use(new OutcomeReader(outcome => write(outcome.Write())));
    }

    /// <param name="line">Null after the last line.</param>
    public void Read(string? line)
    {
        if (line is null) isOver = true;
        else if (line == Listening) listens = true;
        else if (line.StartsWith(Came, StringComparison.Ordinal)) visitors[line[Came.Length..]] = true;
        else if (line.StartsWith(Went, StringComparison.Ordinal)) visitors[line[Went.Length..]] = false;
        else outcome ??= MatchOutcome.Read(line);
    }

    public bool Listens => listens;
    public bool IsOver => isOver;
    public MatchOutcome? Outcome => outcome;
    public bool HasSeen(string uniqId) => visitors.ContainsKey(uniqId);
    public bool IsThere(string uniqId) => visitors.GetValueOrDefault(uniqId);

    bool IOwner.IsDestroyed => false;
}
