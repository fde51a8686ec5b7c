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

    readonly ConcurrentDictionary<string, bool> visitors = new();
    volatile bool listens, isOver;
    volatile MatchOutcome? outcome;

    /// <summary>Lets a match server write its status lines.</summary>
    public static void Write(GameProcess server)
    {
        // Written directly, because the log is silent in a release build.
        server.Log.Written.Add(static entry =>
        {
            if (entry.Tag == "Listen") Console.WriteLine(Listening);
        });
        server.Run(static () => MasterBroadcast.SubscripBroadcast(new MatchServerNews(), static (NetworkConnectionConnected come) =>
        {
            Console.WriteLine($"{Came}{come.UniqId}");
        }));
        server.Use(new OutcomeReader(static outcome => Console.WriteLine(outcome.Write())));
    }

    /// <param name="line">Null after the last line.</param>
    public void Read(string? line)
    {
        if (line is null) isOver = true;
        else if (line == Listening) listens = true;
        else if (line.StartsWith(Came, StringComparison.Ordinal)) visitors[line[Came.Length..]] = true;
        else outcome ??= MatchOutcome.Read(line);
    }

    public bool Listens => listens;
    public bool IsOver => isOver;
    public MatchOutcome? Outcome => outcome;
    public bool HasSeen(string uniqId) => visitors.ContainsKey(uniqId);

    bool IOwner.IsDestroyed => false;
}
