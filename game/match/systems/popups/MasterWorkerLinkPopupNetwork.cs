namespace Tarnwick.Match.Systems;

/// <summary>Sends announcements to all phones or to one, and the scenario's popups to their players.</summary>
public sealed class MasterWorkerLinkPopupNetwork : MatchNews
{
    /// <summary>The last message that each player alone was given, kept until the next night: if he returns, nobody else could repeat it to him.</summary>
    readonly Dictionary<string, MessagePopupRequest> privatePopups = [];

    protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => { privatePopups.Clear(); });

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
        var message = new MessagePopupRequest
        {
            GroupName = e.GroupName,
            PopupName = e.PopupName,
            Popup = e.Popup,
            BackgroundButton = e.BackgroundButton,
            RTexts = e.RTexts,
            RButtonTexts = e.RButtonTexts,
            CustomDynamicData = e.CustomDynamicData,
        };
        if (e.Audience is [var only]) privatePopups[only] = message;
        Tell(e.Audience, message);
    }

    public override Task BringUpToDate(Player player)
    {
        if (privatePopups.TryGetValue(player.ConnectionId, out var message)) Tell(player.ConnectionId, message);
        return Task.CompletedTask;
    }
}
