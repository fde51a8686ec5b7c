namespace Tarnwick.Match.Systems;

/// <summary>Lets players who wake together learn each other's roles.</summary>
public sealed class MasterWorkerAnnounceRole : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<AnnouncedPlayerRoleEvent> onAnnouncedPlayerRoleEvent = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAnnouncePlayerRole job) =>
        {
            Announce(job.Announced);
        });
        return Task.CompletedTask;
    }

    public void Announce(Dictionary<string, CharacterNames> roles) => onAnnouncedPlayerRoleEvent.RaiseAndBroadcast(new(roles)).Detach(this);
}
