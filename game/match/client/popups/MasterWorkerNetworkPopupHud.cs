namespace Tarnwick.Match.Client;

/// <summary>Queues the popups that the scenario names for this player.</summary>
public sealed class MasterWorkerNetworkPopupHud : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, async (EventReceivedPopupRequest told) =>
        {
            if (!Enum.TryParse(told.Popup, out PopupGroupName kind) || kind.ToString() != told.Popup)
                Process.Log.Error("Popups", $"There is no kind of popup called {told.Popup}.");
            else
                await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                    told.GroupName, told.PopupName, kind, told.BackgroundButton, [], told.RTexts, told.RButtonTexts, [], told.CustomDynamicData));
        });
        return Task.CompletedTask;
    }
}
