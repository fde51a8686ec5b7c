namespace Tarnwick.Match.Client;

/// <summary>Shows the player's character as it is stored now at this place, in place of the one that came last.</summary>
public readonly record struct MasterJobReVisualize(SceneObject Parent) : IMasterJobArgs;

/// <summary>Dresses a seated player as his own data say.</summary>
public readonly record struct MasterJobGoLightPlayer(Player Player) : IMasterJobArgs;

public sealed record VisualizeCharacterEvent(string CustomJson) : IMasterWorkerArgs;

/// <summary>Puts a dressed character wherever a player is to be seen. A match server shows nobody.</summary>
public sealed class MasterWorkerPlayerVisualizer : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker, IMasterWorkerOwnerId
{
    readonly Dictionary<int, int> playerToCustomIdMapping = [];
    readonly Dictionary<int, string> dressing = [];

    /// <summary>Who has no character of his own and is one of the ready-made people, sought from this one on.</summary>
    readonly Dictionary<WorkerCustomization, ulong> extras = [];
    int entityId = -1;

    /// <summary>What every character is copied from.</summary>
    public required Template entityPlayerVisualizer { get; init; }

    /// <summary>Where the player's own character is shown, if anywhere.</summary>
    public SceneObject? localSpawnPoint { get; init; }

    /// <summary>Shows the player's own character from the beginning.</summary>
    public bool spawnLocal { get; init; }

    /// <summary>Whether the player's own character is shown at its place at all.</summary>
    public bool updatePublicData { get; init; }

    /// <summary>Under which his look is kept for <see cref="SetCustomJson"/>.</summary>
    public string saveKey { get; init; } = "CustomData";
    public string OwnerId { get; set; } = "";

    static IReadOnlyList<OutfitCustom> People => MasterWorkerAssetBundle.GetAssetBundle()?.People ?? [];

    public override Task ActiveMasterWorker()
    {
        if (IsServer) return Task.CompletedTask;
        GlobalLogger.developer = Developer.Vemb;
        MasterJobManager.SubscriptJob(this, async (MasterJobVisualize job) =>
        {
            if (localSpawnPoint is not null) await VisualizeWithBasicDatas(localSpawnPoint, job.Data);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobReVisualize job) => ShowStored(job.Parent, instead: true));
        MasterJobManager.SubscriptJob(this, (MasterJobGoLightPlayer job) =>
        {
            PlayerChangedEventEquip(job.Player.EntityId, job.Player.CustomData.Text("Custom"));
        });
        ModulesHandler = new(new LoadCustomModule());
        if (spawnLocal) SpawnLocal().Detach(this);
        return Task.CompletedTask;
    }

