namespace Tarnwick.Match.Systems;

/// <summary>Facts about a player that can be announced: his former role, lost armour, his connection.</summary>
public enum RoleStatuses
{
    Dun, MafiaNegotiator, MafiaSimple, Detective, Doctor, Armored, Sniper, Citizen, Ruling,
    LostArmor, Disconnect, Online,
}

public readonly record struct MasterJobChangeRoleStatus(string ControllerId, RoleStatuses RoleStatus) : IMasterJobArgs;

public sealed record ChangeRoleStatusEvent(string ControllerId, RoleStatuses Status) : IMasterWorkerArgs;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.RoleStatus.Messages.MessageChangeRoleStatus", Direction.ToPhone)]
public sealed class MessageChangeRoleStatus : Message
{
    public string ControllerId = "";
    public RoleStatuses Status;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Enum(ref Status);
    }
}

/// <summary>Announces a player's status without keeping it.</summary>
public sealed class MasterWorkerRoleStatus : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<ChangeRoleStatusEvent> OnChangeRoleStatus = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobChangeRoleStatus job) => OnChangeRoleStatus.Announce(new(job.ControllerId, job.RoleStatus)));
        return Task.CompletedTask;
    }
}

public sealed class MasterWorkerLinkRoleStatus : MasterWorkerLink<MasterWorkerRoleStatus>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageChangeRoleStatus>(this, told =>
        Worker.OnChangeRoleStatus.Announce(new(told.ControllerId, told.Status)));
}

/// <summary>Tells everybody, but never the role of a living player.</summary>
public sealed class MasterWorkerLinkRoleStatusNetwork : MatchNews
{
    public void ChangeRoleStatusCallback(ChangeRoleStatusEvent changed)
    {
        if (IsServer) TellUnlessSecret().Detach(this);

        async Task TellUnlessSecret()
        {
            if (changed.Status >= RoleStatuses.LostArmor || (await MasterJobManager.DoJob(new MasterJobIsPlayerDead(changed.ControllerId))).IsDead)
                TellAll(new MessageChangeRoleStatus { ControllerId = changed.ControllerId, Status = changed.Status });
        }
    }
}
