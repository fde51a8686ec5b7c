using Tarnwick.Engine;
using Tarnwick.Framework;
using Tarnwick.Match.Net;
using Tarnwick.Scenes;
using Tarnwick.Services;

namespace Tarnwick.App;

/// <summary>The program as the server of one match. The load balancer starts it with the match's description.</summary>
static class MatchServerProgram
{
    public static int Run(string description)
    {
        MatchData match;
        try { match = MatchData.Read(description); }
        catch (MatchDataException e)
        {
            Console.Error.WriteLine(e.Message);
            return 2;
        }
        match = MatchServerPrograms.Complete(match) with { MayBeHeld = ServicesProgram.Setting("TARNWICK_BY_HAND") == "1" };
        var process = new GameProcess($"match {match.MatchId}");
        process.Log.Written.Add(ConsoleLog.Print);
        MatchServerNews.Write(process, Console.WriteLine);
        process.Use(DataFolder.Of("tarnwick"));
        NetworkSettings.Open(process);
        Leash.Hold(process);
        MatchServer.Begin(process, match);
        // Ctrl+C on the host's console also reaches the match servers.
        using var signals = new EndSignals(process);
        return Clock.Drive(process);
    }
}
