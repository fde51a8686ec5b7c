namespace Tarnwick.Match.Systems;

/// <summary>Repeats on a phone what the match server announces.</summary>
public sealed class MasterWorkerLinkPopup : MasterWorkerLink<MasterWorkerPopup>
{
    protected override void OnSetup() =>
        MessageManager.SubscribeReusable<MessageCreateCustomPopup>(this, told => Worker.CreateCustomPopup(told.Title, told.Info).Detach(this));
}
