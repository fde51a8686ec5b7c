namespace Tarnwick.Match.Systems;

/// <summary>
/// One thing that a role can do. It belongs to one role entity. All of it happens on the match server; phones have it only to know that
/// they may ask.
/// </summary>
public abstract class BaseAction(string name)
{
    public string Name => name;
    public ActionInfo Info { get; } = ActionsData.Find(name)!;

    /// <summary>It has been chosen: does what happens at once. False refuses the choice.</summary>
    public abstract Task<bool> Added(IEntity executor, IEntity? target);

    /// <summary>The choice is taken back. False holds on to it.</summary>
    public virtual Task<bool> Removed(IEntity executor, IEntity? target) => Task.FromResult(false);

    /// <summary>Another choice of his has cancelled it.</summary>
    public virtual Task Refresh(IEntity executor) => Task.CompletedTask;

    /// <summary>Its turn in the night has come.</summary>
    public virtual Task Execute(IEntity executor, IEntity target, ActionHolder chosen) => Task.CompletedTask;

    /// <summary>Among whom a target can be chosen.</summary>
    public virtual async Task<Player[]> Reach() => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;

    /// <summary>Whether it can be done with what was chosen beside the target.</summary>
    public virtual Task<bool> Takes(string subAction) => Task.FromResult(true);

    /// <summary>Players whom it may not be used on, beside those whom nobody may choose.</summary>
    public virtual Task<string[]> Spared() => Task.FromResult<string[]>([]);

    protected static WorkerStatusEffect Marks(IEntity player) => player.FindWorker<WorkerStatusEffect>()!;

    protected static async Task<EntityBaseCharacter> RoleOf(IEntity player) =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ControllerId))).Entity
        ?? throw new InvalidOperationException($"{player.ControllerId} has no role.");

    protected static async Task<Player> SeatOf(IEntity role) => (await MasterJobManager.DoJob(new MasterJobGetPlayer(role.ControllerId))).Player
        ?? throw new InvalidOperationException($"{role.ControllerId} has no seat.");

    protected static async Task Score(IEntity executor, string deed, IEntity target) =>
        await (await SeatOf(executor)).Entity.FindWorker<WorkerScore>()!.AddScore(ScoresData.ForDeed(deed, target.ControllerId));

    protected static void Hurt(IEntity player) => player.FindWorker<WorkerAttribute>()!.DecreaseAttribute(AttributesData.ATTRIBUTE_HEALTH, 1);

    protected static async Task<int> Day() => (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;

    protected static async Task<DynamicVariable?> Remembered(string key) => (await MasterJobManager.DoJob(new MasterJobGetInGameData(key))).Value;

    /// <summary>Counts up something that the match remembers.</summary>
    protected static async Task Count(string key) =>
        await MasterJobManager.DoJob(new MasterJobAddInGameData(key, ((await Remembered(key))?.intValue ?? 0) + 1));

    /// <summary>The Mafia shot that leads it is waiting tonight, or done.</summary>
    protected static async Task<bool> IsChosen(string action) => (await MasterJobManager.DoJob(new MasterJobGetActionFromActionList(action))).Action is not null;
}

/// <summary>An action that shows whom it is meant for until it is done: to its player alone, or to his friends in the Mafia.</summary>
public abstract class MarkingAction(string name, string mark, string group = StatusEffectsData.GROUP_TYPE_ENDTIMER) : BaseAction(name)
{
    protected string MarkName => mark;

    protected virtual bool IsForTheMafia => false;

    /// <summary>Whether several may choose the same player.</summary>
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
