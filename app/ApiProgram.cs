using System.Data.Common;
using System.Net.Sockets;
using Tarnwick.Engine;
using Tarnwick.Framework;
using Tarnwick.Match.Systems;
using Tarnwick.Services;
using Tarnwick.Services.Api;

namespace Tarnwick.App;

/// <summary>The web API in the load balancer's process. Only this class loads a web server and a database.</summary>
static class ApiProgram
{
    // Time zone of the players.
    static readonly TimeSpan tehranOffset = TimeSpan.FromHours(3.5);

    /// <summary>Opens the server that tells players about their friends. Runs as long as the other services.</summary>
    static void OpenLines(GameProcess services, ISociety society)
    {
        var social = new GameProcess("social");
        social.Log.Written.Add(ConsoleLog.Print);
        NetworkSettings.ListenLocallyIfAlone(social);
        SocialServer.Begin(social, society, services.The<ServicePorts>().Take(), NetworkSettings.Certificate);
        ServicesProgram.DriveBeside(services, social);
    }

    /// <summary>Starts the web API in the process of the services. From then on, the load balancer asks it about players.</summary>
    /// <param name="send">Sends a text message to the host.</param>
    /// <param name="hostKey">Key to the host's pages; without one they are closed.</param>
    public static void Begin(GameProcess process, Socket socket, Action<string, string> send, string hostKey = "") => process.Run(() =>
    {
        var database = process.The<DataFolder>().PathOf("services/tarnwick.db");
        try
        {
            process.Has<TalkSettings>(out var talk);
            var content = new ApiContent();
            // Every phone's first request asks for its size.
            Task.Run(() => content.Bundle).Detach("Bundle");
            var backend = new Services.Api.Backend(
                database, content, static () => Clock.Date.ToUniversalTime() + tehranOffset, send)
            {
                Talk = talk, HostKey = hostKey, OwnDevice = process.The<Preferences>().Get(Device.IdKey),
                MatchFolders =
                [
                    .. new[] { MasterWorkerVoicePlayerManager.BASE_SAVE_DIRECTION, ErrorLogger.Folder, "Log/Session" }
                        .Select(process.The<DataFolder>().PathOf),
                ],
                Gateway = ServicesProgram.Setting("TARNWICK_GATEWAY") is { Length: > 0 } gateway
                    ? new(gateway, ServicesProgram.Setting("TARNWICK_MERCHANT")) : null,
                Google = ServicesProgram.Setting("TARNWICK_GOOGLE").Split(' ') is [var page, var tokens, var id, var secret, var home]
                    ? new(page, tokens, id, secret, home)
                    : null,
            };
            process.Use<IAccounts>(backend);
            OpenLines(process, backend);
            WebApi.Serve(socket, backend, (request, error) => process.Post(_ =>
            {
                process.The<Complaints>().Write(LogKind.Error, $"Request {request}", error);
            }, null)).Detach("Web API");
            process.Log.Info("Web API", $"{socket.LocalEndPoint}");
        }
        catch (Exception e)
        {
            // Phones that are already connected must not wait for ever.
            socket.Dispose();
            // Without accounts, the load balancer would let everybody in.
            process.Quit(code: 1);
            // The advice about the accounts is only for errors of the database: a mistake in the content must not lead a host to move them away.
            Console.Error.WriteLine(e.GetBaseException() is DllNotFoundException ? "The database library can't be loaded. On Linux it needs glibc 2.34 or newer."
                : e is not (DbException or IOException or UnauthorizedAccessException) ? $"The web API can't start: {e.Message}" : $"""
                The accounts can't be opened: {e.Message}
                They are in {database}. If the disk is full, make room. If the file is damaged, replace the folder by your copy, or move it away to begin anew.
                """);
            throw;
        }
    });
}
