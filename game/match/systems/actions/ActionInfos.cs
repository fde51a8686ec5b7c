namespace Tarnwick.Match.Systems;

/// <summary>An action that somebody has chosen. Without a target it has the entity -1.</summary>
/// <param name="SubAction">What was chosen beside the target: the guessed role.</param>
public sealed record ActionHolder(
    string ActionName, string ExecutorCid, int Executor, string TargetCid = "", int Target = -1, string SubAction = "")
{
    public ActionInfo Info { get; } = ActionsData.Find(ActionName)!;

    /// <summary>Its turn has come, whether or not it did anything.</summary>
    public bool Executed { get; set; }

    /// <summary>Where a shot of the Mafia casts its vote.</summary>
    public MasterJobOpenNewRoomCallback Room { get; set; }
}

/// <summary>What was chosen of one sort number.</summary>
public sealed record ActionGroup(int SortNumber, ActionHolder[] ActionHolders);

/// <summary>The entity that a condition is asked about.</summary>
public sealed record EntityConditionTarget(IEntity Entity) : IConditionTarget;
