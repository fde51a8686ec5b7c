namespace Tarnwick.Match.Client;

public enum AccessPermission { PlayRandomMatch, PlayCustomMatch, CreateLobby, JoinLobby, OpenShop, OpenScoreBoard, OpenCustomizationScene }

/// <param name="Success">Whether the permission is known. Otherwise <paramref name="Error"/> is set.</param>
/// <param name="Permission">Whether all of its conditions hold.</param>
public sealed record PermissionResult(bool Success, string Error, bool Permission);

public readonly record struct MasterJobCheckPermission(AccessPermission Permision) : IMasterJobArgs<MasterJobCheckPermissionCallback>;
public readonly record struct MasterJobCheckPermissionCallback(PermissionResult? Result) : IMasterJobCallback;

/// <summary>Never holds, so a permission that lists it is refused.</summary>
public sealed class PlayerIsBan : ConditionObject
{
    public bool not { get; init; }

    public override Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) => Task.FromResult(false);
}

/// <summary>Knows a scene's permissions and their conditions.</summary>
public sealed class MasterWorkerPermissionManager : MasterWorkerAsync
{
    public IReadOnlyDictionary<AccessPermission, ICondition[]> permissions { get; init; } = new Dictionary<AccessPermission, ICondition[]>();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobCheckPermission job) => new MasterJobCheckPermissionCallback(await CheckPermission(job.Permision)));
        return Task.CompletedTask;
    }

    public async Task<PermissionResult> CheckPermission(AccessPermission permission) =>
        permissions.TryGetValue(permission, out var conditions)
            ? new(true, "", await new ConditionHandler(conditions).Check())
            : new(false, "Cant Find Permission!", false);
}
