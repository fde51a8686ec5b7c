using System.Diagnostics;
using System.Globalization;
using Tarnwick.Devtools;
using Tarnwick.Engine;
using Tarnwick.Framework;
using Tarnwick.Lobby;
using Tarnwick.Lobby.Balancer;
using Tarnwick.Look;
using Tarnwick.Scenes;

namespace Tarnwick.App;

/// <summary>The program as a player's phone.</summary>
static class PhoneProgram
{
    /// <param name="balancer">Address of the services, which also serve the web API.</param>
    /// <param name="readMessages">Called with the function that shows text messages to the player.</param>
    /// <param name="network">Network to reach the services; by default the usual one.</param>
    public static int Run(string scene, OriginAddress? balancer = null, Action<Action<string>>? readMessages = null, INetwork? network = null)
    {
        var process = new GameProcess("phone");
        process.Log.Written.Add(ConsoleLog.Print);
        process.Use(DataFolder.Of("tarnwick"));
        process.The<Pictures>().ReadAhead(Room.NightPictures);
        // Opened first, because the window system takes its time. Meanwhile the pictures and the services are prepared.
        using var window = new Window(process, "Tarnwick");
        TextMessages? messages = null;
        CrashLog.Listen(process);
        process.Run(() =>
        {
            process.Use<Device>(new NativeDevice());
            process.Use<Microphone>(new NativeMicrophone());
            if (balancer is null) return;
            process.Use(balancer);
            if (network is not null) process.Use(network);
            // Web sockets are for networks that block UDP. Some of those let players out only through a proxy.
            if (network is null || balancer.IsAtHome) HttpClient.DefaultProxy = new DirectLine(balancer.Ip, HttpClient.DefaultProxy);
            if (DataFile.Read<DataBaseUrls>("backend") is { } urls)
                DataBaseManager.Setup(urls with { BaseUrl = $"http://{balancer.Ip}:{balancer.Port}/api/" });
        });
        if (scene is GalleryScene.Name or WorkshopScene.Name) DeveloperScenes.Define(process);
        Phone.Begin(process, scene, () => [messages = new()]);
        process.Run(() =>
        {
            foreach (var name in new HashSet<string> { StarterScene.Name, scene, LobbyScene.Name }) TellWhenSeen(name).Detach("Phone");
        });
        readMessages?.Invoke(message => process.Post(_ => messages?.Show(message), null));
        using var speaker = new Speaker(process);
        using var signals = new EndSignals(process);
        return window.Run();

        async Task TellWhenSeen(string name)
        {
            var isOpen = false;
            process.Scenes.Opened.Add(opened => isOpen |= opened.Name == name);
            await Wait.Until(() => isOpen);
            await Tell(name);
            if (name != LoginScene.Name) return;
            // Players who are signed in go on without having seen the door.
            await Wait.Until(() => process.Scenes.Active?.Name != name || process.Scenes.Find<Door>() is { signUpInfo.IsActive: true });
            if (process.Scenes.Active?.Name == name) await Tell(nameof(Door));
        }

        async Task Tell(string name)
        {
            // The window is drawn between this frame and the next.
            await Wait.NextFrame();
            // Drawn late, because the first picture shouldn't wait for it.
            if (name == scene) window.ShowIcon("icons/mask", Palette.SaffronLight);
            using var program = Process.GetCurrentProcess();
            // Not logged, because the log is silent in a release build.
            ConsoleLog.Tell(string.Create(CultureInfo.InvariantCulture,
                $"First sight: {name} after {(Clock.Date - program.StartTime).TotalMilliseconds:0} ms"));
        }
    }
}
