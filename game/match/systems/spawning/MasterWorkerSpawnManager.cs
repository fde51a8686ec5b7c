/*
 * Creates scene objects from templates or the pool, registers those that are entities under a
 * unique id, and removes them again. Spawn and DeSpawn do the work for the jobs, and DeSpawnEntity
 * finds an entity by its id first. Both broadcast an entity's event and wait for that before they
 * raise the local event; plain objects get only the local one.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Creates and removes all objects and entities of a match scene.</summary>
public sealed class MasterWorkerSpawnManager : MasterWorkerNetworkAsync
{
    /// <summary>
    /// Upper bound of the random ids, itself excluded. They start at 0 and so never equal -1, which
    /// asks for a new id.
    /// </summary>
    const int EntityIds = 99_999_999;

    public readonly MasterWorkerEvent<SpawnObjectEvent> spawnObjectEvent = new();
    public readonly MasterWorkerEvent<DeSpawnObjectEvent> deSpawnObjectEvent = new();

    readonly Dictionary<int, IEntity> entities = [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSpawn job) => Spawn(job.Args));
        MasterJobManager.SubscriptJob(this, async (MasterJobDeSpawn job) =>
        {
            await DeSpawn(job.SceneObject, job.Entity, job.Pool);
        });
        return Task.CompletedTask;
    }

    async Task<MasterJobSpawnCallback> Spawn(SpawnObjectArgs args)
    {
        // A named point overrides the position and rotation in the arguments, so it has to be
        // resolved before Create uses them.
        if (args.WithPointAddress)
        {
            var place = await MasterJobManager.DoJob(new MasterJobGetSpawnPoint(args.GroupPoint, args.PointIndex));
            args = args with { Position = place.Position, Rotation = place.Rotation };
        }
        var made = Create(args);
        var entity = args.IsEntity ? SetUp(made, args) : null;
        var spawned = new SpawnObjectEvent(made, entity, args);
        // On the server every system adds its part to the entity before the phones are told.
        if (entity is not null) await MasterBroadcast.Broadcast(spawned);
        spawnObjectEvent.Raise(spawned);
        return new(made, entity);
    }

    static SceneObject Create(SpawnObjectArgs args)
    {
        // A template object given by the caller wins over the path, which is then not looked up.
        var template = args.SceneObject ?? VellResources.GetGameObject(new(args.ObjectPath))
            ?? throw new ArgumentException($"There is no template \"{args.ObjectPath}\" to spawn.");
        var made = args.Pool ? Process.The<Pool>().Take(template, args.Parent) : template.Copy(args.Parent);
        (made.WorldPosition, made.WorldRotation) = (args.Position, args.Rotation);
        return made;
    }

    IEntity SetUp(SceneObject made, SpawnObjectArgs args)
    {
        try
        {
            var entity = made.Get<IEntity>() ?? throw new ArgumentException($"{made} is no entity.");
            // With -1 an id is drawn here; another number is kept, which lets a phone use the id
            // the server sent.
            var id = args.EntityId == -1 ? CreateEntityId() : args.EntityId;
            if (entities.ContainsKey(id)) throw new ArgumentException($"There is an entity {id} already.");
            entity.Setup(args.ControllerId, id, args.Name, args.Team, args.CustomStringDatas);
            // Registered only after Setup has succeeded, so the dictionary never holds an entity
            // whose setup failed.
            return entities[id] = entity;
        }
        catch
        {
            // The object is already in the scene at this point and would stay there without an
            // owner. It is destroyed even if it came from the pool.
            made.DestroyNow();
            throw;
        }
    }

    int CreateEntityId()
    {
        int id;
        do id = Process.Random.Next(EntityIds);
        while (entities.ContainsKey(id));
        return id;
    }

    async Task DeSpawn(SceneObject? sceneObject, IEntity? entity, bool pool)
    {
        var gone = new DeSpawnObjectEvent(sceneObject, entity);
        // Remove is true only for a registered id, so a repeated removal is not broadcast again.
        // The broadcast is awaited before the entity is made inactive and its object goes.
        if (entity is not null && entities.Remove(entity.EntityId)) await MasterBroadcast.Broadcast(gone);
        entity?.Inactive();
        var removed = sceneObject ?? entity?.TargetObject;
        if (pool && removed is not null) Process.The<Pool>().Return(removed);
        else removed?.Destroy();
        deSpawnObjectEvent.Raise(gone);
    }

    public void DeSpawnEntity(int entityId, bool pool = false)
    {
        // An unknown id is ignored, and the caller does not wait for the removal to finish.
        if (entities.TryGetValue(entityId, out var entity)) DeSpawn(null, entity, pool).Detach(this);
    }
}
