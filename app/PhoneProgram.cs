using Tarnwick.Devtools;
using Tarnwick.Engine;
using Tarnwick.Lobby.Origin;
using Tarnwick.Scenes;

namespace Tarnwick.App;

/// <summary>The program as a player's phone.</summary>
static class PhoneProgram
{
    public static int Run(string scene, OriginAddress? balancer = null)
    {
        var process = new GameProcess("phone");
        process.Log.Written.Add(ConsoleLog.Print);
        process.Use(DataFolder.Of("tarnwick"));
        if (balancer is not null) process.Use(balancer);
        process.Run(() =>
        {
            process.Use<Device>(new NativeDevice());
            process.Use<Microphone>(new NativeMicrophone());
        });
        Phone.Begin(process, scene, static () => [new ScriptedTable()]);
        using var window = new Window(process, "Tarnwick", 450, 1000);
        using var speaker = new Speaker(process);
        return window.Run();
    }
}
