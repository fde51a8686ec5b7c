namespace Tarnwick.Framework;

/// <summary>Reports what players do to whoever counts it. Nothing waits for that, and nothing fails by it.</summary>
public static class EventTracerExtensions
{
    public static void AddEvent(string eventName, IReadOnlyDictionary<string, object>? custom = null)
    {
        Report().Detach(nameof(EventTracerExtensions));

        async Task Report()
        {
            try { await MasterJobManager.DoJob(new MasterJobAddEventTracer(eventName, custom)); }
            catch { /* Not worth a word to anybody. */ }
        }
    }

    /// <summary>With one thing that is told about it.</summary>
    public static void AddEvent(string eventName, string key, object value) => AddEvent(eventName, new Dictionary<string, object> { [key] = value });
}

public readonly record struct MasterJobAddEventTracer(string EventName, IReadOnlyDictionary<string, object>? Custom) : IMasterJobArgs;
