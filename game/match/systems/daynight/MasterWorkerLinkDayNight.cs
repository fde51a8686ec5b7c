namespace Tarnwick.Match.Systems;

/// <summary>Lets it be day or night on a phone when the server says so.</summary>
public sealed class MasterWorkerLinkDayNight : MasterWorkerLink<MasterWorkerDayNight>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageGoNightSuccess>(this, told => Worker.GoNightSuccess(told.NightCount, told.ActiveActions));
        MessageManager.SubscribeReusable<MessageGoDaySuccess>(this, told => Worker.GoDaySuccess(told.NightCount));
        MessageManager.SubscribeReusable<MessageNightTimeChanges>(this, told => Worker.SetNightTimer(told.NightTimer));
    }
}
