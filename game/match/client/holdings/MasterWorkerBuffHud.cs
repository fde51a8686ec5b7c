namespace Tarnwick.Match.Client;

/// <summary>A row for buffs among a player's other marks. Each player has three, and scripts name one of them.</summary>
public readonly record struct BuffHolderInfo(int EntityId, string Point, Row Holder);

/// <summary>Shows the buffs that this phone knows of beside the players' figures.</summary>
public sealed class MasterWorkerBuffHud(MasterWorkerPlayersHud players) : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    /// <summary>The row in which scripts put what a role has from the beginning.</summary>
    const string OfRole = "Secondary";

    static readonly StatusEffectObject plain = new() { color = Palette.CreamMuted };

    /// <summary>By a buff's visual type.</summary>
    readonly Dictionary<string, StatusEffectObject> looks = DataFile.Read<Dictionary<string, StatusEffectObject>>("buffs") ?? [];
    readonly Dictionary<string, (int EntityId, UiContentStatusEffect Icon)> buffsHud = [];
    readonly List<BuffHolderInfo> holderHud = [];
    bool areRolesShown = true;

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (EventBuffAdded told) => CreateBuffContent(told.Entity, told.Buff));
        MasterBroadcast.SubscripBroadcast(this, (EventBuffRemoved told) => DestroyBuffContent(told.Buff.InstanceId));
        // A figure may exist before its player has a seat.
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent told) => Show(told.Player.ConnectionId));
        MasterBroadcast.SubscripBroadcast(this, (PlayerUpdatedEvent told) => Show(told.Player.ConnectionId));
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerBuff>(entity, out var worker)) return;
        AddToWorkers(worker, entity.EntityId);
        Show(worker);
    }

    public void RemoveEntity(IEntity entity)
    {
        RemoveToWorkers(entity.EntityId);
        foreach (var (id, (entityId, _)) in buffsHud.ToArray())
            if (entityId == entity.EntityId) DestroyBuffContent(id);
        DestroyBuffHolder(entity);
    }

    /// <summary>Shows or hides what belongs to the player's role, together with his card.</summary>
    public void ShowRoles(bool shown)
    {
        areRolesShown = shown;
        foreach (var known in holderHud) known.Holder.Opacity = Opacity(known.Point);
    }

    float Opacity(string point) => areRolesShown || point != OfRole ? 1 : 0;

    void Show(string controllerId)
    {
        foreach (var worker in GetAllWorkers<WorkerBuff>())
            if (worker.Entity.ControllerId == controllerId) Show(worker);
    }

    void Show(WorkerBuff worker)
    {
        CreateBuffHolder(worker.Entity);
        foreach (var buff in worker.GetAll()) CreateBuffContent(worker.Entity, buff);
    }

    void CreateBuffHolder(IEntity entity)
    {
        if (players.Seat(entity.ControllerId) is not { } seat || holderHud.Exists(known => known.EntityId == entity.EntityId)) return;
        foreach (var point in new[] { "Primary", OfRole, "Trinity" })
        {
            // An empty one is switched off, because it would leave a gap.
            var holder = new Row(point) { Wraps = true, Along = Along.Centre, Spacing = 8, Active = false, Opacity = Opacity(point) };
            seat.Mark(holder);
            holderHud.Add(new(entity.EntityId, point, holder));
        }
    }

    void DestroyBuffHolder(IEntity entity)
    {
        foreach (var known in holderHud.Where(known => known.EntityId == entity.EntityId)) known.Holder.Destroy();
        holderHud.RemoveAll(known => known.EntityId == entity.EntityId);
    }

    void CreateBuffContent(IEntity entity, RuntimeBuff held)
    {
        var args = new ScriptArgs(Object, held.Buff.Object);
        var point = held.Buff.Point.Get(args);
        if (buffsHud.ContainsKey(held.InstanceId)
            || holderHud.Find(known => known.EntityId == entity.EntityId && known.Point == point).Holder is not { } holder) return;
        var type = held.Buff.VisualType.Get(args);
        if (!looks.TryGetValue(type, out var look))
        {
            Process.Log.Warning("Buff", $"{held.Id} has the visual type \"{type}\", for which no look is defined.");
            look = plain;
        }
        var icon = new UiContentStatusEffect(held.Buff.m_Icon.Length > 0 ? look with { icon = new(held.Buff.m_Icon) } : look);
        buffsHud[held.InstanceId] = (entity.EntityId, icon);
        holder.Add(icon);
        // Like any new mark, it joins behind the others.
        if (!holder.Active) (holder.IndexInParent, holder.Active) = (int.MaxValue, true);
    }

    void DestroyBuffContent(string instanceId)
    {
        if (!buffsHud.Remove(instanceId, out var shown)) return;
        var holder = shown.Icon.Parent!;
        shown.Icon.DestroyNow();
        holder.Active = holder.Children.Count > 0;
    }
}
