using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Tarnwick.Lobby.Origin;
using Tarnwick.Services;

namespace Tarnwick.Tests.Services;

/// <summary>The real program, on the machine's own network and time.</summary>
public sealed class ProgramTests : IDisposable
{
    readonly HandClock clock = new();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    void Until(Func<bool> test)
    {
        var watch = Stopwatch.StartNew();
        while (!test())
        {
            Assert.True(watch.Elapsed.TotalSeconds < 10, "It did not happen in time.");
            Thread.Sleep(5);
            clock.Run(watch.Elapsed.TotalSeconds - clock.Time);
        }
    }

    static bool IsFree(int port)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try { socket.Bind(new IPEndPoint(IPAddress.Any, port)); }
        catch (SocketException) { return false; }
        return true;
    }

    [Fact]
    public void TheServicesStartAMatchServerThatDoesNotOutliveThem()
    {
        var port = MatchServerPrograms.FreePort();
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "tarnwick"),
            ["--services", "--port", port.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardOutput = true, Environment = { ["XDG_DATA_HOME"] = folder.FullName },
        };
        using var services = Process.Start(start)!;
        try
        {
            while (!services.StandardOutput.ReadLine()!.Contains("Load balancer")) { }
            var phone = new LobbyPhone(clock, static name => new(name), 1, port);
            phone.Queue(new CustomDynamicData(ScriptedPlayer.Seats, 2));
            Until(() => phone.Sits);
            Assert.False(IsFree(phone.Match!.Port));
            services.Kill();
            Until(() => IsFree(phone.Match.Port));
        }
        finally { services.Kill(); }
    }
}
