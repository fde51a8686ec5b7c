namespace Tarnwick.Scenes;

/// <summary>Puts together the lobby on a phone: its systems in the order in which they start, and who listens to whom.</summary>
public sealed partial class LobbyScene
{
    public const string Name = "Lobby";

    readonly MasterWorkerClientNetwork origin;
    readonly MasterWorkerCustomCommand commands = new();
    readonly MasterWorkerServerSpawner spawner;
    readonly MasterWorkerRandomMatchMaker randomMatches;
    readonly MasterWorkerMatchMaker matchMaker;
    readonly MasterWorkerPopupHud popups = new() { groups = [.. PopupWindows.Usual(), .. PopupWindows.OfLobby(), .. LimitPopups.All()] };
    readonly MasterWorkerInProgressMatches runningMatches = new() { Links = [new MasterWorkerLinkInProgressMatches()] };

    /// <summary>All huds, in the order in which they start.</summary>
    readonly List<MasterWorkerAsync> huds = [];

    /// <summary>Screens shown above the menu.</summary>
    readonly List<Widget> windows = [];

    LobbyScene()
    {
        var transport = new NetworkTransportUdp { IsPatient = true };
        var commandLink = new MasterWorkerLinkCustomCommand();
        var queueLink = new MasterWorkerLinkRandomMatchMaker();
        origin = new() { transport = transport, Links = [transport, new MasterWorkerLinkClientNetwork(), commandLink] };
        spawner = new() { Links = [new MasterWorkerLinkServerSpawner { Origin = transport }] };
        randomMatches = new() { Links = [queueLink] };
        commands.onCustomCommandSendEvent.Add(commandLink.SendCustomCommandCallback);
        origin.disconnectEvent.Add(queueLink.DisconnectCallback);
        var matchLink = new MasterWorkerLinkMatchMaker();
        matchMaker = new() { Links = [matchLink] };
        spawner.onServerReadyEvent.Add(matchLink.ServerReadyCallback);
        matchMaker.onLoadMatchEvent.Add(_ => GameProcess.Current.Scenes.Load(MatchScene.Name).Detach(matchMaker));
        BindServices();
        BindQueue();
        BindAccount();
        BindMenu();
        OpenQueue(home!.Play);
        if (IsSignedIn) BindTables();
    }

    IReadOnlyList<MasterWorkerAsync> Workers =>
    [
        new MasterWorkerStaticsInitiator(),
        new MasterWorkerResponseErrorHandler(),
        origin,
        commands,
        spawner,
        randomMatches,
        runningMatches,
        matchMaker,
        Version(),
        popups,
        new MasterWorkerCharacterCatcherHud(),
        new MasterWorkerPermissions(),
        new MasterWorkerHudSafeArea(),
        new MasterWorkerAnalytics { Links = [new MasterWorkerLinkAnalytics()] },
        .. huds,
        .. Guides(),
    ];

    IEnumerable<SceneObject> Objects =>
    [
        .. WorkerScene.Of(Workers), .. Menu(), new Canvas("Windows") { Order = 10, KeepSafe = true, Children = windows }, .. Heads(),
        PopupWindows.Show(popups.groups),
    ];

    public static IEnumerable<SceneObject> Compose() => new LobbyScene().Objects;
}
