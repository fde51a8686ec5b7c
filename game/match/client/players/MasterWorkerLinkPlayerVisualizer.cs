namespace Tarnwick.Match.Client;

/// <summary>Shows the match's players when they join. Its methods can be bound to scenes' buttons and events.</summary>
public sealed class MasterWorkerLinkPlayerVisualizer : MasterWorkerLink<MasterWorkerPlayerVisualizer>
{
    /// <summary>Outfits that players put on by night, by entity. Shown later, because they would give away who is awake.</summary>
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
        var outfit = player.CustomData.Text(PublicDataKeys.Custom);
        // Every change to the seats carries all players. Only a real change of clothes is kept for the morning.
        if (Worker.Wears(player.EntityId, outfit)) return;
        if ((await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight) queue.TryAdd(player.EntityId, outfit);
        else if (changed.PlayerType != PlayerTypeEnum.WatchMan) Worker.PlayerChangedEventEquip(player.EntityId, outfit);
    }

    /// <summary>Replaces the player's character with the one that is stored now.</summary>
    public void ReSpawn(SceneObject parent) => Worker.ShowStored(parent, instead: true).Detach(this);

    public void SpawnBasics(SceneObject parent) => Worker.ShowStored(parent, instead: false).Detach(this);

    public void LocalSpawnPointVisualizing(VisualizeCharacterEvent told) => Worker.LocalSpawnPointVisualizing(told.CustomJson).Detach(this);

    public void DeSpawnLast() => Worker.DeSpawnLast().Detach(this);

    public void UnVisualize(int entityId) => Worker.UnVisualize(entityId).Detach(this);

    /// <summary>In the wardrobe, the player's character is shown only there.</summary>
    public void OnSceneLoad(string sceneName)
    {
        if (sceneName == "Custom") DeSpawnLast();
    }
}
