using System.Text;

namespace Tarnwick.Framework;

/// <summary>Brings what players do to the service that counts it. Without an address for it nothing is sent.</summary>
public sealed class AnalyticsClient
{
    /// <summary>Time that an ending program waits for events on their way.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    readonly Lazy<HttpClient> http = new(static () => new() { Timeout = TimeSpan.FromSeconds(10) });
    readonly HashSet<Task> underway = [];

    public void ReportEvent(string name, IReadOnlyDictionary<string, object>? data)
    {
        var process = GameProcess.Current;
        if (!process.Has<DataBaseUrls>(out var urls) || urls.AnalyticsUrl.Length == 0) return;
        Post().Detach(name);

        async Task Post()
        {
            var told = VellSimpleJson.SerializeObject(new { name, at = process.Date, version = process.The<Device>().AppVersion, data });
            using var body = new StringContent(told, Encoding.UTF8, "application/json");
            var sent = http.Value.PostAsync(urls.AnalyticsUrl, body);
            underway.Add(sent);
            try { (await process.Outside(() => sent)).Dispose(); }
            catch (Exception e) when (e is HttpRequestException or OperationCanceledException) { /* Nobody misses one event. */ }
            finally { underway.Remove(sent); }
        }
    }

    /// <summary>The program ends, and nothing after it.</summary>
    public void Finish()
    {
#pragma warning disable VSTHRD002 // No frame comes any more, and what is on its way needs none.
        Task.WhenAny(Task.WhenAll(underway)).Wait(patience);
#pragma warning restore VSTHRD002
    }
}
