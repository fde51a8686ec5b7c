namespace Tarnwick.Framework;

/// <summary>Counts something that the player did.</summary>
/// <param name="Custom">Texts, numbers, booleans, or maps of these; never what proves or betrays who somebody is.</param>
public readonly record struct MasterJobAddEventTracer(string EventName, IReadOnlyDictionary<string, object>? Custom) : IMasterJobArgs;

public static class EventTracerExtensions
{
    /// <summary>Never waits and never fails: nothing that a player does may hang on its being counted.</summary>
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
