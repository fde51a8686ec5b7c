namespace Tarnwick.Match.Client;

/// <summary>Shows the players of a match as they come, and offers scenes what their buttons and events need.</summary>
public sealed class MasterWorkerLinkPlayerVisualizer : MasterWorkerLink<MasterWorkerPlayerVisualizer>
{
    /// <summary>What players put on by night, by their entities: nobody is to see who is awake.</summary>
    readonly Dictionary<int, string> queue = [];

    protected override void OnSetup()
    {
        if (Worker.IsServer) return;
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent added) =>
            added.PlayerType == PlayerTypeEnum.InGame ? Worker.VisualizeWithPlayer(added.Player) : Task.CompletedTask);
        MasterBroadcast.SubscripBroadcast<PlayersChangedEvent>(this, PlayersChanged);
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) =>
        {
            foreach (var (player, outfit) in queue) Worker.PlayerChangedEventEquip(player, outfit);
            queue.Clear();
        });
    }

    async Task PlayersChanged(PlayersChangedEvent changed)
    {
        if (changed.TargetPlayer is not { } player) return;
        var outfit = player.CustomData.Text("Custom");
        // Every change of the roster tells of everybody; only the first real change of a night is to be kept.
        if (Worker.Wears(player.EntityId, outfit)) return;
        if ((await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight) queue.TryAdd(player.EntityId, outfit);
        else if (changed.PlayerType != PlayerTypeEnum.WatchMan) Worker.PlayerChangedEventEquip(player.EntityId, outfit);
    }

    /// <summary>Shows the player's character as it is stored now, in place of the one before.</summary>
    public void ReSpawn(SceneObject parent) => Worker.ShowStored(parent, instead: true).Detach(this);

    public void SpawnBasics(SceneObject parent) => Worker.ShowStored(parent, instead: false).Detach(this);

    public void LocalSpawnPointVisualizing(VisualizeCharacterEvent told) => Worker.LocalSpawnPointVisualizing(told.CustomJson).Detach(this);

    public void DeSpawnLast() => Worker.DeSpawnLast().Detach(this);

    public void UnVisualize(int entityId) => Worker.UnVisualize(entityId).Detach(this);

    /// <summary>In the wardrobe he stands before the mirror, and nowhere else.</summary>
    public void OnSceneLoad(string sceneName)
    {
        if (sceneName == "Custom") DeSpawnLast();
    }
}
