namespace Tarnwick.Match.Client;

/// <summary>Shows the player's stored character at this place, in place of the last one shown.</summary>
public readonly record struct MasterJobReVisualize(SceneObject Parent) : IMasterJobArgs;

/// <summary>Dresses a seated player as his own data say.</summary>
public readonly record struct MasterJobGoLightPlayer(Player Player) : IMasterJobArgs;

public sealed record VisualizeCharacterEvent(string CustomJson) : IMasterWorkerArgs;

/// <summary>Shows the players' characters. A match server shows none.</summary>
public sealed class MasterWorkerPlayerVisualizer : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker, IMasterWorkerOwnerId
{
    readonly Dictionary<int, int> playerToCustomIdMapping = [];
    readonly Dictionary<int, string> newestOutfits = [];

    /// <summary>Players without a character of their own. Each plays one of the ready-made people, searched from this index on.</summary>
    readonly Dictionary<WorkerCustomization, ulong> withoutOwnLook = [];
    int entityId = -1;

    /// <summary>The template for every character.</summary>
    public required Template entityPlayerVisualizer { get; init; }

    /// <summary>Place of the player's own character; null if it isn't shown.</summary>
    public SceneObject? localSpawnPoint { get; init; }

    /// <summary>Whether the player's own character is shown from the beginning.</summary>
    public bool spawnLocal { get; init; }

    /// <summary>Whether the player's own character is shown at all.</summary>
    public bool updatePublicData { get; init; }

    /// <summary>Key under which his looks are stored for <see cref="SetCustomJson"/>.</summary>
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
            PlayerChangedEventEquip(job.Player.EntityId, job.Player.CustomData.Text(PublicDataKeys.Custom));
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
        newestOutfits.Remove(entity.EntityId);
        withoutOwnLook.Remove(worker);
    }

    // Showing figures.

    async Task SpawnLocal() => await LocalSpawnPointVisualizing(await VellApi.GetCustomData("CharacterCustomJson") ?? "");

    public Task LocalSpawnPointVisualizing(string customJson) =>
        updatePublicData && localSpawnPoint is not null ? VisualizeWithBasicDatas(localSpawnPoint, customJson) : Task.CompletedTask;

    public async Task ShowStored(SceneObject parent, bool instead)
    {
        if (await VellApi.GetCustomData("CharacterCustomJson") is not { } outfit) return;
        if (instead) await DeSpawnLast();
        await VisualizeWithBasicDatas(parent, outfit);
    }

    /// <summary>Puts the player's stored looks on the blackboard; an empty text without any.</summary>
    public async Task<string> SetCustomJson()
    {
        var (success, data) = await ModulesHandler!.ModuleRequest(new LoadCustomModuleArgs(saveKey));
        if (!success || data.Length == 0) return "";
        PublicData.Instance.dataHandler.Add(PublicDataKeys.Custom, data);
        return data;
    }

    /// <summary>Shows a character for the player of this phone.</summary>
    public Task VisualizeWithBasicDatas(SceneObject spawnPoint, string customJson)
    {
        var id = PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId);
        return Visualize(spawnPoint, customJson, id, MessageManager.WireId(id));
    }

    /// <summary>Shows a seated player, and prepares the picture for his death.</summary>
    public async Task VisualizeWithPlayer(Player player)
    {
        var seat = player.Entity.TargetObject;
        // Depends on the match, so that the same seat looks different in the next one.
        var first = MessageManager.WireId(PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)) + (ulong)player.Entity.PlayerNumber();
        var character = await Visualize(
            seat.Child("Model/Character")!, player.CustomData.Text(PublicDataKeys.Custom), player.ConnectionId, first, player.EntityId);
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
        withoutOwnLook[customization] = firstPerson;
        UseReadyMadeLook(customization);
        await Equip(character.EntityId, customJson);
        return character;
    }

    /// <summary>Gives the character the looks of a ready-made person who isn't at the table yet.</summary>
    void UseReadyMadeLook(WorkerCustomization extra)
    {
        if (People is not { Count: > 0 } people) return;
        var first = (int)(withoutOwnLook[extra] % (ulong)people.Count);
        extra.Become(people.Skip(first).Concat(people.Take(first)).FirstOrDefault(person => !HasFaceOf(person.id)) ?? people[first]);
    }

    bool HasFaceOf(string outfitId) => GetAllWorkers<WorkerCustomization>().Any(worker => worker.HaveItemEquip(OutfitSlotType.Head, outfitId));

    public async Task UnVisualize(int id = -1)
    {
        if (FindWorkerWithId<WorkerCustomization>(id == -1 ? entityId : id) is { Entity: var character })
            await MasterJobManager.DoJob(new MasterJobDeSpawn(character.TargetObject, character));
    }

    /// <summary>Removes the last character shown.</summary>
    public Task DeSpawnLast() => UnVisualize();

    // Clothes.

    public bool Wears(int playerEntityId, string customJson) =>
        playerToCustomIdMapping.TryGetValue(playerEntityId, out var character) && newestOutfits.GetValueOrDefault(character, "") == customJson;

    /// <summary>Dresses a seated player again, if he is shown.</summary>
    public void PlayerChangedEventEquip(int playerEntityId, string customJson)
    {
        if (playerToCustomIdMapping.TryGetValue(playerEntityId, out var character)) Equip(character, customJson).Detach(this);
    }

    /// <summary>Dresses a character in a stored outfit. An unreadable one changes nothing; of several at the same time the last one counts.</summary>
    public async Task Equip(int id, string customJson)
    {
        if (customJson.Length == 0 || FindWorkerWithId<WorkerCustomization>(id) is not { } character) return;
        newestOutfits[id] = customJson;
        var pieces = await StoredOutfit.Read(customJson);
        if (pieces is null || !ReferenceEquals(newestOutfits.GetValueOrDefault(id), customJson)) return;
        character.Wear(pieces);
        withoutOwnLook.Remove(character);
        // A player without a character of his own has to change if somebody has chosen the same person.
        var face = character.FindByKey(OutfitSlotType.Head)!.outfitId;
        foreach (var extra in withoutOwnLook.Keys.Where(extra => extra.HaveItemEquip(OutfitSlotType.Head, face)).ToArray()) UseReadyMadeLook(extra);
    }
}
