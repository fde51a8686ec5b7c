namespace Tarnwick.Lobby;

static class Connection
{
    /// <summary>Tells the player why nothing goes on, which mostly is the internet, and tries again when he says so.</summary>
    public static Task Retry(Action again, string why = "لطفا از اتصال اینترنت خود مطمئن شوید.") => MasterJobManager.DoJob(new MasterJobAddPopupMessage(
        custom: true, "", why, backgroundButton: false, [new("تلاش مجدد", again)]));
}
