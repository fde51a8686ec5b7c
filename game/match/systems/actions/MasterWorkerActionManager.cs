namespace Tarnwick.Match.Systems;

/// <summary>Knows each role's actions and those that were chosen. The match server checks and carries them out; a phone knows only its player's.</summary>
public sealed partial class MasterWorkerActionManager : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<ActionAddedEvent> onActionAddedEvent = new();
    public readonly MasterWorkerEvent<ActionRemovedEvent> onActionRemovedEvent = new();
    public readonly MasterWorkerEvent<ActionCanceledEvent> onActionCanceledEvent = new();
    public readonly MasterWorkerEvent<ActionExecutedEvent> onActionExecutedEvent = new();
    public readonly MasterWorkerEvent<ActionsExecutedEvent> onActionsExecutedEvent = new();
    public readonly MasterWorkerEvent<ActionSelectEvent> onActionSelectEvent = new();
    public readonly MasterWorkerEvent<ChangePlayerAbilityActivation> onChangePlayerAbilityActivation = new();
    public readonly MasterWorkerEvent<HighlightActionEvent> onHighlightAction = new();
    public readonly MasterWorkerEvent<OnNewActionAddedToPlayerEvent> onNewActionAddedToPlayerEvent = new();
    public readonly MasterWorkerEvent<OnActionRemovedFromPlayerEvent> onActionRemovedFromPlayerEvent = new();
    public readonly MasterWorkerEvent<OnSyncActionsForWorker> onSyncActionsForWorkerEvent = new();

    /// <summary>Actions chosen since nightfall, in that order.</summary>
    readonly List<ActionHolder> chosen = [];
    readonly Dictionary<string, ChangePlayerAbilityActivation> activations = [];

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSetAbilityActivation job) =>
            ChangePlayerAbilityActivation(new(job.ControllerId, job.Activation, job.HandShow)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetActionFromActionList job) =>
            new MasterJobGetActionFromActionListCallback(
                chosen.Find(action => action.ActionName == job.ActionName && (job.TargetId ?? action.TargetCid) == action.TargetCid)));
        MasterJobManager.SubscriptJob(this, async (MasterJobExecuteActionsInOrder job) =>
            new MasterJobExecuteActionsInOrderCallback(await ExecuteActionsInOrder(job.Order)));
        MasterJobManager.SubscriptJob(this, async (MasterJobExecuteTeamActions job) =>
        {
            if (job.Team == TeamNames.Mafia) await MafiasActionsExecute();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddNewActionToWorker job) =>
            new MasterJobAddNewActionToWorkerCallback(AddNewAction(job.EntityId, job.ActionId)));
        MasterJobManager.SubscriptJob(this, (MasterJobRemoveActionFromWorker job) =>
            new MasterJobRemoveActionFromWorkerCallback(RemoveActionFromWorker(job.EntityId, job.ActionId)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetWorkerAction job) =>
            new MasterJobGetWorkerActionCallback(FindWorkerWithId<WorkerAction>(job.EntityId)));
        MasterJobManager.SubscriptJob(this, (MasterJobExecuteActions _) => ExecuteAll());
        MasterJobManager.SubscriptJob(this, (MasterJobHighlightAction job) => HighlightAction(job.ActionId));
        MasterJobManager.SubscriptJob(this, async (MasterJobRemoveMafiasActions _) =>
        {
            foreach (var role in (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Mafia))).Characters)
                await RemoveActions(role, static _ => Task.FromResult(true));
        });
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerAction>(entity, out var worker)) return;
        AddToWorkers(worker, entity.EntityId);
        Hear(worker, isHeard: true);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerAction>(entity, out var worker)) return;
        RemoveToWorkers(entity.EntityId);
        Hear(worker, isHeard: false);
    }

    void Hear(WorkerAction worker, bool isHeard)
    {
        worker.OnAddNewActionToWorkerEvent.Set(onNewActionAddedToPlayerEvent.Announce, isHeard);
        worker.OnRemoveActionFromWorkerEvent.Set(onActionRemovedFromPlayerEvent.Announce, isHeard);
        worker.OnSyncActionsEvent.Set(onSyncActionsForWorkerEvent.Announce, isHeard);
    }

    public bool AddNewAction(int entityId, string name) => FindWorkerWithId<WorkerAction>(entityId)?.AddNewAction(name) ?? false;
    public bool RemoveActionFromWorker(int entityId, string name) => FindWorkerWithId<WorkerAction>(entityId)?.RemoveAction(name) ?? false;

    /// <summary>Gives a role exactly these actions. On a returning phone it begins with those of the deal, of which its player may have lost some.</summary>
    public void SetActions(int entityId, string[] names)
    {
        if (FindWorkerWithId<WorkerAction>(entityId) is not { } worker) return;
        foreach (var lost in worker.ActionList.Select(static action => action.Name).Except(names).ToArray()) worker.RemoveAction(lost);
        foreach (var name in names) worker.AddNewAction(name);
    }

    public void HighlightAction(string name) => onHighlightAction.Announce(new(name));

    public Task ChangePlayerAbilityActivation(ChangePlayerAbilityActivation change)
    {
        activations[change.ControllerId] = change;
        return onChangePlayerAbilityActivation.RaiseAndBroadcast(change);
    }

    /// <summary>The state of a player's action buttons.</summary>
    public ChangePlayerAbilityActivation? ActivationOf(string controllerId) => activations.GetValueOrDefault(controllerId);

    /// <summary>The player's chosen actions that are still to be carried out.</summary>
    public ActionHolder[] WaitingOf(string controllerId) => [.. chosen.Where(action => action.ExecutorCid == controllerId && !action.Executed)];

    public ActionHolder[] WaitingOfTheNight => [.. chosen.Where(static action => !action.Executed && action.Info.Time != ActionTime.Ever)];

    public void ClearActions() => chosen.Clear();

    // Players' commands.

    /// <summary>Tells a player whom he can choose for an action. An action without a target is carried out at once.</summary>
    public async Task Select(Player player, string name, CustomDynamicData[] data)
    {
        if (await Held(player, name) is not var (worker, action)) return;
        if (!await MayUse(worker, action)) Refuse(worker, action, data);
        else if (!action.Info.HasTarget) await Add(worker, action, null, "");
        else onActionSelectEvent.Raise(new(worker.Entity.EntityId, player.ConnectionId, await Forbidden(worker, action), action.Name, true, data));
    }

    /// <summary>Accepts a player's action if the rules allow it now.</summary>
    public async Task Choose(Player player, string name, int targetId, string subAction)
    {
        if (await Held(player, name) is not var (worker, action)) return;
        var target = action.Info.HasTarget ? (await action.Reach()).FirstOrDefault(player => player.EntityId == targetId)?.Entity : null;
        if (action.Info.HasTarget == (target is null) || !await MayUse(worker, action) || !await action.Takes(subAction)
            || target is not null && (await Forbidden(worker, action)).Contains(target.ControllerId)) Refuse(worker, action);
        else await Add(worker, action, target, subAction);
    }

    /// <summary>Withdraws a player's actions, as long as he can still choose.</summary>
    public async Task Withdraw(Player player)
    {
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity is { } role)
            await RemoveActions(role, static action => action.Info.Time.IsNow());
    }

    async Task<(WorkerAction, BaseAction)?> Held(Player player, string name)
    {
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity?.FindWorker<WorkerAction>() is not { } worker)
            return null;
        // A player with a gun doesn't know whether it is real.
        var action = worker.FindAction(name) ?? worker.ActionList.FirstOrDefault(held => ActionsData.NameForPlayer(held.Name) == name);
        return action is null ? null : (worker, action);
    }

    static async Task<bool> MayUse(WorkerAction worker, BaseAction action) =>
        (action.Info.Time == ActionTime.Ever || worker.Entity.FindWorker<WorkerCharacterDead>() is { IsDead: false }
            && !await IsOut(worker.Entity.ControllerId))
        && await action.Info.Time.IsNow() && await worker.WhyNot(action) is null
        // Actions with a target are carried out later: a target can be chosen only if that will be possible.
        && (!action.Info.HasTarget || await worker.CanExecute(action.Name));

    /// <summary>Whether a player is dead or has left for good.</summary>
    static async Task<bool> IsOut(string controllerId) => (await MasterJobManager.DoJob(new MasterJobIsPlayerDead(controllerId))).IsDead;

    /// <summary>
    /// Players whom a role can't choose for an action: its friends, usually itself, those whom it has already chosen, and the action's own exceptions.
    /// </summary>
    async Task<string[]> Forbidden(WorkerAction worker, BaseAction action)
    {
        if (action.Info.Time == ActionTime.Ever)
            return [.. (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players.Except(await action.Reach())
                .Select(static player => player.ConnectionId)];
        var me = worker.Entity.ControllerId;
        var mine = chosen.Where(known => known.ActionName == action.Name && known.ExecutorCid == me).Select(static known => known.TargetCid);
        var isOfTheMafia = worker.Entity is EntityBaseCharacter { Character.team: TeamNames.Mafia };
        var mayUseOnSelf = action.Info.SelfUse && worker.Entity.FindWorker<WorkerAttribute>()?.HaveAttribute(AttributesData.ATTRIBUTE_SELF_ACTION, 1) == true;
        string[] friends =
            isOfTheMafia && action.Info.Time != ActionTime.Day ? await CharactersExt.GetControllerIdByTeam(TeamNames.Mafia)
            : mayUseOnSelf ? []
            : [me];
        return [.. mine.Concat(friends).Concat(await action.GetForbiddenTargets()).Distinct()];
    }

    void Refuse(WorkerAction worker, BaseAction action, params CustomDynamicData[] data) =>
        onActionSelectEvent.Raise(new(worker.Entity.EntityId, worker.Entity.ControllerId, [], action.Name, false, data));

    async Task Add(WorkerAction worker, BaseAction action, IEntity? target, string subAction, bool isLinked = false)
    {
        var holder = new ActionHolder(
            action.Name, worker.Entity.ControllerId, worker.Entity.EntityId, target?.ControllerId ?? "", target?.EntityId ?? -1, subAction);
        if (await action.Added(worker.Entity, target))
        {
            chosen.Add(holder);
            onActionAddedEvent.Raise(new(holder));
            if (action.Info.Time != ActionTime.Ever) await ReturnWhatIsInVain(holder.Executor);
        }
        else
        {
            Refuse(worker, action);
            // A linked action has the same consequences, but two refused ones must not trigger each other endlessly.
            if (isLinked) return;
        }
        foreach (var link in ActionLinks.WhenAdded(action.Name)) await Follow(link, holder, worker, target);
    }

    /// <summary>Withdraws what others have chosen if it can't have an effect any more, and tells them. What the player himself chose is up to the links.</summary>
    async Task ReturnWhatIsInVain(int executor)
    {
        foreach (var action in chosen.Where(action => action.Executor != executor && !action.Executed).ToArray())
            if (FindWorkerWithId<WorkerAction>(action.Executor) is { } worker && !await worker.CanExecute(action.ActionName))
                foreach (var withdrawn in await RemoveActions(worker.Entity, known => Task.FromResult(known == action)))
                    onActionCanceledEvent.Raise(new(withdrawn));
    }

    async Task Follow(ActionOperationDependenciesData link, ActionHolder source, WorkerAction worker, IEntity? target)
    {
        switch (link.doLinkOperation)
        {
            case EnumActionOperation.Cancel:
                if (worker.FindAction(link.linkActionId) is { } cancelled) await cancelled.Refresh(worker.Entity);
                Tell(await RemoveActions(worker.Entity, action => Task.FromResult(action != source && action.ActionName == link.linkActionId)));
                break;
            case EnumActionOperation.Remove:
                Tell(await RemoveActions(worker.Entity, action => Task.FromResult(action != source)));
                break;
            // Two actions that add each other are each chosen once.
            case EnumActionOperation.Add when worker.FindAction(link.linkActionId) is { } other
                && !chosen.Exists(action => action.ActionName == other.Name && action.Executor == source.Executor && !action.Executed):
                await Add(worker, other, target, source.SubAction, isLinked: true);
                break;
        }

        void Tell(List<ActionHolder> withdrawn)
        {
            foreach (var action in withdrawn) onActionCanceledEvent.Raise(new(action));
        }
    }

    async Task<List<ActionHolder>> RemoveActions(IEntity role, Func<ActionHolder, Task<bool>> which)
    {
        var withdrawn = new List<ActionHolder>();
        foreach (var action in chosen.Where(action => action.Executor == role.EntityId && !action.Executed).ToArray())
        {
            if (!await which(action) || role.FindWorker<WorkerAction>()?.FindAction(action.ActionName) is not { } held) continue;
            if (!await held.Removed(role, await PlayerOf(action.TargetCid))) continue;
            chosen.Remove(action);
            withdrawn.Add(action);
            onActionRemovedEvent.Raise(new(action));
        }
        return withdrawn;
    }

    static async Task<IEntity?> PlayerOf(string controllerId) => (await MasterJobManager.DoJob(new MasterJobGetPlayer(controllerId))).Player?.Entity;
}
