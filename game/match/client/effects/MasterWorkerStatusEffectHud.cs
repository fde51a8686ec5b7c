namespace Tarnwick.Match.Client;

/// <summary>Shows at the seats what has happened to players, their gestures, and who is asleep.</summary>
public sealed class MasterWorkerStatusEffectHud(MasterWorkerPlayersHud players) : MasterWorkerAsync, IEntityHandlerMasterWorker
{
    readonly Dictionary<string, StatusEffectObject> statusEffectObjects = DataFile.Read<Dictionary<string, StatusEffectObject>>("marks") ?? [];
    readonly Dictionary<string, Figure> figures = [];
    readonly Dictionary<(int Entity, string Effect), (UiContentStatusEffect Mark, double Since)> marks = [];

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectAddedEvent told) => Show(told.Entity));
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectRemovedEvent told) => Show(told.Entity));
        MasterBroadcast.SubscripBroadcast(this, async (StatusEffectStackOwnerAddedEvent told) =>
        {
            await Show(told.Entity);
            await ShowRole(told.Entity, told.StatusEffect.StatusName, true);
        });
        MasterBroadcast.SubscripBroadcast(this, async (StatusEffectStackOwnerRemovedEvent told) =>
        {
            await Show(told.Entity);
            await ShowRole(told.Entity, told.StatusEffect.StatusName, false);
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectStackableAddedEvent told) => { Count(told.Entity, told.Status); });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectStackableRemovedEvent told) => { Count(told.Entity, told.Status); });
        MasterBroadcast.SubscripBroadcast(this, (EventPlayerSleepChanged told) => Show(told.Entity));
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (entity is EntityLobbyCharacter character) figures[character.ControllerId] = character.figure;
    }

    public void RemoveEntity(IEntity entity)
    {
        if (entity is EntityLobbyCharacter { figure: var figure } && figures.GetValueOrDefault(entity.ControllerId) == figure)
            figures.Remove(entity.ControllerId);
    }

    /// <summary>Shows a moderator a player's role.</summary>
    async Task ShowRole(IEntity entity, string effect, bool on)
    {
        if (!effect.EndsWith(StatusEffectsData.REVEALED, StringComparison.Ordinal) || players.Seat(entity.ControllerId) is not { } seat) return;
        seat.Role = on && Enum.TryParse<CharacterNames>(effect[..^StatusEffectsData.REVEALED.Length], out var role)
            ? (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(role))).InformationObject?.displayName ?? ""
            : "";
    }

    void Count(IEntity entity, StatusEffectStackable effect)
    {
        if (marks.TryGetValue((entity.EntityId, effect.StatusName), out var shown)) shown.Mark.SetCount(effect.Count);
    }

    /// <summary>Updates a seat.</summary>
    async Task Show(IEntity entity)
    {
        if (players.Seat(entity.ControllerId) is not { } seat) return;
        var held = new Dictionary<string, StatusEffectObject>();
        foreach (var effect in (await MasterJobManager.DoJob(new MasterJobGetAllStatusEffectsOnEntity(entity.EntityId))).StatusEffects ?? [])
            if (Find(entity, effect) is { } look) held[effect.StatusName] = look;

        foreach (var (key, (mark, since)) in marks.ToArray())
        {
            if (key.Entity != entity.EntityId || held.ContainsKey(key.Effect)) continue;
            var left = since + (statusEffectObjects.GetValueOrDefault(key.Effect)?.leastTime ?? 0) - Process.Time;
            if (left > 0) ShowAfter(left, entity);
            else if (marks.Remove(key)) mark.Destroy();
        }
        foreach (var (name, look) in held)
        {
            if (look.icon is null || marks.ContainsKey((entity.EntityId, name))) continue;
            var mark = new UiContentStatusEffect(look);
            marks[(entity.EntityId, name)] = (mark, Process.Time);
            seat.Mark(mark);
        }
        if (figures.TryGetValue(entity.ControllerId, out var figure))
            figure.Pose = entity.FindWorker<WorkerSleep>() is { IsPlayerSleep: true } ? Pose.Sleeps
                : held.Values.Select(static look => look.pose).Append(Pose.Sits).Max();
    }

    void ShowAfter(double seconds, IEntity entity) => Run(async me =>
    {
        await me.Seconds(seconds);
        await Show(entity);
    });

    StatusEffectObject? Find(IEntity entity, BaseStatusEffect effect)
    {
        // Marks named after roles tell the Mafia its members' roles, which the seats show as text.
        if (effect.ApplierId == entity.ControllerId && Enum.TryParse<CharacterNames>(effect.StatusName, out _)) return null;
        if (statusEffectObjects.TryGetValue(effect.StatusName, out var known)) return known;
        return EmojiBagView.Find(effect.StatusName) is { icon: { } icon } emoji ? new() { icon = new(icon.Path), text = emoji.displayName } : null;
    }
}
