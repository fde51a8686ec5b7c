namespace Tarnwick.Framework;

/// <summary>
/// The blackboard: data that one scene leaves for later ones in the same process. A new scene's instance takes over the previous one's values.
/// </summary>
public sealed class PublicData : Component
{
    public CustomDynamicDataHandler dataHandler { get; init; } = new();

    public static PublicData Instance => GameProcess.Current.The<Current>().Data
        ?? throw new InvalidOperationException("No scene of this process has created a PublicData yet.");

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
