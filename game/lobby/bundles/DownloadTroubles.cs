namespace Tarnwick.Lobby;

/// <summary>Messages about a bundle that doesn't come: to the player, and to the makers.</summary>
static class DownloadTroubles
{
    const string ForSupport = "لطفا از این متن اسکرین شات گرفته و به تیم پشتیبانی بازی ارسال نمایید.";

    /// <param name="again">What a button does; without one, a touch beside the popup closes it.</param>
    /// <param name="texts">What is said in place of the data's texts.</param>
    public static void Tell(string popup, Action? again = null, params string[] texts) => Show(popup, texts, again is null ? [] : [again]);

    /// <summary>Asks the player to hand on what only the support can read.</summary>
    public static void TellSupport(string details) =>
        Show("Download_Error_CreateDirectory_Log", [ExtLocalizeInCodeSetting.GetText(ForSupport), details]);

    public static void Report(string errorName, string description) =>
        VellApi.SendErrorToServer(errorName, GameProcess.Current.Scenes.Active?.Name ?? "", description).Detach(errorName);

    static void Show(string popup, string[] texts, params Action?[] buttons) => MasterJobManager.DoJob(new MasterJobAddPopupMaster(
        "Download", popup, PopupGroupName.Message, BackgroundButton: buttons.Length == 0, buttons, texts)).Detach(popup);
}
