namespace Tarnwick.Match.Systems;

// Carrying out the chosen actions.
public sealed partial class MasterWorkerActionManager
{
    /// <summary>Carries out the waiting actions of one pass of the night. If one fails, the others still follow.</summary>
    async Task<string[]> ExecuteActionsInOrder(int order)
    {
        // The Mafia's shots belong to no pass: they are decided by a vote.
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
            if (await IsOut(action.ExecutorCid)
                || FindWorkerWithId<WorkerAction>(action.Executor) is not { } worker
                || worker.FindAction(action.ActionName) is not { } held
                || await PlayerOf(action.TargetCid) is not { } target) return false;
            if (await worker.CanExecute(action.ActionName)) await held.Execute(worker.Entity, target, action);
            await onActionExecutedEvent.RaiseAndBroadcast(new(action.ActionName, action.ExecutorCid, action.TargetCid));
            return true;
        }
        catch (Exception e)
        {
            Process.Log.Error($"{action.ActionName} of {action.ExecutorCid}", e);
            return false;
        }
    }

    /// <summary>Carries out all actions except the Mafia's shots, in any pass, and clears the list.</summary>
    async Task<MasterJobExecuteActionsCallback> ExecuteAll()
    {
        var waiting = chosen.Where(static action => action is { Info.SortNumber: > 0, Executed: false }).OrderBy(static action => action.Info.SortNumber);
        foreach (var action in waiting.ToArray()) await Execute(action);
        var groups = Enumerable.Range(0, 10).Select(sort => new ActionGroup(sort, [.. chosen.Where(action => action.Info.SortNumber == sort)])).ToArray();
        onActionsExecutedEvent.Raise(new(groups));
        ClearActions();
        return new(groups);
    }

    /// <summary>Decides by a hidden vote whom the Mafia shoots.</summary>
    async Task MafiasActionsExecute()
    {
        var room = await MasterJobManager.DoJob(new MasterJobOpenNewRoom());
        try
        {
            foreach (var shot in chosen.Where(static action => action is { Info.ExecutionOrder: < 0, Executed: false }).ToArray())
            {
                shot.Room = room;
                await Execute(shot);
            }
            var vote = await MasterJobManager.DoJob(new MasterJobGetVotingResult(room.RoomNumber, room.VotingBoxKey));
            if (vote.Success && FindWorkerWithId<WorkerAction>(vote.EntityId) is { Entity: var victim }) await Shoot(victim);
        }
        finally { await MasterJobManager.DoJob(new MasterJobCloseRoom(room.RoomNumber, room.VotingBoxKey)); }
    }

    static async Task Shoot(IEntity victim)
    {
        var armour = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(victim.ControllerId))).Entity?.FindWorker<WorkerAttribute>();
        if (armour?.HaveAttribute(AttributesData.ATTRIBUTE_ARMORED_ARMOR, 1) != true)
            victim.FindWorker<WorkerAttribute>()?.DecreaseAttribute(AttributesData.ATTRIBUTE_HEALTH, 1);
    }
}
