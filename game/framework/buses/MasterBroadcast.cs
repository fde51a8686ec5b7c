namespace Tarnwick.Framework;

/// <summary>An event on the bus.</summary>
public interface IMasterWorkerArgs;

/// <summary>An event that nobody needs to hear.</summary>
public interface IOptionalEvent : IMasterWorkerArgs;

/// <summary>Sends events to all listeners in this process, one after another. Each listener is awaited.</summary>
public static class MasterBroadcast
{
    /// <summary>Log tag for events without a listener. Each is logged once.</summary>
    public const string Unheard = "Unheard Event";

    static Listeners All => GameProcess.Current.The<Listeners>();

    public static void SubscripBroadcast<T>(IOwner owner, Func<T, Task> callback) where T : IMasterWorkerArgs =>
        All.Add(typeof(T), new(owner, callback));

    public static void SubscripBroadcast<T>(IOwner owner, Action<T> callback) where T : IMasterWorkerArgs =>
        SubscripBroadcast<T>(owner, args =>
        {
            callback(args);
            return Task.CompletedTask;
        });

    /// <summary>Awaits every listener for the event's declared type. If one fails, that is logged and the next is called.</summary>
    public static async Task Broadcast<T>(T args) where T : IMasterWorkerArgs
    {
        foreach (var listener in All.Of(typeof(T)))
            if (!listener.Owner.IsDestroyed)
                try { await ((Func<T, Task>)listener.Callback)(args); }
                catch (Exception e) { GameProcess.Current.Log.Error($"{listener.Owner} on {typeof(T).Name}", e); }
    }

    internal static bool IsHeard(Type type) => Array.Exists(All.Of(type), static listener => !listener.Owner.IsDestroyed);

    internal static void NoteUnheard(Type type)
    {
        if (!type.IsAssignableTo(typeof(IOptionalEvent)) && All.Unheard.Add(type)) GameProcess.Current.Log.Info(Unheard, type.Name);
    }

    /// <summary>Removes only this owner's listeners.</summary>
    public static void RemoveListeners(IOwner owner) => All.Remove(listener => listener.Owner == owner);

    /// <summary>Removes all listeners, or only those that end with their scene.</summary>
    public static void Clear(bool hard) => All.Remove(listener => hard || !Owners.IsKept(listener.Owner));

    sealed record Listener(IOwner Owner, Delegate Callback);

    /// <summary>Lists are replaced, never changed, so that a running broadcast isn't affected.</summary>
    sealed class Listeners
    {
        readonly Dictionary<Type, Listener[]> byEvent = [];

        public HashSet<Type> Unheard { get; } = [];

        public Listener[] Of(Type type) => byEvent.GetValueOrDefault(type, []);

        public void Add(Type type, Listener listener) =>
            byEvent[type] = [.. Of(type).Where(static known => !known.Owner.IsDestroyed), listener];

        public void Remove(Func<Listener, bool> which)
        {
            foreach (var (type, listeners) in byEvent.ToArray()) byEvent[type] = [.. listeners.Where(known => !which(known))];
        }
    }
}

/// <summary>An event of one worker. The scene binds its listeners, which are called at once, in the order of binding.</summary>
public sealed class MasterWorkerEvent<T> : Signal<T> where T : IMasterWorkerArgs
{
    /// <summary>Announces it to everybody without waiting. Can be bound to another signal.</summary>
    public void Announce(T args) => RaiseAndBroadcast(args).Detach(typeof(T).Name);

    /// <summary>Calls the scene's listeners first, then broadcasts.</summary>
    public async Task RaiseAndBroadcast(T args)
    {
        if (IsBound || !MasterBroadcast.IsHeard(typeof(T))) Raise(args);
        await MasterBroadcast.Broadcast(args);
    }

    public override void Raise(T value)
    {
        if (!IsBound) MasterBroadcast.NoteUnheard(typeof(T));
        base.Raise(value);
    }

    /// <summary>A listener's error is only logged, because a failing hud must not stop the match.</summary>
    protected override void Tell(Action<T> listener, T value)
    {
        try { listener(value); }
        catch (Exception e) { GameProcess.Current.Log.Error($"{listener.Target} on {typeof(T).Name}", e); }
    }
}
