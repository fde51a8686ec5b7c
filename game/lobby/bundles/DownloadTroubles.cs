namespace Tarnwick.Lobby;

/// <summary>Messages about a failed download: to the player, and to the developers.</summary>
static class DownloadTroubles
{
    const string ForSupport = "لطفا از این متن اسکرین شات گرفته و به تیم پشتیبانی بازی ارسال نمایید.";

    /// <param name="again">Action of the popup's button. Without one, a touch beside the popup closes it.</param>
    /// <param name="texts">Replace the texts from the popup's file.</param>
    public static void Tell(string popup, Action? again = null, params string[] texts) => Show(popup, texts, again is null ? [] : [again]);

    /// <summary>Asks the player to send details to the support.</summary>
    public static void TellSupport(string details) =>
        Show("Download_Error_CreateDirectory_Log", [ExtLocalizeInCodeSetting.GetText(ForSupport), details]);

    public static void Report(string errorName, string description) =>
        VellApi.SendErrorToServer(errorName, GameProcess.Current.Scenes.Active?.Name ?? "", description).Detach(errorName);

    static void Show(string popup, string[] texts, params Action?[] buttons) => MasterJobManager.DoJob(new MasterJobAddPopupMaster(
        "Download", popup, PopupGroupName.Message, BackgroundButton: buttons.Length == 0, buttons, texts)).Detach(popup);
}
