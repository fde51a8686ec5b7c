using System.Collections.Concurrent;
using Tarnwick.Match.Systems;

namespace Tarnwick.Services;

/// <summary>Lines of a match server's standard output that tell the load balancer how it goes: written and read here.</summary>
public sealed class MatchServerNews : IOwner
{
    /// <summary>Phones can join.</summary>
    public const string Listening = "The match server listens.";

    /// <summary>Begins a line that names somebody who has come.</summary>
    const string Came = "Came: ";

    readonly ConcurrentDictionary<string, bool> visitors = new();
    volatile bool listens, isOver;
    volatile MatchOutcome? outcome;

    /// <summary>Writes them from the match server's side.</summary>
    public static void Write(GameProcess server)
    {
        // A release build's silent log would keep it from him.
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

    /// <param name="line">None after the last.</param>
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
