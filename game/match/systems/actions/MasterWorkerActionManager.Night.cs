namespace Tarnwick.Match.Systems;

// What was chosen is done.
public sealed partial class MasterWorkerActionManager
{
    /// <summary>Does all that waits for this pass of the night; one that fails keeps no other from its turn.</summary>
    async Task<string[]> ExecuteActionsInOrder(int order)
    {
        // The Mafia's shots are no pass: they need their vote.
        if (order < 0) return [];
        var done = new List<string>();
        var waiting = chosen.Where(action => action.Info.ExecutionOrder == order && !action.Executed).OrderBy(static action => action.Info.SortNumber);
        foreach (var action in waiting.ToArray())
            if (await Execute(action)) done.Add(action.ActionName);
        return [.. done];
    }

    async Task<bool> Execute(ActionHolder action)
    {
        action.Executed = true;
        try
        {
            if (await IsOut(action.ExecutorCid) || FindWorkerWithId<WorkerAction>(action.Executor) is not { } worker || worker.FindAction(action.ActionName) is not { } held
                || await PlayerOf(action.TargetCid) is not { } target) return false;
            await held.Execute(worker.Entity, target, action);
            await onActionExecutedEvent.RaiseAndBroadcast(new(action.ActionName, action.ExecutorCid, action.TargetCid));
            return true;
        }
        catch (Exception e)
        {
            Process.Log.Error($"{action.ActionName} of {action.ExecutorCid}", e);
            return false;
        }
    }

    /// <summary>The Mafia's votes decide who is shot; of several with as many, the lot.</summary>
    async Task MafiasActionsExecute()
    {
        // While somebody's role is being guessed, only the leader's word counts.
        var guesses = chosen.Exists(static action => action is { ActionName: ActionsData.MAFIA_NATO_ACTION_NAME, Executed: false });
        var votes = new Dictionary<string, int>();
        foreach (var shot in chosen.Where(static action => action is { Info.ExecutionOrder: < 0, Executed: false }).ToArray())
        {
            if (FindWorkerWithId<WorkerAction>(shot.Executor)?.FindAction(shot.ActionName) is not MafiaVote vote || !await Execute(shot)) continue;
            if (!guesses || vote is ActionShot) votes[shot.TargetCid] = votes.GetValueOrDefault(shot.TargetCid) + vote.VoteValue;
        }
        if (votes.Count == 0) return;
        var most = votes.Where(target => target.Value == votes.Values.Max()).Select(static target => target.Key).ToArray();
        var victim = most[Process.Random.Next(most.Length)];
        var armour = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(victim))).Entity?.FindWorker<WorkerAttribute>();
        if (armour?.HaveAttribute(AttributesData.ATTRIBUTE_ARMORED_ARMOR, 1) != true)
            (await PlayerOf(victim))?.FindWorker<WorkerAttribute>()?.DecreaseAttribute(AttributesData.ATTRIBUTE_HEALTH, 1);
    }
}
