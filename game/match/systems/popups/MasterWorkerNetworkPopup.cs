namespace Tarnwick.Match.Systems;

/// <summary>Lets the scenario show certain players a popup that their phones know by name.</summary>
[SystemTag("MasterWorker-Network-Popup")]
public sealed class MasterWorkerNetworkPopup : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<EventAddPopupRequest> eventAddPopupRequest = new();
    public readonly MasterWorkerEvent<EventReceivedPopupRequest> eventReceivedPopupRequest = new();

    /// <param name="popup">Name of the kind of popup, in the phones' spelling.</param>
    public void AddPopupRequest(
        string[] audience, string groupName, string popupName, string popup, bool backgroundButton,
        string[] rTexts, string[] rButtonTexts, CustomDynamicData[] customDynamicData) =>
        eventAddPopupRequest.Announce(new(groupName, popupName, popup, backgroundButton, rTexts, rButtonTexts, customDynamicData, audience));
}

/// <summary>Takes the scenario's popups on a phone.</summary>
public sealed class MasterWorkerLinkNetworkPopup : MasterWorkerLink<MasterWorkerNetworkPopup>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessagePopupRequest>(this, told =>
        Worker.eventReceivedPopupRequest.Announce(new(
            told.GroupName, told.PopupName, told.Popup, told.BackgroundButton, told.RTexts, told.RButtonTexts, told.CustomDynamicData)));
}
