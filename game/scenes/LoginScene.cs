namespace Tarnwick.Scenes;

/// <summary>Where players sign in. Those who are still signed in pass without noticing it, as the room looks like the lobby's.</summary>
public sealed class LoginScene
{
    public const string Name = "Login";

    readonly Label textVersion = new() { Style = Styles.Small with { Size = 28 }, Anchor = Anchor.TopLeft, Offset = new(36, 24) };
    readonly MasterWorkerPopupHud popups = new() { groups = PopupWindows.Usual() };
    readonly Door door = new();
    readonly MasterWorkerGameVersion version;
    readonly MasterWorkerAuthHud auth;

    LoginScene()
    {
        var link = new MasterWorkerLinkGameVersion();
        version = new() { textVersion = textVersion, Links = [link] };
        version.onVersionIncorrectEvent.Add(link.IncorrectVersionCallback);
        version.onVersionIncorrectEvent.Add(wanted =>
        {
            if (wanted.IsNewer) door.Closed.RefuseNewer();
            else door.Closed.Refuse(wanted.BundleVersionIsCorrect ? () => version.GotoDownloadPage(wanted.VersionUrl) : null);
        });
        version.onBundleVersionIncorrectEvent.Add(Renew);
        auth = new(door) { textVersion = textVersion, again = () => GoTo(Name) };
        auth.onAuthenticationComplete.Add(() => GoTo(LobbyScene.Name));
    }

    public static IEnumerable<SceneObject> Compose() => new LoginScene().Objects;

    IEnumerable<SceneObject> Objects =>
    [
        .. WorkerScene.Of([new MasterWorkerStaticsInitiator(), popups, version, auth]),
        new Canvas("Room") { Order = -1, Children = [new Room { IsNight = true }] },
        new Canvas("Door") { KeepSafe = true, Children = [textVersion, auth.Note, door, door.Rules] },
        PopupWindows.Show(popups.groups),
    ];

    void GoTo(string scene) => GameProcess.Current.Scenes.Load(scene).Detach(auth);

    /// <summary>Restarts the program, which fetches updates at its start. If that was already tried, the player is told.</summary>
    internal static void Renew()
    {
        if (GameProcess.Current.The<Restart>().Try()) return;
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Download", "Download_Error_VerificationFailed", PopupGroupName.Message, BackgroundButton: true, [])).Detach(Name);
    }
}
