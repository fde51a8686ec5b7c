namespace Tarnwick.Match.Systems;

/// <summary>
/// The status effects of one player. Effects with a duration or a count are also listed as plain ones, those with several appliers aren't. Names are unique
/// within each kind.
/// </summary>
public sealed class WorkerStatusEffect(IEntity entity, ModelData modelData) : BaseEntityWorker(entity), ITickableClass
{
    public readonly Signal<StatusEffectAddedEvent> StatusEffectAdded = new();
    public readonly Signal<StatusEffectDurableAddedEvent> StatusEffectDurableAdded = new();
    public readonly Signal<StatusEffectStackOwnerAddedEvent> StatusEffectStackOwnerAdded = new();
    public readonly Signal<StatusEffectStackableAddedEvent> StatusEffectStackableAdded = new();
    public readonly Signal<StatusEffectRemovedEvent> StatusEffectRemove = new();
    public readonly Signal<StatusEffectDurableRemovedEvent> StatusEffectDurableRemove = new();
    public readonly Signal<StatusEffectStackableRemovedEvent> StatusEffectStackableRemoved = new();
    public readonly Signal<StatusEffectStackOwnerRemovedEvent> StatusEffectStackOwnerRemoved = new();

    // Each effect with its audience, which is also told of its end.

    readonly List<(BaseStatusEffect Effect, SyncInfo Told)> plain = [];
    readonly List<(StatusEffectDurable Effect, SyncInfo Told)> durable = [];
    readonly List<(StatusEffectStackable Effect, SyncInfo Told)> stackable = [];
    readonly List<(StatusEffectStackOwner Effect, Dictionary<string, (SyncInfo Told, float End)> Appliers)> stackOwners = [];

    public ModelData ModelData { get; } = modelData;

    /// <summary>Ends effects whose time is over.</summary>
    public void Tick()
    {
        if (durable.Count + stackOwners.Count == 0) return;
        var now = (float)GameProcess.Current.Time;
        foreach (var (effect, _) in durable.ToArray())
            if (now >= effect.AddTime + effect.Duration) RemoveDurableStatusEffect(effect);
        foreach (var (effect, told, end) in OfEachApplier.ToArray())
            if (now >= end) RemoveStatusEffectStackOwner(effect, told);
    }

    public void AddStatusEffect(BaseStatusEffect status, SyncInfo syncInfo)
    {
        if (plain.Exists(held => held.Effect.StatusName == status.StatusName)) return;
        status.AddTime = (float)GameProcess.Current.Time;
        plain.Add((status, syncInfo));
        StatusEffectAdded.Raise(new(Entity, status, syncInfo));
    }

    public void AddDurableStatusEffect(StatusEffectDurable durableStatus, SyncInfo syncInfo)
    {
        if (durable.Exists(held => held.Effect.StatusName == durableStatus.StatusName)) return;
        durable.Add((durableStatus, syncInfo));
        AddStatusEffect(durableStatus, syncInfo);
        StatusEffectDurableAdded.Raise(new(Entity, durableStatus, syncInfo));
    }

    public void AddStackableStatusEffect(StatusEffectStackable stackable, SyncInfo syncInfo)
    {
        var held = this.stackable.Find(held => held.Effect.StatusName == stackable.StatusName).Effect;
        if (held is not null) held.Count++;
        else
        {
            this.stackable.Add((stackable, syncInfo));
            AddStatusEffect(stackable, syncInfo);
        }
        StatusEffectStackableAdded.Raise(new(Entity, held ?? stackable, syncInfo));
    }

    public void AddStatusEffectStackOwner(StatusEffectStackOwner statusEffect, SyncInfo info)
    {
        var (held, appliers) = stackOwners.Find(held => held.Effect.StatusName == statusEffect.StatusName);
        if (held is null) stackOwners.Add((statusEffect, appliers = []));
        else held.appliers.Add(statusEffect.ApplierId);
        appliers[statusEffect.ApplierId] = (info, (float)GameProcess.Current.Time + statusEffect.Duration);
        StatusEffectStackOwnerAdded.Raise(new(Entity, statusEffect, info));
    }

    /// <summary>Adds an effect of any kind.</summary>
    public void Add(BaseStatusEffect effect, SyncInfo syncInfo)
    {
        switch (effect)
        {
            case StatusEffectStackOwner owned: AddStatusEffectStackOwner(owned, syncInfo); break;
            case StatusEffectStackable counted: AddStackableStatusEffect(counted, syncInfo); break;
            case StatusEffectDurable lasting: AddDurableStatusEffect(lasting, syncInfo); break;
            default: AddStatusEffect(effect, syncInfo); break;
        }
    }

