namespace Tarnwick.Match.Client;

/// <summary>Shows the popups that the scenario sends to this player.</summary>
public sealed class MasterWorkerNetworkPopupHud : MasterWorkerAsync
{
    static readonly PopupGroupName[] goByThemselves =
        [PopupGroupName.RulingMessageCitizen, PopupGroupName.RulingMessageMafia, PopupGroupName.RulingMessageGlobal, PopupGroupName.RoleNarration];

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, async (EventReceivedPopupRequest told) =>
        {
            if (!Enum.TryParse(told.Popup, out PopupGroupName kind) || kind.ToString() != told.Popup)
                Process.Log.Error("Popups", $"There is no kind of popup called {told.Popup}.");
            else
                // Popups from the network have no buttons. One that closed neither by itself nor by a touch would block all later popups.
                await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                    told.GroupName, told.PopupName, kind, told.BackgroundButton || !goByThemselves.Contains(kind), [], told.RTexts, told.RButtonTexts, [],
                    told.CustomDynamicData)
                {
                    IsPatient = true,
                });
        });
        return Task.CompletedTask;
    }
}
