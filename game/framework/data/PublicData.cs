namespace Tarnwick.Framework;

/// <summary>The process-wide blackboard: what one scene learns and a later one needs. A new scene's own takes over the values of the one before it.</summary>
public sealed class PublicData : Component
{
    public CustomDynamicDataHandler dataHandler { get; init; } = new();

    public static PublicData Instance => GameProcess.Current.The<Current>().Data
        ?? throw new InvalidOperationException("No scene of this process has brought a blackboard yet.");

    protected override void OnCreated()
    {
        var current = GameProcess.Current.The<Current>();
        if (current.Data is { IsDestroyed: false } before)
        {
            foreach (var entry in before.dataHandler.data.ToArray()) dataHandler.Add(entry.key, entry.value);
            before.Object.Destroy();
        }
        current.Data = this;
        GameProcess.Current.Scenes.Keep(Object);
    }

    sealed class Current
    {
        public PublicData? Data
        {
            get => field is { IsDestroyed: false } ? field : null;
            set;
        }
    }
}
