namespace Tarnwick.Devtools;

/// <summary>A phone that sits down at a match at once, without lobby or window, and talks and listens there.</summary>
public static class SeatedPhone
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
        Sit(process, id, id, id, new("Port", match.Port), new("VoicePort", match.VoicePort), new("SetupId", match.SetupName), new("MatchId", match.MatchId));
        using var speaker = new Speaker(process);
        return Clock.Drive(process);
    }

    /// <summary>Makes a process the phone of a player at a match.</summary>
    /// <param name="known">What his blackboard says besides, the address among it.</param>
    public static void Sit(GameProcess process, string id, string name, string device, params CustomDynamicData[] known) => process.Run(() =>
    {
        process.The<Preferences>().Set("DeviceId", device);
        process.Scenes.Kept.Add(new SceneObject("Blackboard")
        {
            Components = [new PublicData { dataHandler = new([.. known, new("IsServer", false), new("UniqId", id), new("DisplayName", name)]) }],
        });
        MatchScene.Define(process.Scenes);
        process.Scenes.Load(MatchScene.Name).Detach(name);
    });
}
