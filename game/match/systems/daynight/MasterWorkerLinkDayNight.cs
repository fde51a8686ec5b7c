namespace Tarnwick.Match.Systems;

/// <summary>Switches a phone between day and night as the server says.</summary>
public sealed class MasterWorkerLinkDayNight : MasterWorkerLink<MasterWorkerDayNight>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageGoNightSuccess>(this, told => Worker.GoNightSuccess(told.NightCount, told.ActiveActions));
        MessageManager.SubscribeReusable<MessageGoDaySuccess>(this, told => Worker.GoDaySuccess(told.NightCount));
        MessageManager.SubscribeReusable<MessageNightTimeChanges>(this, told => Worker.SetNightTimer(told.NightTimer));
    }
}
