namespace Tarnwick.Match.Systems;

/// <summary>An action that a player has chosen. Without a target, the target's entity id is -1.</summary>
/// <param name="SubAction">What was chosen in addition to the target, such as a guessed role.</param>
public sealed record ActionHolder(
    string ActionName, string ExecutorCid, int Executor, string TargetCid = "", int Target = -1, string SubAction = "")
{
    public ActionInfo Info { get; } = ActionsData.Find(ActionName)!;

    /// <summary>Whether the action's time has passed, even if it had no effect.</summary>
    public bool Executed { get; set; }

    /// <summary>The room for the Mafia's vote on its target.</summary>
    public MasterJobOpenNewRoomCallback Room { get; set; }
}

/// <summary>The chosen actions with the same sort number.</summary>
public sealed record ActionGroup(int SortNumber, ActionHolder[] ActionHolders);

/// <summary>The entity for which a condition is checked.</summary>
public sealed record EntityConditionTarget(IEntity Entity) : IConditionTarget;
