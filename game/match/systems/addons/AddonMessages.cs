namespace Tarnwick.Match.Systems;

public abstract class AddonMessage : Message
{
    public string AddonName = "", InstanceId = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref AddonName);
        wire.Text(ref InstanceId);
    }
}

/// <summary>About an add-on that the phones know. It carries no entity: add-ons belong to the match.</summary>
public abstract class KnownAddonMessage : AddonMessage
{
    public int EntityId = -1;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        base.Travel(wire);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonAdded", Direction.ToPhone)]
public sealed class MessageAddonAdded : AddonMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonRemoved", Direction.ToPhone)]
public sealed class MessageAddonRemoved : KnownAddonMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonExecuted", Direction.ToPhone)]
public sealed class MessageAddonExecuted : KnownAddonMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonUnExecuted", Direction.ToPhone)]
public sealed class MessageAddonUnExecuted : KnownAddonMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonNameVariablesChanged", Direction.ToPhone)]
public sealed class MessageAddonNameVariablesChanged : VariablesMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonListVariablesChanged", Direction.ToPhone)]
public sealed class MessageAddonListVariablesChanged : VariablesMessage
{
    protected override void TravelVariables(Wire wire) => TravelTexts(wire);
}
