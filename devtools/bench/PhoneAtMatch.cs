using Tarnwick.Regulars;

namespace Tarnwick.Devtools;

/// <summary>A program that only plays a phone in a match, and speaks and listens there.</summary>
public static class PhoneAtMatch
{
    public const string Argument = "--seat";

    /// <param name="description">The match description, as for the server.</param>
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
