namespace Tarnwick.Scenes;

// Whether the program is still the one that the others play with.
public sealed partial class LobbyScene
{
    static MasterWorkerGameVersion Version()
    {
        var link = new MasterWorkerLinkGameVersion();
        var version = new MasterWorkerGameVersion { Links = [link] };
        version.onVersionIncorrectEvent.Add(link.IncorrectVersionInLobbyCallback);
        version.onBundleVersionIncorrectEvent.Add(LoginScene.Renew);
        return version;
    }
}
