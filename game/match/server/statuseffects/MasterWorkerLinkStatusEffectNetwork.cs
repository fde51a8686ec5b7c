/*
 * Turns status effect events into network messages. Each callback builds the message for its kind
 * of effect, lets Fill set the fields that all kinds share, and hands it to Send. Send drops it
 * off the server, and otherwise chooses by status name between the ordinary route and SendToMafia.
 * The audience comes from the event, and for a hidden name it is narrowed further to members of
 * the Mafia.
 */
namespace Tarnwick.Match.Server;

/// <summary>Tells the phones of status effects; marks that would give a member of the Mafia away reach only the Mafia.</summary>
public sealed class MasterWorkerLinkStatusEffectNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    /// <summary>
    /// Compared with StatusName exactly, case included. A new status that would betray a role must
    /// be added here, or Send gives it to the whole audience of the event.
    /// </summary>
    static readonly HashSet<string> hidden =
    [
        StatusEffectsData.DUN, StatusEffectsData.MAFIA_NATO, StatusEffectsData.MAFIA_HOSTAGE_TAKER, StatusEffectsData.SIMPLE_MAFIA,
        StatusEffectsData.SIMPLE_MAFIA_SHOTLESS, StatusEffectsData.NEGOTIATOR, StatusEffectsData.NEGOTIATED, StatusEffectsData.SHOT_TARGET,
        StatusEffectsData.SHOT,
    ];

    public void StatusEffectAddedCallback(StatusEffectAddedEvent told) =>
        Send(Fill(new MessageAddStatusEffect(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectRemovedCallback(StatusEffectRemovedEvent told)
    {
        if (told.Audiences.Length == 0) return;
        var message = Fill(new MessageRemoveStatusEffect(), told.Entity, told.Status);
        message.Audiences = told.Audiences;
        Send(message, SyncInfo.Only(told.Audiences));
    }

    public void StatusEffectDurableAddedCallback(StatusEffectDurableAddedEvent told) =>
        Send(Last(new MessageAddStatusEffectDurable(), told.Entity, told.Status), told.SyncInfo);

    /// <summary>
    /// The message of a removal carries the duration too, as Last serves both directions.
    /// </summary>
    public void StatusEffectDurableRemovedCallback(StatusEffectDurableRemovedEvent told) =>
        Send(Last(new MessageRemoveStatusEffectDurable(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectStackableAddedCallback(StatusEffectStackableAddedEvent told) =>
        Send(Count(new MessageAddStatusEffectStackable(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectStackableRemovedCallback(StatusEffectStackableRemovedEvent told) =>
        Send(Count(new MessageRemoveStatusEffectStackable(), told.Entity, told.Status), told.SyncInfo);

    public void StatusEffectStackOwnerAddedCallback(StatusEffectStackOwnerAddedEvent told) =>
        Send(Own(new MessageAddStatusEffectStackOwner(), told.Entity, told.StatusEffect, told.SyncInfo), told.SyncInfo);

    public void StatusEffectStackOwnerRemovedCallback(StatusEffectStackOwnerRemovedEvent told) =>
        Send(Own(new MessageRemoveStatusEffectStackOwner(), told.Entity, told.StatusEffect, told.SyncInfo), told.SyncInfo);

    /// <summary>
    /// Sets the common fields on the message it was given and returns that same object. The type
    /// parameter keeps the concrete message type, so the helpers below can set their own field and
    /// end with this call.
    /// </summary>
    static T Fill<T>(T message, IEntity entity, BaseStatusEffect effect) where T : MessageStatusEffect
    {
        (message.EntityId, message.ApplierId, message.StatusName, message.StatusGroup) =
            (entity.EntityId, effect.ApplierId, effect.StatusName, effect.StatusGroup);
        return message;
    }

    static T Last<T>(T message, IEntity entity, StatusEffectDurable effect) where T : MessageStatusEffectDurable
    {
        message.Duration = effect.Duration;
        return Fill(message, entity, effect);
    }

    static T Count<T>(T message, IEntity entity, StatusEffectStackable effect) where T : MessageStatusEffectStackable
    {
        message.Count = effect.Count;
        return Fill(message, entity, effect);
    }

    /// <summary>
    /// Besides the appliers, the message itself names its audience, so a receiver can see who else
    /// was told. The spread copies the appliers, so later changes to the effect's collection don't
    /// alter a message already built.
    /// </summary>
    static T Own<T>(T message, IEntity entity, StatusEffectStackOwner effect, SyncInfo told) where T : MessageStatusEffectStackOwner
    {
        (message.Appliers, message.SyncTarget, message.TargetIds) = ([.. effect.appliers], told.SyncTarget, told.TargetIds);
        return Fill(message, entity, effect);
    }

    /// <summary>
    /// Hidden effects need the list of the Mafia first, which is asked for asynchronously. That
    /// send is detached, so callers return without waiting for it.
    /// </summary>
    void Send(MessageStatusEffect message, SyncInfo told)
    {
        if (!Worker.IsServer) return;
        if (hidden.Contains(message.StatusName)) SendToMafia(message, told).Detach(this);
        else Worker.LinesHandler.SendSync(message, told);
    }

    /// <summary>
    /// Sends to the overlap of the Mafia and the event's audience. With Mafia members B and C and
    /// the targets A and B, only B gets the message; with a Global audience both B and C do.
    /// </summary>
    async Task SendToMafia(MessageStatusEffect message, SyncInfo told)
    {
        // A null list counts as an empty one, and then nobody is told.
        var mafia = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Mafia))).Characters ?? [];
        foreach (var member in mafia)
            if (told.SyncTarget == SyncTargetType.Global || told.TargetIds.Contains(member.ControllerId))
                Worker.LinesHandler.SendToPlayer(member.ControllerId, message);
    }
}
