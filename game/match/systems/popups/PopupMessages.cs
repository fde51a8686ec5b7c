namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Popup.Messages.MessageCreateCustomPopup", Direction.ToPhone)]
public sealed class MessageCreateCustomPopup : Message
{
    public string Title = "", Info = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref Title);
        wire.Text(ref Info);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Network_Popup.Messages.MessagePopupRequest", Direction.ToPhone)]
public sealed class MessagePopupRequest : Message
{
    public string GroupName = "", PopupName = "", Popup = "";
    public bool BackgroundButton;
    public string[] RTexts = [], RButtonTexts = [];
    public CustomDynamicData[] CustomDynamicData = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref GroupName);
        wire.Text(ref PopupName);
        wire.Text(ref Popup);
        wire.Bool(ref BackgroundButton);
        wire.Texts(ref RTexts);
        wire.Texts(ref RButtonTexts);
        wire.Data(ref CustomDynamicData);
    }
}
