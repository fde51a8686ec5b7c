namespace Tarnwick.Match.Client;

/// <summary>
/// Shows the player his role's actions and possible targets, and sends his choices to the match server. A choice is shown as made only after the server has
/// confirmed it.
/// </summary>
public sealed class MasterWorkerActionManagerHud(ActionsPanel panel, RulingPanel ruling, MasterWorkerIndicatorHud indicator, MasterWorkerPlayersHud players)
    : MasterWorkerAsync, IEntityHandlerMasterWorker, IMasterWorkerOwnerId
{
    /// <summary>Seconds that a player needs to notice that he is awake, before he is asked to choose.</summary>
    const double Moment = .5;

    /// <summary>Seconds for which an action's explanation is shown, and the minimum if several follow each other.</summary>
    const double Explanation = 10, ShortExplanation = 4;

    const string DescriptionSeen = "DescriptionSeen";

    readonly Dictionary<string, ActionHudInfoNew> actionsHudInfo = DataFile.Read<Dictionary<string, ActionHudInfoNew>>("actions") ?? [];
    readonly List<ActionHud> actionsHud = [];

    /// <summary>Actions that were offered to the player without a touch on their button.</summary>
    readonly HashSet<ActionHud> offered = [];
    ActionHud? selected;
    Routine? explaining;

    /// <summary>The action that was offered last, until the player touches one.</summary>
    ActionHud? untouched;

    /// <summary>An action can't be used. Carries the popup message that explains why.</summary>
    public readonly Signal<(ActionHud Action, string Message)> onActionHudErrored = new();

    /// <summary>An action can be used for the first time. Its explanation is shown for some seconds, or until it is no longer needed.</summary>
    public readonly Signal<(ActionHud Action, double Seconds, Func<bool> IsOver)> onActionExplained = new();

    /// <summary>The player's actions have changed.</summary>
    public readonly Signal onActionsSynced = new();

    /// <summary>The player can fire his gun only for some more seconds.</summary>
    public readonly Signal onLastChance = new();

    public string OwnerId { get; set; } = "";

    public IReadOnlyList<ActionHud> ActionsHud => actionsHud;

    public override Task ActiveMasterWorker()
    {
        panel.cancelExecutedActions.Pressed = CancelExecutedActions;
        panel.cancelSelectedAction.Pressed = () =>
        {
            UnSelect();
            Show();
        };
        MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent _) =>
        {
            offered.Clear();
            return SyncActionsActivation();
        });
        SyncAt<GoDaySuccessEvent>();
        SyncAt<GoNightSuccessEvent>();
        SyncAt<TimerStartEvent>();
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) =>
        {
            // The time to choose is over, except for a moderator.
            if (selected is not { IsOfModerators: true }) UnSelect();
            return SyncActionsActivation();
        });
        SyncAt<ChangePlayerAbilityActivation>();
        SyncAt<AttributeChangedEvent>();
        SyncAt<WorkerAttributesListChangedEvent>();
        SyncAt<PlayerDeadEvent>();
        SyncAt<InGameDataChangedEvent>();
        SyncAt<StatusEffectAddedEvent>(static told => told.Status.StatusName == StatusEffectsData.FREEZE_ACTIONS);
        SyncAt<StatusEffectRemovedEvent>(static told => told.Status.StatusName == StatusEffectsData.FREEZE_ACTIONS);
        MasterBroadcast.SubscripBroadcast<ActionSelectEvent>(this, OnActionSelected);
        MasterBroadcast.SubscripBroadcast<ActionAddedSuccessfullyEvent>(this, OnActionAdded);
        MasterBroadcast.SubscripBroadcast(this, (ActionCanceledSuccessfullyEvent told) =>
        {
            Find(told.ActionId)?.Targets.Clear();
            return SyncActionsActivation();
        });
        MasterBroadcast.SubscripBroadcast(this, (OnNewActionAddedToPlayerEvent told) => CreateAction(told.Entity, told.Action));
        MasterBroadcast.SubscripBroadcast(this, (OnActionRemovedFromPlayerEvent told) => RemoveAction(told.Entity, told.Action));
        // A moderator's microphone switch follows his real state, because the end of a pause also mutes him.
        MasterBroadcast.SubscripBroadcast(this, (CommunicationIoSetedEvent told) =>
        {
            if (told.Entity.ControllerId == OwnerId) Find(ActionsData.SET_MICROPHONE_ON_ACTION_NAME)?.Button.IsOn = !told.Microphone;
        });
        MasterBroadcast.SubscripBroadcast(this, (HighlightActionEvent told) =>
        {
            if (Find(told.ActionId) is not { } hud) return;
            ruling.ShowsPenalties = false;
            if (hud.IsUsable) onLastChance.Raise();
            hud.Button.Highlight();
        });
        return Task.CompletedTask;
    }

    void SyncAt<T>(Func<T, bool>? when = null) where T : IMasterWorkerArgs =>
        MasterBroadcast.SubscripBroadcast(this, (T told) => when?.Invoke(told) == false ? Task.CompletedTask : SyncActionsActivation());

    ActionHud? Find(string name) => actionsHud.Find(hud => hud.Action.Name == name);

    // Adding and removing actions.

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerAction>(entity, out var worker)) return;
        AddToWorkers(worker, entity.EntityId);
        foreach (var action in worker.ActionList) CreateAction(entity, action).Detach(this);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerAction>(entity, out var worker)) return;
        RemoveToWorkers(entity.EntityId);
        foreach (var action in worker.ActionList) RemoveAction(entity, action).Detach(this);
    }

    Task CreateAction(IEntity entity, BaseAction action)
    {
        if (entity.ControllerId != OwnerId || FindWorkerWithId<WorkerAction>(entity.EntityId) is not { } worker || Find(action.Name) is not null)
            return Task.CompletedTask;
        if (!actionsHudInfo.TryGetValue(action.Name, out var info))
        {
            Process.Log.Error("Error Create Action", $"No icon or text is defined for {action.Name}.");
            return MasterJobManager.DoJob(new MasterJobError(EnumError.CantFindActionHudInfo));
        }
        var hud = new ActionHud(worker, action, info, OnActionClicked);
        actionsHud.Add(hud);
        var row =
            hud.IsGun ? panel.dayActions
            : !hud.IsOfModerators ? panel.abilities
            : info.actionGroupEnum == ActionGroupEnum.Penalty ? ruling.penalties
            : ruling.actions;
        row.Add(hud.Button);
        return SyncActionsActivation();
    }

    Task RemoveAction(IEntity entity, BaseAction action)
    {
        if (entity.ControllerId != OwnerId) return Task.CompletedTask;
        if (Find(action.Name) is not { } hud) return MasterJobManager.DoJob(new MasterJobError(EnumError.CantFindActionHud));
        if (hud == selected) UnSelect();
        actionsHud.Remove(hud);
        hud.Button.Destroy();
        return SyncActionsActivation();
    }

    // Showing what is possible now.

    public async Task SyncActionsActivation()
    {
        foreach (var hud in actionsHud.ToArray()) await hud.Sync(players.TakesPart || hud.IsOfModerators);
        if (selected is { IsUsable: false }) UnSelect();
        Show();
        Offer();
        if (explaining is not { IsRunning: true } && Unexplained().Any()) explaining = Run(Explain);
        onActionsSynced.Raise();
    }

    /// <summary>If the player has only one action, asks him for its target at once. Not by day: a gun should only be drawn by the player himself.</summary>
    void Offer()
    {
        if (selected is not null || FindOnly() is not { } only || !offered.Add(only)) return;
        Run(async me =>
        {
            // After a first target, the player may touch the second one at once.
            await me.Seconds(only.Targets.Count > 0 ? Moment / 5 : Moment);
            // A joining phone is told of one action after the other.
            if (selected is not null || FindOnly() != only) return;
            untouched = only;
            RequestSelection(only);
        });
    }

    /// <summary>Forgets the player's selection and what was kept for each action. The match server isn't told.</summary>
    public Task OnRequestToResetActions()
    {
        foreach (var hud in actionsHud) hud.Reset();
        UnSelect();
        return SyncActionsActivation();
    }

    ActionHud? FindOnly() => actionsHud.FindAll(static hud => hud.IsUsable) is [{ IsOfTheNight: true, HudInfo.actionType: ActionType.Targetable } only] ? only : null;

    IEnumerable<ActionHud> Unexplained() => actionsHud.Where(static hud =>
        hud is { IsUsable: true, Button.IsActive: true, HudInfo.descriptions.Length: > 0 } && hud.GetParam(DescriptionSeen) is null);

    async Task Explain(Routine me)
    {
        // With a single action the question already explains it.
        await me.Seconds(Moment * 2);
        var seconds = Math.Max(ShortExplanation, Explanation / Math.Max(1, Unexplained().Count()));
        while (selected is null && Unexplained().FirstOrDefault() is { } hud)
        {
            // Waits while the player reads his role, because its card covers the buttons.
            await me.Until(() => !Process.Scenes.All<RolesView>().Any(static card => card.IsVisible));
            hud.AddParam(new(DescriptionSeen, true));
            var isOver = () => selected is not null || !hud.IsUsable;
            onActionExplained.Raise((hud, seconds, isOver));
            var end = Process.Time + seconds;
            await me.Until(() => Process.Time >= end || isOver());
        }
    }

    void Show()
    {
        var active = actionsHud.Where(static hud => hud is { IsActive: true, IsGun: false, IsOfModerators: false }).ToArray();
        var done = active.Where(static hud => hud.Targets.Count > 0).ToArray();
        foreach (var hud in actionsHud)
        {
            hud.Button.IsSelected = hud == selected;
            // Used actions need no button, and neither do guns that can't be fired.
            hud.Button.Active = hud.IsUsable || hud is { IsActive: true, IsGun: false, Targets.Count: 0 };
        }
        if (selected is { IsOfModerators: true }) ruling.Question = selected.Question;
        panel.cancelSelectedAction.Active = selected is { IsOfModerators: false };
        panel.cancelExecutedActions.Active = selected is null && done.Any(static hud => !hud.HudInfo.isFinal);
        panel.Active = active.Length > 0;
        if (panel.Active) Tell(active, done).Detach(this);
    }

    async Task Tell(ActionHud[] active, ActionHud[] done)
    {
        panel.Text = selected is { IsGun: false } ? selected.Question
            : done.Length > 0 ? string.Join('\n', done.Select(hud => string.Format(null, hud.HudInfo.chosen, Names.Of(hud.Targets.Select(players.Named)))))
            : active is [{ Obstacle: { } why }, ..] && Array.TrueForAll(active, static hud => !hud.IsUsable) ? await ActionErrors.Reason(why)
            : active[0].IsOfTheNight ? "بیداری! امشب چه می‌کنی؟" : "";
    }

    // Choosing.

    void OnActionClicked(ActionHud hud)
    {
        var isUntouched = hud == untouched;
        untouched = null;
        if (hud == selected)
        {
            // He wants to use what has just opened by itself.
            if (isUntouched) return;
            UnSelect();
            Show();
        }
        else if (hud.Obstacle is { } why) Refuse(hud, ActionErrors.MessageOf(why));
        else RequestSelection(hud);
    }

    void Refuse(ActionHud hud, string message)
    {
        var error = ActionErrors.ErrorOf(message);
        onActionHudErrored.Raise((hud, message));
        MasterBroadcast.Broadcast(new ActionHudErroredEvent(hud, error)).Detach(this);
        MasterJobManager.DoJob(new MasterJobError(error)).Detach(this);
    }

    void RequestSelection(ActionHud hud)
    {
        if (hud.HudInfo.actionType != ActionType.Group) Ask();
        else indicator.Run(hud.Action.Name, (choice, title) =>
        {
            (hud.SubAction, hud.Question) = (choice, $"چه کسی {title} است؟");
            Ask();
        });

        void Ask() => Send(CommandNames.ActionSelect, new("ControllerId", OwnerId), new("EntityId", hud.Role.EntityId),
            new("ActionName", hud.Action.Name), new("SubActionName", hud.SubAction));
    }

    /// <summary>Takes the server's answer: who can't be chosen, or that the action can't be used.</summary>
    async Task OnActionSelected(ActionSelectEvent told)
    {
        UnSelect();
        if (Find(told.ActionName) is not { } hud) return;
        if (!told.CanExecute) Refuse(hud, await ActionErrors.Refusal(hud.Action.Name));
        else
        {
            selected = hud;
            hud.AddParam(new(DescriptionSeen, true));
            await MasterJobManager.DoJob(new MasterJobCreateTargets(told.IgnoreList, TargetClicked)
            {
                Icon = hud.HudInfo.defaultIcon, Colour = hud.HudInfo.defaultColor, AllPlayers = hud.IsOfModerators, AtAnyTime = hud.IsOfModerators,
                Dropped = () =>
                {
                    selected = null;
                    Show();
                },
            });
        }
        await SyncActionsActivation();
    }

    void TargetClicked(UiContentCallbackTarget target)
    {
        if (selected is not { } hud) return;
        Send(CommandNames.AddAction,
            new("TargetEntityId", target.EntityId), new("TargetControllerId", target.ControllerId), new("SubActionName", hud.SubAction),
            new("ExecutorEntityId", hud.Role.EntityId), new("ExecutorControllerId", OwnerId), new("ActionName", hud.Action.Name));
    }

    Task OnActionAdded(ActionAddedSuccessfullyEvent told)
    {
        if (Find(told.ActionName) is not { } hud) return Task.CompletedTask;
        if (told.TargetControllerId.Length > 0 && !hud.Targets.Contains(told.TargetControllerId)) hud.Targets.Add(told.TargetControllerId);
        ruling.ShowsPenalties = false;
        UnSelect();
        offered.Clear();
        return SyncActionsActivation();
    }

    void UnSelect()
    {
        if (selected is null) return;
        if (selected.IsOfModerators) ruling.Question = null;
        selected = null;
        indicator.Stop();
        MasterJobManager.DoJob(new MasterJobDestroyTargets()).Detach(this);
    }

    public void CancelExecutedActions()
    {
        if (actionsHud.Find(static hud => hud.Targets.Count > 0) is not { } any) return;
        Send(CommandNames.RemoveAction, new CustomDynamicData("EntityId", any.Role.EntityId));
        foreach (var hud in actionsHud.Where(static hud => !hud.HudInfo.isFinal)) hud.Targets.Clear();
        UnSelect();
        offered.Clear();
        // The refund arrives with the next attribute update, and then the player is asked again.
        panel.Text = "پس گرفتی؛ دوباره انتخاب کن.";
        panel.cancelExecutedActions.Active = false;
    }

    void Send(CommandNames command, params CustomDynamicData[] data) =>
        MasterJobManager.DoJob(new MasterJobSendCommand(command, data)).Detach(this);
}