    public override Task InactiveMasterWorker()
    {
        MasterJobManager.RemoveSubscriptJobs(this);
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerCustomization>(entity, out var worker)) return;
        AddToWorkers(worker, entity.EntityId);
        entityId = entity.EntityId;
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerCustomization>(entity, out var worker)) return;
        RemoveToWorkers(entity.EntityId);
        dressing.Remove(entity.EntityId);
        extras.Remove(worker);
    }

    // Who is seen.

    async Task SpawnLocal() => await LocalSpawnPointVisualizing(await VellApi.GetCustomData("CharacterCustomJson") ?? "");

    public Task LocalSpawnPointVisualizing(string customJson) =>
        updatePublicData && localSpawnPoint is not null ? VisualizeWithBasicDatas(localSpawnPoint, customJson) : Task.CompletedTask;

    public async Task ShowStored(SceneObject parent, bool instead)
    {
        if (await VellApi.GetCustomData("CharacterCustomJson") is not { } outfit) return;
        if (instead) await DeSpawnLast();
        await VisualizeWithBasicDatas(parent, outfit);
    }

    /// <summary>Lets the rest of the program know how the player looks; answers the empty text when nothing is kept.</summary>
    public async Task<string> SetCustomJson()
    {
        var (success, data) = await ModulesHandler!.ModuleRequest(new LoadCustomModuleArgs(saveKey));
        if (!success || data.Length == 0) return "";
        PublicData.Instance.dataHandler.Add("Custom", data);
        return data;
    }

    /// <summary>Shows a character that belongs to whoever plays on this phone.</summary>
    public Task VisualizeWithBasicDatas(SceneObject spawnPoint, string customJson)
    {
        var id = PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId);
        return Visualize(spawnPoint, customJson, id, MessageManager.WireId(id));
    }

    /// <summary>Shows a seated player, and how the others will remember him.</summary>
    public async Task VisualizeWithPlayer(Player player)
    {
        var seat = player.Entity.TargetObject;
        // At the next table the same seat is another's.
        var first = MessageManager.WireId(PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)) + (ulong)player.Entity.PlayerNumber();
        var character = await Visualize(
            seat.Child("Model/Character")!, player.CustomData.Text("Custom"), player.ConnectionId, first, player.EntityId);
        if (seat.Child("Dead") is not { } dead) return;
        dead.DestroyChildren();
        dead.Add(CharacterTemplates.Memorial(character));
    }

    async Task<EntityLobbyCharacter> Visualize(
        SceneObject spawnPoint, string customJson, string controllerId, ulong firstPerson, int playerEntityId = -1)
    {
        foreach (var before in spawnPoint.Children.ToArray())
            await MasterJobManager.DoJob(new MasterJobDeSpawn(before, before.Get<IEntity>()));
        var spawned = await MasterJobManager.DoJob(new MasterJobSpawn(new()
        {
            SceneObject = entityPlayerVisualizer, Parent = spawnPoint, IsEntity = true, ControllerId = controllerId, Team = "custom",
        }));
        var character = (EntityLobbyCharacter)spawned.Entity!;
        if (playerEntityId != -1) playerToCustomIdMapping[playerEntityId] = character.EntityId;
        character.TargetObject.Position = default;
        var customization = character.FindWorker<WorkerCustomization>()!;
        extras[customization] = firstPerson;
        PlayExtra(customization);
        await Equip(character.EntityId, customJson);
        return character;
    }

    /// <summary>Makes it one of the ready-made people whom nobody else at the table is.</summary>
    void PlayExtra(WorkerCustomization extra)
    {
        if (People is not { Count: > 0 } people) return;
        var first = (int)(extras[extra] % (ulong)people.Count);
        extra.Become(people.Skip(first).Concat(people.Take(first)).FirstOrDefault(person => !HasFaceOf(person.id)) ?? people[first]);
    }

    bool HasFaceOf(string outfitId) => GetAllWorkers<WorkerCustomization>().Any(worker => worker.HaveItemEquip(OutfitSlotType.Head, outfitId));

    public async Task UnVisualize(int id = -1)
    {
        if (FindWorkerWithId<WorkerCustomization>(id == -1 ? entityId : id) is { Entity: var character })
            await MasterJobManager.DoJob(new MasterJobDeSpawn(character.TargetObject, character));
    }

    /// <summary>Takes the character away that came last.</summary>
    public Task DeSpawnLast() => UnVisualize();

    // What they wear.

    public bool Wears(int playerEntityId, string customJson) =>
        playerToCustomIdMapping.TryGetValue(playerEntityId, out var character) && dressing.GetValueOrDefault(character, "") == customJson;

    /// <summary>Dresses a seated player anew, if he is to be seen.</summary>
    public void PlayerChangedEventEquip(int playerEntityId, string customJson)
    {
        if (playerToCustomIdMapping.TryGetValue(playerEntityId, out var character)) Equip(character, customJson).Detach(this);
    }

    /// <summary>
    /// Dresses a character as a stored outfit says. One that can't be read changes nothing, and of several at once the last one counts.
    /// </summary>
    public async Task Equip(int id, string customJson)
    {
        if (customJson.Length == 0 || FindWorkerWithId<WorkerCustomization>(id) is not { } character) return;
        dressing[id] = customJson;
        var pieces = await StoredOutfit.Read(customJson);
        if (pieces is null || !ReferenceEquals(dressing.GetValueOrDefault(id), customJson)) return;
        character.Wear(pieces);
        extras.Remove(character);
        // An extra gives way to the player who chose to be the same person.
        var face = character.FindByKey(OutfitSlotType.Head)!.outfitId;
        foreach (var extra in extras.Keys.Where(extra => extra.HaveItemEquip(OutfitSlotType.Head, face)).ToArray()) PlayExtra(extra);
    }
}
