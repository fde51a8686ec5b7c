namespace Tarnwick.Framework;

/// <summary>What a system tells everybody.</summary>
public interface IMasterWorkerArgs;

/// <summary>Tells events to everyone who listens in this process, one after the other; each listener is awaited.</summary>
public static class MasterBroadcast
{
    static Listeners All => GameProcess.Current.The<Listeners>();

    /// <summary>Adds a listener; a hard link survives the soft clear.</summary>
    public static void SubscripBroadcast<T>(object owner, Func<T, Task> callback, bool hardLink = false) where T : IMasterWorkerArgs =>
        All.Add(typeof(T), new(owner, callback, hardLink));

    public static void SubscripBroadcast<T>(object owner, Action<T> callback, bool hardLink = false) where T : IMasterWorkerArgs =>
        SubscripBroadcast<T>(owner, args =>
        {
            callback(args);
            return Task.CompletedTask;
        }, hardLink);

    /// <summary>Awaits every listener of the event type as written by the caller. A failing listener ends the round.</summary>
    public static async Task Broadcast<T>(T args) where T : IMasterWorkerArgs
    {
        foreach (var listener in All.Of(typeof(T)))
            if (!listener.IsAbandoned) await ((Func<T, Task>)listener.Callback)(args);
    }

    /// <summary>Removes what this owner listens to and nothing else.</summary>
    public static void RemoveListeners(object owner) => All.Remove(listener => listener.Owner == owner);

    public static void Clear(bool hard) => All.Remove(listener => hard || !listener.HardList);

    sealed record CallbackInfo(object Owner, Delegate Callback, bool HardList)
    {
        public bool IsAbandoned => !HardList && Owner is Component { IsDestroyed: true };
    }

    /// <summary>Lists are replaced, never changed, so that a running round is not disturbed.</summary>
    sealed class Listeners
    {
        readonly Dictionary<Type, CallbackInfo[]> byEvent = [];

        public CallbackInfo[] Of(Type type) => byEvent.GetValueOrDefault(type, []);

        public void Add(Type type, CallbackInfo listener) =>
            byEvent[type] = [.. Of(type).Where(static known => !known.IsAbandoned), listener];

        public void Remove(Func<CallbackInfo, bool> which)
        {
            foreach (var (type, listeners) in byEvent.ToArray()) byEvent[type] = [.. listeners.Where(known => !which(known))];
        }
    }
}

/// <summary>An event of one worker, bound by the scene: its listeners are called at once, in the order of binding.</summary>
public sealed class MasterWorkerEvent<T> : Signal<T> where T : IMasterWorkerArgs
{
    /// <summary>Tells everybody and waits for nobody; made to be bound to another signal.</summary>
    public void Announce(T args) => RaiseAndBroadcast(args).Detach(typeof(T).Name);

    /// <summary>Tells the scene's listeners first, then everybody. A failing listener fails the task, not the call.</summary>
    public async Task RaiseAndBroadcast(T args)
    {
        Raise(args);
        await MasterBroadcast.Broadcast(args);
    }
}
