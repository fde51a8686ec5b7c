namespace Tarnwick.Scenes;

// Checks whether this version of the program is still supported.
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
