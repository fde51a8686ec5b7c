namespace Tarnwick.Scenes;

// Systems without screens, and the guides for new players.
public sealed partial class LobbyScene
{
    void BindServices()
    {
        var internet = new MasterWorkerInternetController();
        internet.onDisconnectFromInternet.Add(_ =>
        {
            // Services on this machine need no network, so its state doesn't matter.
            if (!new Uri(DataBaseManager.Urls.BaseUrl).IsLoopback)
                MasterJobManager.DoJob(new MasterJobAddPopupMessage("Login", "NoInternet", BackgroundButton: true)).Detach(internet);
        });
        huds.Add(internet);
        if (!IsSignedIn) return;
        huds.AddRange(
        [
            new MasterWorkerIpController(),
            new MasterWorkerSimpleTutorial { simpleTutorials = DataFile.Read<SimpleTutorialData[]>("tutorials/Lobby") ?? [] },
            new MasterWorkerNewsHud(),
        ]);
    }

    /// <summary>The backend answers only players who have signed in.</summary>
    static bool IsSignedIn => VellApi.UniqueId.Length > 0;
}
