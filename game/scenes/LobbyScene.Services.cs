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

    /// <summary>Badges lead from the foot of the menu to whichever of its ways has something new. All of them must be known by now.</summary>
    MasterWorkerHintHud Hints()
    {
        Hint[] pages = [.. bar.Ways.Zip([[], fromHome, fromMe], static (page, ways) => page.Leading([.. ways.Select(static way => way.Leading())]))];
        return new()
        {
            sceneName = IsSignedIn ? Name : "", hints = pages,
            hintsHud = [.. pages.SelectMany(static page => page.hints, static (page, way) => new HintHud(way.tag, $"{page.tag}/{way.tag}"))],
        };
    }
}
