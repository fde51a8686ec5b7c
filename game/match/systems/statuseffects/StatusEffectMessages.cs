/*
 * Defines the messages that tell phones when effects begin and end. The server fills them in
 * MasterWorkerLinkStatusEffectNetwork, and MasterWorkerLinkStatusEffect builds effects from them
 * again. Abstract classes hold the fields that the add and remove messages of one kind share. Each
 * Travel hands its fields to the wire in a fixed order, which both ends must follow.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Tells a phone of a player's effect.</summary>
public abstract class MessageStatusEffect : Message
{
    public int EntityId;
    public string ApplierId = "", StatusName = "", StatusGroup = "";

    public override void Travel(Wire wire)
    {
        // Subclasses that call this put their own fields after the group.
        wire.Int(ref EntityId);
        wire.Text(ref ApplierId);
        wire.Text(ref StatusName);
        wire.Text(ref StatusGroup);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageAddStatusEffect", Direction.ToPhone)]
public sealed class MessageAddStatusEffect : MessageStatusEffect;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageRemoveStatusEffect", Direction.ToPhone)]
public sealed class MessageRemoveStatusEffect : MessageStatusEffect
{
    /// <summary>
    /// The target ids of the removal's SyncInfo, which the phone passes on to RemoveStatusEffect.
    /// </summary>
    public string[] Audiences = [];

    public override void Travel(Wire wire)
    {
        base.Travel(wire);
        wire.Texts(ref Audiences);
    }
}

public abstract class MessageStatusEffectDurable : MessageStatusEffect
{
    /// <summary>
    /// In seconds. For an effect repeated to a player who is brought up to date, it is the time
    /// that is left.
    /// </summary>
    public float Duration;

    public override void Travel(Wire wire)
    {
        // Doesn't call the base method, because the duration travels before the group; the base
        // would send the group right after the name.
        wire.Int(ref EntityId);
        wire.Text(ref ApplierId);
        wire.Text(ref StatusName);
        wire.Float(ref Duration);
        wire.Text(ref StatusGroup);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageAddStatusEffectDurable", Direction.ToPhone)]
public sealed class MessageAddStatusEffectDurable : MessageStatusEffectDurable;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageRemoveStatusEffectDurable", Direction.ToPhone)]
public sealed class MessageRemoveStatusEffectDurable : MessageStatusEffectDurable;

public abstract class MessageStatusEffectStackable : MessageStatusEffect
{
    public int Count;

    public override void Travel(Wire wire)
    {
        // Unlike the duration, the count comes after the group, so the base method can be used.
        base.Travel(wire);
        wire.Int(ref Count);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageAddStatusEffectStackable", Direction.ToPhone)]
public sealed class MessageAddStatusEffectStackable : MessageStatusEffectStackable;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageRemoveStatusEffectStackable", Direction.ToPhone)]
public sealed class MessageRemoveStatusEffectStackable : MessageStatusEffectStackable;

public abstract class MessageStatusEffectStackOwner : MessageStatusEffect
{
    /// <summary>
    /// All owners of the effect at the time of sending. ApplierId travels separately and may be
    /// among them, which is why the phone removes duplicates.
    /// </summary>
    public string[] Appliers = [];
    public SyncTargetType SyncTarget;
    public string[] TargetIds = [];

    /// <summary>
    /// Shared by the add and remove messages, whose first fields differ. A subclass must call it
    /// from its own Travel after those fields, or the owners and the audience aren't sent.
    /// </summary>
    protected void TravelOwners(Wire wire)
    {
        wire.List(ref Appliers, 4, static (Wire wire, ref string applier) => wire.Text(ref applier));
        wire.Enum(ref SyncTarget);
        wire.Texts(ref TargetIds);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageAddStatusEffectStackOwner", Direction.ToPhone)]
public sealed class MessageAddStatusEffectStackOwner : MessageStatusEffectStackOwner
{
    public override void Travel(Wire wire)
    {
        base.Travel(wire);
        TravelOwners(wire);
    }
}

/// <summary>Sent without a group.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.StatusEffect.Messages.MessageRemoveStatusEffectStackOwner", Direction.ToPhone)]
public sealed class MessageRemoveStatusEffectStackOwner : MessageStatusEffectStackOwner
{
    /// <summary>
    /// Lists the fields itself because the base method would also send the group. StatusGroup
    /// therefore tells the phone nothing here, and the receiver supplies a group.
    /// </summary>
    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref ApplierId);
        wire.Text(ref StatusName);
        TravelOwners(wire);
    }
}
