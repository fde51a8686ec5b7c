using System.Net;

namespace Tarnwick.Tests.Services;

/// <summary>A proxy to the web API that loses some answers, after the requests were carried out.</summary>
sealed class LossyLine : IDisposable
{
    readonly HttpListener listener = new();
    readonly HttpClient http = new();

    /// <param name="to">Address of the web API.</param>
    public LossyLine(string to)
    {
        Address = $"http://127.0.0.1:{Ports.Take()}/";
        listener.Prefixes.Add(Address);
        listener.Start();
        new Thread(() => Carry(to)) { IsBackground = true }.Start();
    }

    public string Address { get; }

    /// <summary>Part of the path of requests whose answers are lost.</summary>
    public string Loses { get; set; } = "";

    public int Lost { get; private set; }

    void Carry(string to)
    {
        while (true)
        {
            HttpListenerContext asked;
            try { asked = listener.GetContext(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException) { return; }
            using var form = new StreamContent(asked.Request.InputStream);
            form.Headers.TryAddWithoutValidation("Content-Type", asked.Request.ContentType);
            using var request = new HttpRequestMessage(HttpMethod.Post, to.TrimEnd('/') + asked.Request.RawUrl) { Content = form };
            HttpResponseMessage answer;
            try { answer = http.Send(request); }
            // The test is over, or the client has gone.
            catch (Exception e) when (e is HttpRequestException or OperationCanceledException or IOException or ObjectDisposedException)
            {
                asked.Response.Abort();
                continue;
            }
            using var reply = answer;
            if (Loses.Length > 0 && asked.Request.RawUrl!.Contains(Loses))
            {
                Lost++;
                // The phone still gets an empty answer. Without this it might send its next request on the connection while that is being closed.
                asked.Response.KeepAlive = false;
                asked.Response.Abort();
                continue;
            }
            asked.Response.StatusCode = (int)reply.StatusCode;
            reply.Content.CopyTo(asked.Response.OutputStream, null, default);
            asked.Response.Close();
        }
    }

    public void Dispose()
    {
        listener.Close();
        http.Dispose();
    }
}