    /// <summary>Removes an effect of any kind.</summary>
    public void Remove(BaseStatusEffect effect, SyncInfo syncInfo)
    {
        switch (effect)
        {
            case StatusEffectStackOwner owned: RemoveStatusEffectStackOwner(owned, syncInfo); break;
            case StatusEffectStackable counted: RemoveStackableStatusEffect(counted); break;
            case StatusEffectDurable lasting: RemoveDurableStatusEffect(lasting); break;
            default: RemoveStatusEffect(effect, []); break;
        }
    }

    /// <summary>Removes an effect and tells the audience, or without one those who were told of the effect.</summary>
    public void RemoveStatusEffect(BaseStatusEffect status, string[] audiences)
    {
        var at = plain.FindIndex(held => held.Effect.StatusName == status.StatusName);
        if (at < 0) return;
        var told = audiences is [] ? plain[at].Told : SyncInfo.Only(audiences);
        plain.RemoveAt(at);
        StatusEffectRemove.Raise(new(Entity, status, told));
    }

    public void RemoveDurableStatusEffect(StatusEffectDurable durableStatus)
    {
        var at = durable.FindIndex(held => held.Effect.StatusName == durableStatus.StatusName);
        if (at < 0) return;
        var told = durable[at].Told;
        durable.RemoveAt(at);
        RemoveStatusEffect(durableStatus, []);
        StatusEffectDurableRemove.Raise(new(Entity, durableStatus, told));
    }

    /// <summary>Lowers the effect's count, and removes the effect at zero.</summary>
    public void RemoveStackableStatusEffect(StatusEffectStackable stackable)
    {
        var at = this.stackable.FindIndex(held => held.Effect.StatusName == stackable.StatusName);
        if (at < 0) return;
        var (effect, told) = this.stackable[at];
        if (effect.Count > 1) effect.Count--;
        else
        {
            this.stackable.RemoveAt(at);
            RemoveStatusEffect(effect, []);
        }
        StatusEffectStackableRemoved.Raise(new(Entity, effect, told));
    }

    public void RemoveStatusEffectStackOwner(StatusEffectStackOwner statusEffect, SyncInfo info)
    {
        var at = stackOwners.FindIndex(held => held.Effect.StatusName == statusEffect.StatusName);
        if (at < 0 || stackOwners[at].Effect.appliers.RemoveAll(applier => applier == statusEffect.ApplierId) == 0) return;
        stackOwners[at].Appliers.Remove(statusEffect.ApplierId);
        if (stackOwners[at].Effect.appliers.Count == 0) stackOwners.RemoveAt(at);
        StatusEffectStackOwnerRemoved.Raise(new(Entity, statusEffect, info));
    }

    public void RemoveAllStatusEffects() => RemoveAllStatusEffects(static _ => true);

    public void RemoveAllStatusEffectByGroup(string group) => RemoveAllStatusEffects(effect => effect.StatusGroup == group);

    public void RemoveAllStatusEffectByName(string name) => RemoveAllStatusEffects(effect => effect.StatusName == name);

    /// <summary>Removes whole effects, regardless of their counts and appliers.</summary>
    public void RemoveAllStatusEffects(Func<BaseStatusEffect, bool> which)
    {
        foreach (var (effect, _) in durable.ToArray())
            if (which(effect)) RemoveDurableStatusEffect(effect);
        foreach (var (effect, _) in stackable.ToArray())
            while (which(effect) && stackable.Exists(held => held.Effect == effect)) RemoveStackableStatusEffect(effect);
        foreach (var (effect, _) in plain.ToArray())
            if (which(effect)) RemoveStatusEffect(effect, []);
        foreach (var (effect, told, _) in OfEachApplier.ToArray())
            if (which(effect)) RemoveStatusEffectStackOwner(effect, told);
    }

    public bool HaveStatusEffect(string name) =>
        plain.Exists(held => held.Effect.StatusName == name) || stackOwners.Exists(held => held.Effect.StatusName == name);

    /// <summary>Whether the effect ends after a time. The same effect can also be added without one, until its group ends.</summary>
    public bool EndsByItself(BaseStatusEffect effect) => durable.Exists(held => held.Effect == effect);

    public BaseStatusEffect[] GetAllStatusEffect() =>
        [.. plain.Select(static held => held.Effect), .. stackOwners.Select(static held => held.Effect)];

    /// <summary>All effects with their audiences. An effect with several appliers is listed once for each.</summary>
    public IEnumerable<(BaseStatusEffect Effect, SyncInfo Told)> All =>
        plain.Concat(OfEachApplier.Select(static held => ((BaseStatusEffect)held.Effect, held.Told)));

    IEnumerable<(StatusEffectStackOwner Effect, SyncInfo Told, float End)> OfEachApplier =>
        from held in stackOwners
        from applier in held.Appliers
        select (new StatusEffectStackOwner(applier.Key, held.Effect.StatusName, held.Effect.StatusGroup), applier.Value.Told, applier.Value.End);
}
