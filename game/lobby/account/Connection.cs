namespace Tarnwick.Lobby.Account;

static class Connection
{
    /// <summary>Tells the player that nothing goes on without the internet, and tries again when he says so.</summary>
    public static Task Retry(Action again) => MasterJobManager.DoJob(new MasterJobAddPopupMessage(
        custom: true, "", "لطفا از اتصال اینترنت خود مطمئن شوید.", backgroundButton: false, [new("تلاش مجدد", again)]));
}
