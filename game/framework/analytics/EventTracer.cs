namespace Tarnwick.Framework;

/// <summary>Records an action of the player.</summary>
/// <param name="Custom">Texts, numbers, booleans, or maps of these; never anything that identifies the player.</param>
public readonly record struct MasterJobAddEventTracer(string EventName, IReadOnlyDictionary<string, object>? Custom) : IMasterJobArgs;

public static class EventTracerExtensions
{
    /// <summary>Never waits and never fails, because the game must not depend on it.</summary>
    public static void AddEvent(string eventName, IReadOnlyDictionary<string, object>? custom = null)
    {
        Send().Detach(eventName);

        async Task Send()
        {
            try { await MasterJobManager.DoJob(new MasterJobAddEventTracer(eventName, custom)); }
            catch { /* Lost. */ }
        }
    }

    /// <summary>Records an event with one value.</summary>
    public static void AddEvent(string eventName, string key, object value) => AddEvent(eventName, new Dictionary<string, object> { [key] = value });
}
