using Tarnwick.Engine;
using Tarnwick.Framework;
using Tarnwick.Lobby.Origin;
using Tarnwick.Services;

namespace Tarnwick.App;

/// <summary>The program as the services outside of the game: alone, for several phones, or beside the one phone that needs them.</summary>
static class ServicesProgram
{
    const string Here = "127.0.0.1";

    public static int Run(int port) =>
        Clock.Drive(Open(new(IpExt.GetIp(Addressfam.IPv4) is { } ip and not "0.0.0.0" ? ip : Here, port)));

    /// <summary>Serves for as long as the phone runs, on a thread of its own: neither shall keep the other waiting.</summary>
    public static int RunBeside(Func<OriginAddress, int> phone)
    {
        var address = new OriginAddress(Here, MatchServerPrograms.FreePort());
        var process = Open(address);
        var thread = new Thread(() => Clock.Drive(process)) { Name = process.Name };
        thread.Start();
        try { return phone(address); }
        finally
        {
            process.Post(_ => process.Quit(), null);
            thread.Join();
        }
    }

    /// <summary>The talk service, for as long as the others run: voices can't wait for them.</summary>
    static void OpenTalk(GameProcess services, string ip)
    {
        var talk = new GameProcess("talk");
        talk.Log.Written.Add(ConsoleLog.Print);
        TalkServer.Begin(talk, new(ip, MatchServerPrograms.FreePort()));
        services.Ended.Add(() => talk.Post(_ => talk.Quit(), null));
        new Thread(() => Clock.Drive(talk)) { Name = talk.Name, IsBackground = true }.Start();
    }

    static GameProcess Open(OriginAddress address)
    {
        var process = new GameProcess("services");
        process.Log.Written.Add(ConsoleLog.Print);
        OpenTalk(process, address.Ip);
        LoadBalancer.Begin(process, new() { Ip = address.Ip, Port = address.Port, Encoder = Environment.GetEnvironmentVariable("TARNWICK_ENCODER") ?? "" }, new MatchServerPrograms(Environment.ProcessPath!));
        return process;
    }
}
