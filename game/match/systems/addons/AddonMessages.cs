namespace Tarnwick.Match.Systems;

/// <summary>News of an add-on.</summary>
public abstract class AddonMessage : Message
{
    public string AddonName = "";
    public override void Travel(Wire wire) => wire.Text(ref AddonName);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonAdded", Direction.ToPhone)]
public sealed class MessageAddonAdded : AddonMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonRemoved", Direction.ToPhone)]
public sealed class MessageAddonRemoved : AddonMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonExecuted", Direction.ToPhone)]
public sealed class MessageAddonExecuted : AddonMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Addons.Messages.MessageAddonUnExecuted", Direction.ToPhone)]
public sealed class MessageAddonUnExecuted : AddonMessage;
