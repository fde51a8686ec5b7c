using Tarnwick.Regulars;

namespace Tarnwick.Devtools;

/// <summary>A program that is a phone at a match and nothing else, and talks and listens there.</summary>
public static class PhoneAtMatch
{
    public const string Argument = "--seat";

    /// <param name="description">The match, as its server was told of it.</param>
    public static int Run(string description, string id)
    {
        var match = MatchData.Read(description);
        var process = new GameProcess(id);
        process.Log.Written.Add(ConsoleLog.Print);
        Leash.Hold(process);
        process.Run(() => process.Use<Microphone>(new NativeMicrophone()));
        SeatedPhone.Sit(process, match, id, id, id);
        using var speaker = new Speaker(process);
        return Clock.Drive(process);
    }
}
