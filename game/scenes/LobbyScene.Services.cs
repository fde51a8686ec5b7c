namespace Tarnwick.Scenes;

// What works behind the screens, and what guides a new player through them.
public sealed partial class LobbyScene
{
    void BindServices()
    {
        var internet = new MasterWorkerInternetController();
        internet.onDisconnectFromInternet.Add(_ =>
        {
            // Services on this very machine are reached without any network.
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

    /// <summary>The backend tells nothing to whom it doesn't know.</summary>
    static bool IsSignedIn => VellApi.UniqueId.Length > 0;
}
