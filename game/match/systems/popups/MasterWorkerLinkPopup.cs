namespace Tarnwick.Match.Systems;

/// <summary>Takes announcements from the match server on a phone.</summary>
public sealed class MasterWorkerLinkPopup : MasterWorkerLink<MasterWorkerPopup>
{
    protected override void OnSetup() =>
        MessageManager.SubscribeReusable<MessageCreateCustomPopup>(this, told => Worker.CreateCustomPopup(told.Title, told.Info).Detach(this));
}
