namespace Tarnwick.Match.Systems;

/// <summary>The actions of one role, on the match server and on its player's phone.</summary>
public sealed class WorkerAction(IEntity entity, IEnumerable<BaseAction> actions) : BaseEntityWorker(entity)
{
    readonly List<BaseAction> actions = [.. actions];

    public readonly Signal<OnNewActionAddedToPlayerEvent> OnAddNewActionToWorkerEvent = new();
    public readonly Signal<OnActionRemovedFromPlayerEvent> OnRemoveActionFromWorkerEvent = new();

    public readonly Signal<OnSyncActionsForWorker> OnSyncActionsEvent = new();

    public IReadOnlyList<BaseAction> ActionList => actions;

    /// <summary>Announces all of the role's actions.</summary>
    public void Sync() => OnSyncActionsEvent.Raise(new(Entity, [.. actions]));

    public BaseAction? FindAction(string name) => actions.Find(action => action.Name == name);

    /// <summary>Adds an action, unless the role already has it.</summary>
    public bool AddNewAction(string name)
    {
        if (FindAction(name) is not null || ActionsData.CreateActionWithTag(name) is not { } action) return false;
        actions.Add(action);
        OnAddNewActionToWorkerEvent.Raise(new(Entity, action));
        return true;
    }

    public bool RemoveAction(string name)
    {
        if (FindAction(name) is not { } action) return false;
        actions.Remove(action);
        OnRemoveActionFromWorkerEvent.Raise(new(Entity, action));
        return true;
    }

    /// <summary>The first condition that keeps the player from using an action now; null if there is none.</summary>
    public Task<ActionCondition?> WhyNot(BaseAction action) => Failing(action.Info.Conditions);

    /// <summary>Whether a chosen action still has an effect when it is carried out.</summary>
    public async Task<bool> CanExecute(string name) => FindAction(name) is { } action && await Failing(action.Info.ExecuteConditions) is null;

    async Task<ActionCondition?> Failing(ActionCondition[] conditions)
    {
        foreach (var condition in conditions)
            if (!await condition.Holds(Entity)) return condition;
        return null;
    }
}
