namespace Tarnwick.Lobby;

/// <summary>Texts about the way to the services.</summary>
static class Connection
{
    /// <summary>The address of a friend's services; null with one's own. Only that friend knows address and codes.</summary>
    static OriginAddress? Friend => GameProcess.Current.Has<OriginAddress>(out var services) && !services.IsOwn ? services : null;

    /// <summary>Why nobody answers although the phone is online: a friend's address may be old. Null where it can only be the internet.</summary>
    public static string? Silence => Friend is { } friend && GameProcess.Current.The<Device>().IsOnline
        ? $"در \u200e{friend.Ip}:{friend.Port}\u200e کسی جواب نمی‌دهد. آدرس را از صاحب قهوه‌خانه بپرس."
        : null;

    /// <summary>How a code reaches the player. Friends' services send no text messages.</summary>
    public static string CodeComes => Friend is null ? "کدی پیامک می‌کنیم" : "صاحب قهوه‌خانه کدی به تو می‌گوید";

    /// <summary>Where the player finds the code that went to this number.</summary>
    public static string CodeIsAt(string number) =>
        Friend is null ? $"آن را به {number} پیامک کردیم." : $"کد را از صاحب قهوه‌خانه بپرس؛ پیش او کنار {number} نوشته شده.";

    /// <summary>Asks whether the services are open. If not, the player is told, and can try again unless they are closed for good reason.</summary>
    public static async Task<VellErrorCode> CheckServer(Action again)
    {
        var (_, status) = await VellApi.GetProjectStatus();
        if (status == VellErrorCode.PostFailed) await Retry(again);
        if (status == VellErrorCode.ServerUpdating)
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster("Lobby", "ServerUpdating", PopupGroupName.Message, BackgroundButton: false, []));
        return status;
    }

    /// <summary>Tells the player why nothing goes on, which mostly is the internet, and tries again when he says so.</summary>
    public static Task Retry(Action again, string? why = null) => MasterJobManager.DoJob(new MasterJobAddPopupMessage(
        custom: true, "", why ?? Silence ?? "لطفا از اتصال اینترنت خود مطمئن شوید.", backgroundButton: false, [new("تلاش مجدد", again)]));
}
