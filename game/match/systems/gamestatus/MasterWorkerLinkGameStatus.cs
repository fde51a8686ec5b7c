namespace Tarnwick.Match.Systems;

/// <summary>Takes the status from the match server on a phone.</summary>
public sealed class MasterWorkerLinkGameStatus : MasterWorkerLink<MasterWorkerGameStatus>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageGameStatusChanged>(this, told =>
            Worker.OnGameStatusChangedCallback(told.Tag, told.Message));
        MessageManager.SubscribeReusable<MessageStatusMessageChanged>(this, told => Worker.OnStatusMessageChangedCallback(told.Message));
        MessageManager.SubscribeReusable<MessageGameVisualEffectChanged>(this, told => Worker.OnGameStatusVisualEffectChange(told.Tag));
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => { Worker.BeginDay(); });
    }
}
