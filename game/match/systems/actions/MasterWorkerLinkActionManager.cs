namespace Tarnwick.Match.Systems;

/// <summary>Passes players' choices on to the rules. On a phone, takes the server's answers.</summary>
public sealed class MasterWorkerLinkActionManager : MasterWorkerLink<MasterWorkerActionManager>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageActionSelect>(this, message => Worker.onActionSelectEvent.Announce(
            new(message.ExecutorEntityId, message.ExecutorControllerId, message.IgnoreList, message.ActionName, message.CanExecute, message.Data)));
        MessageManager.SubscribeReusable<MessageActionAdded>(this, message => MasterBroadcast.Broadcast(new ActionAddedSuccessfullyEvent(
            message.ExecutorEntityId, message.ExecutorControllerId, message.TargetEntityId, message.TargetControllerId, message.ActionName)).Detach(this));
        MessageManager.SubscribeReusable<MessageActionCanceled>(this, message =>
            MasterBroadcast.Broadcast(new ActionCanceledSuccessfullyEvent(message.ActionId)).Detach(this));
        MessageManager.SubscribeReusable<MessageAddNewActionToPlayer>(this, message => Worker.AddNewAction(message.EntityId, message.ActionId));
        MessageManager.SubscribeReusable<MessageSyncActionsForWorker>(this, message => Worker.SetActions(message.EntityId, message.Actions));
        MessageManager.SubscribeReusable<MessageActionRemovedFromPlayer>(this, message => Worker.RemoveActionFromWorker(message.EntityId, message.ActionId));
        MessageManager.SubscribeReusable<MessageHighlightAction>(this, message => Worker.HighlightAction(message.ActionId));
        MessageManager.SubscribeReusable<MessageChangePlayerAbilityActivation>(this, message =>
            Worker.ChangePlayerAbilityActivation(new(message.ControllerId, message.Activation, message.HandShow)).Detach(this));
    }

    public Task Select(Player player, CustomDynamicDataHandler data) => Worker.Select(player, data.Text("ActionName"), [.. data.data]);

    public Task Choose(Player player, CustomDynamicDataHandler data)
    {
        if (data.Find("SubActionName") is not null)
            return Worker.Choose(player, data.Text("ActionName"), data.Int("TargetEntityId"), data.Text("SubActionName"));
        var keys = string.Join(", ", data.data.Select(static entry => entry.key));
        Process.The<Complaints>().Write(LogKind.Warning, "subActionName is null", $"Elements => {keys}");
        return Task.CompletedTask;
    }

    public Task Withdraw(Player player, CustomDynamicDataHandler data) => Worker.Withdraw(player);

    /// <summary>Begins a new list of actions, unless a moderator calls for a night in the middle of a turn of the night: its choices stay.</summary>
    public void OnGoNight(GoNightSuccessEvent night)
    {
        if (Worker.IsServer) Begin().Detach(this);

        async Task Begin()
        {
            if (!await ActionTime.TurnOfTheMafia.IsNow() && !await ActionTime.TurnOfTheCity.IsNow()) Worker.ClearActions();
        }
    }
}

/// <summary>Tells each player about his own actions only.</summary>
public sealed class MasterWorkerLinkActionManagerNetwork : MatchNews
{
    public required MasterWorkerActionManager actions { get; init; }

    public void ActionAddedCallback(ActionAddedEvent added) => Tell(added.ActionHolder);

    /// <summary>Repeats what was chosen if a moderator had made it day in the middle of a turn, because phones forget it by day.</summary>
    public void OnGoNight(GoNightSuccessEvent night)
    {
        foreach (var action in actions.WaitingOfTheNight) Tell(action);
    }

    public void ActionCanceledCallback(ActionCanceledEvent cancelled) =>
        Tell(cancelled.ActionHolder.ExecutorCid, new MessageActionCanceled { ActionId = ActionsData.NameForPlayer(cancelled.ActionHolder.ActionName) });

    void Tell(ActionHolder action) => Tell(action.ExecutorCid, new MessageActionAdded
    {
        ExecutorEntityId = action.Executor, ExecutorControllerId = action.ExecutorCid, TargetEntityId = action.Target,
        TargetControllerId = action.TargetCid, ActionName = ActionsData.NameForPlayer(action.ActionName),
    });

    public void ActionSelectedCallback(ActionSelectEvent answer) => Tell(answer.ExecutorControllerId, new MessageActionSelect
    {
        ExecutorEntityId = answer.ExecutorEntityId, ExecutorControllerId = answer.ExecutorControllerId, IgnoreList = answer.IgnoreList,
        ActionName = ActionsData.NameForPlayer(answer.ActionName), CanExecute = answer.CanExecute, Data = answer.Data,
    });

    public void ChangePlayerAbilityActivationCallback(ChangePlayerAbilityActivation change) => Tell(change.ControllerId,
        new MessageChangePlayerAbilityActivation { ControllerId = change.ControllerId, Activation = change.Activation, HandShow = change.HandShow });

    public void OnNewActionAddedToPlayerCallback(OnNewActionAddedToPlayerEvent added) =>
        Tell(added.Entity.ControllerId, Filled(new MessageAddNewActionToPlayer(), added.Entity, added.Action));

    public void OnActionRemovedFromPlayerCallback(OnActionRemovedFromPlayerEvent removed) =>
        Tell(removed.Entity.ControllerId, Filled(new MessageActionRemovedFromPlayer(), removed.Entity, removed.Action));

    public void OnSyncActionsCallback(OnSyncActionsForWorker told) => Tell(told.Entity.ControllerId, new MessageSyncActionsForWorker
    {
        ControllerId = told.Entity.ControllerId, EntityId = told.Entity.EntityId,
        Actions = [.. told.Actions.Select(static action => ActionsData.NameForPlayer(action.Name)).Distinct()],
    });

    public void OnHighlightAction(HighlightActionEvent highlight) =>
        TellAll(new MessageHighlightAction { ActionId = ActionsData.NameForPlayer(highlight.ActionId) });

    static T Filled<T>(T message, IEntity entity, BaseAction action) where T : MessageEntityAction
    {
        message.ControllerId = entity.ControllerId;
        message.EntityId = entity.EntityId;
        message.ActionId = ActionsData.NameForPlayer(action.Name);
        return message;
    }

    /// <summary>Sends actions that he got after the deal, those that he has chosen, and whether he can act now.</summary>
    public override async Task BringUpToDate(Player player)
    {
        var id = player.ConnectionId;
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity is not { } role || role.FindWorker<WorkerAction>() is not { } worker)
            return;
        OnSyncActionsCallback(new(role, [.. worker.ActionList]));
        if (actions.ActivationOf(id) is { } activation) ChangePlayerAbilityActivationCallback(activation);
        foreach (var action in actions.WaitingOf(id)) Tell(action);
    }
}
