namespace Tarnwick.Match.Systems;

/// <summary>The action was accepted and will be carried out later.</summary>
[Message("ServerSide.Scripts.MasterWorkers.ActionManager.Messages.MessageActionAdded", Direction.ToPhone)]
public sealed class MessageActionAdded : Message
{
    public int ExecutorEntityId, TargetEntityId;
    public string ExecutorControllerId = "", TargetControllerId = "", ActionName = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref ExecutorEntityId);
        wire.Text(ref ExecutorControllerId);
        wire.Int(ref TargetEntityId);
        wire.Text(ref TargetControllerId);
        wire.Text(ref ActionName);
    }
}

/// <summary>The rules have cancelled an action because of another one.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ActionManager.Messages.MessageActionCanceled", Direction.ToPhone)]
public sealed class MessageActionCanceled : Message
{
    public string ActionId = "";

    public override void Travel(Wire wire) => wire.Text(ref ActionId);
}

/// <summary>Answers a player's selection: who can't be chosen, or that the action can't be used.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ActionManager.Messages.MessageActionSelect", Direction.ToPhone)]
public sealed class MessageActionSelect : Message
{
    public int ExecutorEntityId;
    public string ExecutorControllerId = "", ActionName = "";
    public string[] IgnoreList = [];
    public bool CanExecute;

    /// <summary>Data that the phone sent with its question. Only texts are sent back.</summary>
    public CustomDynamicData[] Data = [];

    public override void Travel(Wire wire)
    {
        wire.Int(ref ExecutorEntityId);
        wire.Text(ref ExecutorControllerId);
        wire.Texts(ref IgnoreList);
        wire.Text(ref ActionName);
        wire.Bool(ref CanExecute);
        wire.List(ref Data, 8, static (Wire wire, ref CustomDynamicData entry) =>
        {
            var (key, text) = wire.IsReading ? ("", "") : (entry.key, entry.value.stringValue);
            wire.Text(ref key);
            wire.Text(ref text);
            if (wire.IsReading) entry = new(key, text);
        });
    }
}

public abstract class MessageEntityAction : Message
{
    public string ControllerId = "", ActionId = "";
    public int EntityId;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Text(ref ActionId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ActionManager.Messages.MessageAddNewActionToPlayer", Direction.ToPhone)]
public sealed class MessageAddNewActionToPlayer : MessageEntityAction;

/// <summary>All actions of a role. A phone adds those that it lacks, and removes the others.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ActionManager.Messages.MessageSyncActionsForWorker", Direction.ToPhone)]
public sealed class MessageSyncActionsForWorker : Message
{
    public string ControllerId = "";
    public int EntityId;
    public string[] Actions = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Texts(ref Actions);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ActionManager.Messages.MessageActionRemovedFromPlayer", Direction.ToPhone)]
public sealed class MessageActionRemovedFromPlayer : MessageEntityAction;

[Message("ServerSide.Scripts.MasterWorkers.ActionManager.Messages.MessageHighlightAction", Direction.ToPhone)]
public sealed class MessageHighlightAction : Message
{
    public string ActionId = "";

    public override void Travel(Wire wire) => wire.Text(ref ActionId);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.GameEventsHandler.Message.MessageChangePlayerAbilityActivation", Direction.ToPhone)]
public sealed class MessageChangePlayerAbilityActivation : Message
{
    public string ControllerId = "";
    public bool Activation, HandShow;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Bool(ref Activation);
        wire.Bool(ref HandShow);
    }
}
