using System.Net;
using System.Net.Sockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tarnwick.Services.Api;

/// <summary>Brings requests from the web to the backend, and its answers back.</summary>
public static class WebApi
{
    const string Root = "/api/";
    const int LargestRequest = 1 << 20;

    /// <summary>Serves until stopped, beginning with connections that were already waiting.</summary>
    /// <param name="socket">Must already listen.</param>
    /// <param name="complain">Called on any thread with the request that failed, and the error.</param>
    public static async Task Serve(Socket socket, Backend backend, Action<string, Exception> complain, CancellationToken stop = default)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().UseSockets(options => options.CreateBoundListenSocket = _ => socket).ConfigureKestrel(options =>
        {
            options.AddServerHeader = false;
            options.Limits.MaxRequestBodySize = LargestRequest;
            options.Listen((IPEndPoint)socket.LocalEndPoint!);
        });
        builder.Services.AddSingleton<IHostLifetime, Guest>();
        await using var app = builder.Build();
        app.Run(async context =>
        {
            var reply = context.Request.Path.Value is { } path && path.StartsWith(Root, StringComparison.Ordinal)
                ? await Answer(context, path[Root.Length..], backend, complain)
                : Reply.Missing;
            context.Response.StatusCode = reply.Status;
            context.Response.ContentType = reply.Type;
            context.Response.ContentLength = reply.Body.Length;
            if (reply.Location is not null) context.Response.Headers.Location = reply.Location;
            foreach (var (name, value) in reply.Headers) context.Response.Headers.Append(name, value);
            await context.Response.Body.WriteAsync(reply.Body);
        });
        await app.RunAsync(stop);
    }

    /// <summary>Keeps the web server from handling the program's end itself.</summary>
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }

    static async Task<Reply> Answer(HttpContext context, string path, Backend backend, Action<string, Exception> complain)
    {
        try { return await backend.AnswerInTime(await Read(context, path)); }
        catch (Exception e) when (!context.RequestAborted.IsCancellationRequested)
        {
            complain(Backend.NameOf(path), e);
            return Backend.Problem;
        }
    }

    /// <summary>Caused by the sender, so a stack trace in the log would help nobody.</summary>
    sealed class UnreadableRequest(string why) : Exception(why)
    {
        public override string ToString() => Message;
    }

    static async Task<Request> Read(HttpContext context, string path)
    {
        try { return await ReadFields(context, path); }
        catch (Exception e) when (e is IOException or InvalidDataException) { throw new UnreadableRequest(e.Message); }
    }

    /// <summary>Some pages carry their fields in the address, and payment gateways use JSON.</summary>
    static async Task<Request> ReadFields(HttpContext context, string path)
    {
        var from = context.Request;
        var form = from.Query.ToDictionary(static field => field.Key, static field => field.Value.ToString());
        (string, byte[])? file = null;
        if (from.HasFormContentType)
        {
            var sent = await from.ReadFormAsync(context.RequestAborted);
            foreach (var (name, value) in sent) form[name] = value.ToString();
            if (sent.Files is [var first, ..]) file = (first.FileName, await Bytes(first));
        }
        else if (from.ContentLength > 0)
            form["body"] = await new StreamReader(from.Body, Encoding.UTF8).ReadToEndAsync(context.RequestAborted);
        var sender = context.Connection.RemoteIpAddress;
        return new(path, form, from.Host.Value ?? "", $"{(sender is { IsIPv4MappedToIPv6: true } ? sender.MapToIPv4() : sender)}")
        {
            IsFromHere = sender is not null && IPAddress.IsLoopback(sender),
            File = file, Pass = from.Cookies[HostPages.Pass] ?? "", IsPost = HttpMethods.IsPost(from.Method),
        };
    }

    static async Task<byte[]> Bytes(IFormFile file)
    {
        using var bytes = new MemoryStream();
        await file.CopyToAsync(bytes);
        return bytes.ToArray();
    }
}
