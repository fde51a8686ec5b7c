using Tarnwick.Engine;
using Tarnwick.Match.Net;
using Tarnwick.Scenes;

namespace Tarnwick.App;

/// <summary>The program as the server of one match, started with its description by the load balancer.</summary>
static class MatchServerProgram
{
    public static int Run(string description)
    {
        MatchData match;
        try { match = MatchData.Read(description) with { WatchManPass = Environment.GetEnvironmentVariable("TARNWICK_WATCHMAN_PASS") ?? "" }; }
        catch (MatchDataException e)
        {
            Console.Error.WriteLine(e.Message);
            return 2;
        }
        var process = new GameProcess($"match {match.MatchId}");
        process.Log.Written.Add(ConsoleLog.Print);
        process.Use(DataFolder.Of("tarnwick"));
        MatchServer.Begin(process, match);
        return Clock.Drive(process);
    }
}
