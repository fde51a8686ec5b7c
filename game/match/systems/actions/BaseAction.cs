namespace Tarnwick.Match.Systems;

/// <summary>An action of one role entity. It is carried out on the match server; phones only need to know that the player has it.</summary>
public abstract class BaseAction(string name)
{
    public string Name => name;
    public ActionInfo Info { get; } = ActionsData.Find(name)!;

    /// <summary>Called when the action is chosen, for everything that happens at once. False refuses the choice.</summary>
    public abstract Task<bool> Added(IEntity executor, IEntity? target);

    /// <summary>Called when the player withdraws the action. False refuses it.</summary>
    public virtual Task<bool> Removed(IEntity executor, IEntity? target) => Task.FromResult(false);

    /// <summary>Called when another of the player's actions has cancelled this one.</summary>
    public virtual Task Refresh(IEntity executor) => Task.CompletedTask;

    /// <summary>Called when the action's time in the night has come.</summary>
    public virtual Task Execute(IEntity executor, IEntity target, ActionHolder chosen) => Task.CompletedTask;

    /// <summary>Players among whom a target can be chosen.</summary>
    public virtual async Task<Player[]> Reach() => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;

    /// <summary>Whether the player's additional choice, such as a guessed role, is allowed.</summary>
    public virtual Task<bool> Takes(string subAction) => Task.FromResult(true);

    /// <summary>Further players who can't be chosen for this action.</summary>
    public virtual Task<string[]> GetForbiddenTargets() => Task.FromResult<string[]>([]);

    protected static WorkerStatusEffect Marks(IEntity player) => player.FindWorker<WorkerStatusEffect>()!;

    protected static async Task<EntityBaseCharacter> RoleOf(IEntity player) =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ControllerId))).Entity
        ?? throw new InvalidOperationException($"{player.ControllerId} has no role.");

    protected static async Task<Player> PlayerOf(IEntity role) => (await MasterJobManager.DoJob(new MasterJobGetPlayer(role.ControllerId))).Player
        ?? throw new InvalidOperationException($"{role.ControllerId} has no seat.");

    protected static async Task Score(IEntity executor, string deed, IEntity target) =>
        await (await PlayerOf(executor)).Entity.FindWorker<WorkerScore>()!.AddScore(ScoresData.ForDeed(deed, target.ControllerId));

    protected static void Hurt(IEntity player) => player.FindWorker<WorkerAttribute>()!.DecreaseAttribute(AttributesData.ATTRIBUTE_HEALTH, 1);

    protected static async Task<int> Day() => (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;

    protected static async Task<DynamicVariable?> GetGameData(string key) => (await MasterJobManager.DoJob(new MasterJobGetInGameData(key))).Value;

    /// <summary>Raises a counter in the match's data.</summary>
    protected static async Task Count(string key) =>
        await MasterJobManager.DoJob(new MasterJobAddInGameData(key, ((await GetGameData(key))?.intValue ?? 0) + 1));

    /// <summary>Whether an action was chosen tonight, even if it is already done.</summary>
    protected static async Task<bool> IsChosen(string action) =>
        (await MasterJobManager.DoJob(new MasterJobGetActionFromActionList(action))).Action is not null;
}

/// <summary>An action that marks its target until it is done. Only the player sees the mark, or his friends in the Mafia.</summary>
public abstract class MarkingAction(string name, string mark, string group = StatusEffectsData.GROUP_TYPE_ENDTIMER) : BaseAction(name)
{
    protected string MarkName => mark;

    protected virtual bool IsForTheMafia => false;

    /// <summary>Whether several players can choose the same target.</summary>
    protected virtual bool CanShare => false;

    protected virtual BaseStatusEffect Mark(IEntity executor) => new(executor.ControllerId, mark, group);

    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        if (!CanShare && Marks(target!).HaveStatusEffect(mark)) return false;
        Marks(target!).Add(Mark(executor), await Audience(executor));
        return true;
    }

    public override async Task<bool> Removed(IEntity executor, IEntity? target)
    {
        await Unmark(executor, target!);
        return true;
    }

    protected async Task Unmark(IEntity executor, IEntity target) => Marks(target).Remove(Mark(executor), await Audience(executor));

    async Task<SyncInfo> Audience(IEntity executor) => IsForTheMafia && executor is EntityBaseCharacter { Character.group: var friends }
        ? SyncInfo.Only(await CharactersExt.GetControllerIdFromTeamAndGroup(TeamNames.Mafia, friends))
        : SyncInfo.Only(executor.ControllerId);
}
