namespace Tarnwick.Scenes;

// What works behind the screens, and what guides a new player through them.
public sealed partial class LobbyScene
{
    void BindServices()
    {
        huds.Add(new MasterWorkerInternetController());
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
