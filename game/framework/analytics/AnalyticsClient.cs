using System.Text;

namespace Tarnwick.Framework;

/// <summary>Sends events about the player's actions to an analytics service. Without an address nothing is sent.</summary>
public sealed class AnalyticsClient
{
    /// <summary>Time for which the ending program waits for unsent events.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(1);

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

    /// <summary>Sends what is left at the end of the program.</summary>
    public void Finish()
    {
#pragma warning disable VSTHRD002 // There are no more frames, and sending needs none.
        Task.WhenAny(Task.WhenAll(underway)).Wait(timeout);
#pragma warning restore VSTHRD002
    }
}
