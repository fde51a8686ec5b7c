namespace Tarnwick.Match.Server;

/// <summary>Lets players who wake together learn each other's roles.</summary>
public sealed class MasterWorkerAnnounceRole : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<AnnouncedPlayerRoleEvent> onAnnouncedPlayerRoleEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
