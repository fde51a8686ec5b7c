/*
 * Turns the announcements of MasterWorkerStatusEffect into messages for phones. Each callback
 * picks the message type for its kind of effect, and the small generic helpers fill in the fields.
 * Everything then goes through Send, which works only on the server and chooses between the normal
 * audience and the Mafia. BringUpToDate uses the same helpers and the same Send to repeat the
 * current effects for a single player.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Sends status effects to phones. Marks that would reveal a mafioso are sent only to the Mafia.</summary>
public sealed class MasterWorkerLinkStatusEffectNetwork : MatchNews
{
    /// <summary>
    /// An effect whose name is missing here goes to its whole audience, so a new mark that gives
    /// away a role must be added.
    /// </summary>
    static readonly HashSet<string> hidden =
    [
        StatusEffectsData.DUN, StatusEffectsData.MAFIA_NATO, StatusEffectsData.MAFIA_HOSTAGE_TAKER, StatusEffectsData.SIMPLE_MAFIA,
        StatusEffectsData.SIMPLE_MAFIA_SHOTLESS, StatusEffectsData.NEGOTIATOR, StatusEffectsData.NEGOTIATED, StatusEffectsData.SHOT_TARGET,
        StatusEffectsData.SHOT,
    ];

    public override async Task BringUpToDate(Player player)
    {
        foreach (var other in (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players)
        {
            // Relies on each player's entity having this worker; without it the loop below would
            // throw.
            var marks = other.Entity.FindWorker<WorkerStatusEffect>()!;
            // Repeats only effects that were meant for this player: global ones and those that
            // list his connection. Send still filters hidden marks, so he gets those only as a
            // member of the Mafia. A lasting effect is sent with its remaining time: added at 100
            // for 10 seconds and repeated at 104, it is sent with 6.
            foreach (var (effect, told) in marks.All)
                if (told.SyncTarget == SyncTargetType.Global || told.TargetIds.Contains(player.ConnectionId))
                    Send(Added(other.Entity, effect, told, marks.EndsByItself(effect)), SyncInfo.Only(player.ConnectionId));
        }
    }

    /// <summary>The message with which a phone would have been told of an effect, with the time that is left.</summary>
    static MessageStatusEffect Added(IEntity entity, BaseStatusEffect effect, SyncInfo told, bool endsByItself) => effect switch
    {
        StatusEffectStackOwner owned => Own(new MessageAddStatusEffectStackOwner(), entity, owned, told),
        StatusEffectStackable counted => Count(new MessageAddStatusEffectStackable(), entity, counted),
        StatusEffectDurable lasting when endsByItself => Last(new MessageAddStatusEffectDurable(), entity, new(
            lasting.ApplierId, lasting.StatusName, lasting.AddTime + lasting.Duration - (float)Process.Time, lasting.StatusGroup)),
        _ => Fill(new MessageAddStatusEffect(), entity, effect),
    };

    public void StatusEffectAddedCallback(StatusEffectAddedEvent told) =>
        Send(Fill(new MessageAddStatusEffect(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectRemovedCallback(StatusEffectRemovedEvent told)
    {
        var message = Fill(new MessageRemoveStatusEffect(), told.Entity, told.Status);
        // The phone hands these ids on to RemoveStatusEffect, which takes an audience, unlike the
        // durable and stackable removals.
        message.Audiences = told.SyncInfo.TargetIds;
        Send(message, told.SyncInfo);
    }

    public void StatusEffectDurableAddedCallback(StatusEffectDurableAddedEvent told) =>
        Send(Last(new MessageAddStatusEffectDurable(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectDurableRemovedCallback(StatusEffectDurableRemovedEvent told) =>
        Send(Last(new MessageRemoveStatusEffectDurable(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectStackableAddedCallback(StatusEffectStackableAddedEvent told) =>
        Send(Count(new MessageAddStatusEffectStackable(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectStackableRemovedCallback(StatusEffectStackableRemovedEvent told) =>
        Send(Count(new MessageRemoveStatusEffectStackable(), told.Entity, told.Status), told.SyncInfo);

    /// <summary>
    /// The audience is used twice: Send picks the phones by it, and the message carries it so that
    /// the phone can store it with the owner.
    /// </summary>
    public void StatusEffectStackOwnerAddedCallback(StatusEffectStackOwnerAddedEvent told) =>
        Send(Own(new MessageAddStatusEffectStackOwner(), told.Entity, told.StatusEffect, told.SyncInfo), told.SyncInfo);

    /// <summary>
    /// Fill sets the group here as well, but this message's Travel leaves it out.
    /// </summary>
    public void StatusEffectStackOwnerRemovedCallback(StatusEffectStackOwnerRemovedEvent told) =>
        Send(Own(new MessageRemoveStatusEffectStackOwner(), told.Entity, told.StatusEffect, told.SyncInfo), told.SyncInfo);

    /// <summary>
    /// Returns the message it was given, in its own type, so that the helpers below can set their
    /// extra field and finish here.
    /// </summary>
    static T Fill<T>(T message, IEntity entity, BaseStatusEffect effect) where T : MessageStatusEffect
    {
        message.EntityId = entity.EntityId;
        message.ApplierId = effect.ApplierId;
        message.StatusName = effect.StatusName;
        message.StatusGroup = effect.StatusGroup;
        return message;
    }

    static T Last<T>(T message, IEntity entity, StatusEffectDurable effect) where T : MessageStatusEffectDurable
    {
        // Live announcements send the full duration; only Added passes in an effect with a
        // shortened one.
        message.Duration = effect.Duration;
        return Fill(message, entity, effect);
    }

    static T Count<T>(T message, IEntity entity, StatusEffectStackable effect) where T : MessageStatusEffectStackable
    {
        message.Count = effect.Count;
        return Fill(message, entity, effect);
    }

    static T Own<T>(T message, IEntity entity, StatusEffectStackOwner effect, SyncInfo told) where T : MessageStatusEffectStackOwner
    {
        // Copies the appliers into a new array, so owners who come or go later don't alter this
        // message.
        message.Appliers = [.. effect.appliers];
        message.SyncTarget = told.SyncTarget;
        message.TargetIds = told.TargetIds;
        return Fill(message, entity, effect);
    }

    void Send(MessageStatusEffect message, SyncInfo told)
    {
        // The callbacks have no server check of their own and depend on this one.
        if (!IsServer) return;
        // The names of the Mafia's members must be fetched first, so hidden marks are sent by a
        // task that Send doesn't wait for.
        if (hidden.Contains(message.StatusName)) SendToMafia(message, told).Detach(this);
        else Tell(told, message);
    }

    async Task SendToMafia(MessageStatusEffect message, SyncInfo told)
    {
        // The team is asked for at each send, so the membership of that moment counts. Without a
        // list nobody is told.
        var mafia = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Mafia))).Characters ?? [];
        // Global means the whole Mafia here. Otherwise both conditions must hold: with targets a
        // and b, of whom only b is in the Mafia, only b is told.
        foreach (var member in mafia)
            if (told.SyncTarget == SyncTargetType.Global || told.TargetIds.Contains(member.ControllerId))
                Tell(member.ControllerId, message);
    }
}
