namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AbilityManager.Messages.MessageAbilityAdded", Direction.ToPhone)]
public sealed class MessageAbilityAdded : HoldingMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AbilityManager.Messages.MessageAbilityRemoved", Direction.ToPhone)]
public sealed class MessageAbilityRemoved : HoldingMessage;
