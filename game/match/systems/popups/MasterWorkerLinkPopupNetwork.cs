namespace Tarnwick.Match.Systems;

/// <summary>Sends announcements to all phones or to one, and the popups of the scenario to whom they are for.</summary>
public sealed class MasterWorkerLinkPopupNetwork : MatchNews
{
    public void CreateCustomPopupCallback(CreateCustomPopupEvent e)
    {
        TellAll(new MessageCreateCustomPopup { Title = e.Title, Info = e.Info });
    }

    public void CreateCustomPopupForPlayerCallback(CreateCustomPopupForPlayerEvent e)
    {
        Tell(e.ControllerId, new MessageCreateCustomPopup { Title = e.Title, Info = e.Info });
    }

    public void OnPopUpRequestCallback(EventAddPopupRequest e)
    {
        Tell(e.Audience, new MessagePopupRequest
        {
            GroupName = e.GroupName,
            PopupName = e.PopupName,
            Popup = e.Popup,
            BackgroundButton = e.BackgroundButton,
            RTexts = e.RTexts,
            RButtonTexts = e.RButtonTexts,
            CustomDynamicData = e.CustomDynamicData,
        });
    }
}
