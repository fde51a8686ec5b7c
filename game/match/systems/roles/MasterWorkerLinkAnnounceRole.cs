namespace Tarnwick.Match.Systems;

public sealed class MasterWorkerLinkAnnounceRole : MasterWorkerLink<MasterWorkerAnnounceRole>
{
    protected override void OnSetup() =>
        MessageManager.SubscribeReusable<MessageAnnouncedPlayerRole>(this, message => Worker.Announce(message.Roles));
}
