using Tarnwick.Engine;
using Tarnwick.Lobby.Origin;
using Tarnwick.Services;

namespace Tarnwick.App;

/// <summary>The program as the services outside of the game: alone, for several phones, or beside the one phone that needs them.</summary>
static class ServicesProgram
{
    public static int Run(int port) => Clock.Drive(Open(port));

    /// <summary>Serves for as long as the phone runs, on a thread of its own: neither shall keep the other waiting.</summary>
    public static int RunBeside(Func<OriginAddress, int> phone)
    {
        var address = new OriginAddress("127.0.0.1", MatchServerPrograms.FreePort());
        var process = Open(address.Port);
        var thread = new Thread(() => Clock.Drive(process)) { Name = process.Name };
        thread.Start();
        try { return phone(address); }
        finally
        {
            process.Post(_ => process.Quit(), null);
            thread.Join();
        }
    }

    static GameProcess Open(int port)
    {
        var process = new GameProcess("services");
        process.Log.Written.Add(ConsoleLog.Print);
        LoadBalancer.Begin(process, new() { Port = port }, new MatchServerPrograms(Environment.ProcessPath!));
        return process;
    }
}
