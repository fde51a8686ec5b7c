namespace Tarnwick.Match.Client;

/// <summary>An action of the player's role, as his phone shows it.</summary>
public sealed class ActionHud
{
    readonly WorkerAction worker;

    /// <summary>Data kept for the action as long as the player has it.</summary>
    readonly CustomDynamicDataHandler parameters = new();

    public ActionHud(WorkerAction worker, BaseAction action, ActionHudInfoNew info, Action<ActionHud> pressed)
    {
        this.worker = worker;
        Action = action;
        HudInfo = info;
        Question = info.descriptions;
        Button = new(action.Name, info, IsOfModerators, IsGun) { Pressed = () => pressed(this) };
    }

    public BaseAction Action { get; }
    public ActionHudInfoNew HudInfo { get; }
    public ActionButton Button { get; }
    public IEntity Role => worker.Entity;

    /// <summary>Whether it is time for the action, even if it can't be used.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The condition that keeps the player from using the action now.</summary>
    public ActionCondition? Obstacle { get; private set; }
    public bool IsUsable => IsActive && Obstacle is null;

    public bool IsGun => Action.Info.Time == ActionTime.Day;
    public bool IsOfModerators => Action.Info.Time == ActionTime.Ever;
    public bool IsOfTheNight => Action.Info.Time is ActionTime.TurnOfTheMafia or ActionTime.TurnOfTheCity;

    /// <summary>Shown while the player chooses a target.</summary>
    public string Question { get; set; }

    /// <summary>The player's choice from the action's list.</summary>
    public string SubAction { get; set; } = "";

    /// <summary>Controller ids of the chosen players.</summary>
    public List<string> Targets { get; } = [];

    public void AddParam(CustomDynamicData entry) => parameters.Add(entry.key, entry.value);

    public void AddParams(CustomDynamicData[] entries)
    {
        foreach (var entry in entries) AddParam(entry);
    }

    public DynamicVariable? GetParam(string key) => parameters.Find(key)?.value;
    public void Reset() => parameters.Clear();

    public async Task Sync(bool mayAct)
    {
        var (wasActive, wasUsable) = (IsActive, IsUsable);
        IsActive = mayAct && await Action.Info.Time.IsNow() && await FitsPause();
        Obstacle = IsActive ? await worker.WhyNot(Action) : null;
        if (wasActive && !IsActive) Targets.Clear();
        Button.IsUsable = IsUsable;
        Button.StackCount = Role.FindWorker<WorkerAttribute>()?.GetAttributeValue(Action.Info.CostName) ?? 0;
        if (IsActive != wasActive)
            await (IsActive ? MasterBroadcast.Broadcast(new ActionHudActivationEvent(this)) : MasterBroadcast.Broadcast(new ActionHudInactivationEvent(this)));
        if (IsUsable != wasUsable)
            await (IsUsable ? MasterBroadcast.Broadcast(new ActionHudEnabledEvent(this)) : MasterBroadcast.Broadcast(new ActionHudDisabledEvent(this)));
    }

    /// <summary>Some of a moderator's actions are only possible during a pause, others only outside of one.</summary>
    async Task<bool> FitsPause() => Action.Name switch
    {
        ActionsData.PAUSE_GAME_ACTION_NAME => await ActionConditions.GameIsNotPaused.Holds(Role),
        ActionsData.UNPAUSE_GAME_ACTION_NAME or ActionsData.SET_MICROPHONE_ON_ACTION_NAME => !await ActionConditions.GameIsNotPaused.Holds(Role),
        _ => true,
    };
}
