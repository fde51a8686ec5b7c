namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AbilityManager.Messages.MessageAbilityAdded", Direction.ToPhone)]
public sealed class MessageAbilityAdded : HoldingMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AbilityManager.Messages.MessageAbilityRemoved", Direction.ToPhone)]
public sealed class MessageAbilityRemoved : HoldingMessage;

/// <summary>Asks to use or to reset an ability of the phone's own player.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AbilityManager.Messages.MessageAbilityCommandUse", Direction.ToServer)]
public sealed class MessageAbilityCommandUse : HoldingMessage
{
    public string Command = "";
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire)
    {
        base.Travel(wire);
        wire.Text(ref Command);
        wire.Data(ref Data);
    }
}

/// <summary>Tells a returning player how long his ability still has to cool down.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AbilityManager.Messages.MessageAbilityRest", Direction.ToPhone)]
public sealed class MessageAbilityRest : HoldingMessage
{
    public float Seconds;

    public override void Travel(Wire wire)
    {
        base.Travel(wire);
        wire.Float(ref Seconds);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AbilityManager.Messages.MessageAbilityUsed", Direction.ToPhone)]
public sealed class MessageAbilityUsed : HoldingMessage
{
    public string TargetId = "";

    public override void Travel(Wire wire)
    {
        base.Travel(wire);
        wire.Text(ref TargetId);
    }
}
