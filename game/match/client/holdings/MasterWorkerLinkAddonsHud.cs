namespace Tarnwick.Match.Client;

/// <summary>Passes the match's add-ons on to the hud, and tells others which ones it shows.</summary>
public sealed class MasterWorkerLinkAddonsHud : MasterWorkerLink<MasterWorkerAddonsHud>
{
    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (EventAddonAdded told) => Worker.CreateAddonContent(told.RuntimeAddon));
        MasterBroadcast.SubscripBroadcast(this, (EventAddonRemoved told) => Worker.DestroyAddonContent(told.RuntimeAddon));
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllAddonInfos _) => new MasterJobGetAllAddonInfosCallback(Worker.GetAllAddons()));
    }
}
