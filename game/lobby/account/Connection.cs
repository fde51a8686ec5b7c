namespace Tarnwick.Lobby;

/// <summary>Texts about the connection to the services.</summary>
public static class Connection
{
    /// <summary>Address of a friend's services; null if they are the player's own. Only that friend can help with the address and with codes.</summary>
    static OriginAddress? Friend => GameProcess.Current.Has<OriginAddress>(out var services) && !services.IsOwn ? services : null;

    /// <summary>
    /// Why the services don't answer although the phone has a network: the internet may be down behind it, they may be closed, or the friend's address may have
    /// changed. The player's own need no internet. Null if only the internet can be the reason.
    /// </summary>
    public static string? Silence => GameProcess.Current.Has<OriginAddress>(out var services) && services.IsOwn
        ? "دوباره امتحان کن، یا برنامه را ببند و باز کن. اگر باز هم نشد، شاید دیسک پر است یا فایل‌های بازی خراب شده‌اند. "
            + $"جایشان این است: \u200e{GameProcess.Current.The<DataFolder>().Root}\u200e"
        : Friend is { } friend && GameProcess.Current.The<Device>().IsOnline
        ? $"در \u200e{friend.Ip}:{friend.Port}\u200e کسی جواب نمی‌دهد. اینترنتت را ببین. "
            + "اگر وصل است، شاید قهوه‌خانه بسته باشد، یا نشانی‌اش عوض شده باشد؛ از صاحبش بپرس."
        : null;

    /// <summary>Title and text for a popup that would otherwise blame the player's internet; empty if that can only be the reason.</summary>
    public static string[] SilenceTexts => Silence is { } why ? ["قهوه‌خانه جواب نمی‌دهد", why] : [];

    /// <summary>Title and text if a friend's services answer, but not the match that begins there: its ports may be closed.</summary>
    public static string[] ClosedWayTexts => Friend is null ? []
        : ["سر میز نرسیدی", "قهوه‌خانه جواب می‌دهد، ولی این میز نه. دوباره وصل شو؛ اگر نشد، از صاحبش بپرس همه‌ی پورت‌هایش برای UDP و TCP باز است یا نه."];

    /// <summary>Tells the player that he can't get to a table. If a friend's services answer him otherwise, it is UDP that doesn't get through.</summary>
    /// <param name="error">Result of asking for the way. Without an error he may also have known it from before.</param>
    public static async Task TellNoWay(VellErrorCode error)
    {
        var answers = error == VellErrorCode.Ok && Friend is not null && (await Waiting.For(VellApi.GetProjectStatus)).Success;
        await Popups.Tell("Lobby", answers ? "NoUdp" : nameof(VellErrorCode.ErrorInAccess));
    }

    /// <summary>Why no friend ever comes: services in the player's own program are closed to others. Null if friends can come.</summary>
    public static string? Solitude => GameProcess.Current.Has<OriginAddress>(out var services) && services.IsOwn
        ? "این قهوه‌خانه فقط مال خودت است. برای بازی با دوستانت، یکی‌تان باید قهوه‌خانه‌ای برای همه باز کند و نشانی‌اش را بدهد." : null;

    /// <summary>How the player gets a code: friends' services send no text messages.</summary>
    public static string CodeComes => Friend is null ? "کدی پیامک می‌کنیم" : "صاحب قهوه‌خانه کدی به تو می‌گوید";

    /// <summary>Tells the player where to find the code for this number.</summary>
    public static string CodeIsAt(string number) =>
        Friend is null ? $"آن را به {number} پیامک کردیم." : $"کد را از صاحب قهوه‌خانه بپرس؛ پیش او کنار {number} نوشته شده.";

    /// <summary>Checks whether the services are open. If not, the player is told, and can try again unless they were closed on purpose.</summary>
    public static async Task<VellErrorCode> CheckServer(Action again)
    {
        var (_, status) = await VellApi.GetProjectStatus();
        if (status == VellErrorCode.PostFailed) await Retry(again);
        if (status == VellErrorCode.ServerUpdating)
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster("Lobby", "ServerUpdating", PopupGroupName.Message, BackgroundButton: false, []));
        return status;
    }

    /// <summary>Tells the player why it doesn't work, usually the internet, and lets him try again.</summary>
    public static Task Retry(Action again, string? why = null) => MasterJobManager.DoJob(new MasterJobAddPopupMessage(
        custom: true, "", why ?? Silence ?? "لطفا از اتصال اینترنت خود مطمئن شوید.", backgroundButton: false, [new("تلاش مجدد", again)]));
}
