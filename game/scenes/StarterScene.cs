using Tarnwick.Voice;

namespace Tarnwick.Scenes;

/// <summary>The first scene of a phone's program, also after a restart. Creates everything that outlives the other scenes.</summary>
public static class StarterScene
{
    public const string Name = "Starter";

    public static IEnumerable<SceneObject> Compose(string first, IEnumerable<Component> company)
    {
        var process = GameProcess.Current;
        process.The<Device>().IsAway = process.Has<OriginAddress>(out var services) && !services.IsAtHome;
        return
        [
            new("Blackboard") { Components = [new PublicData { dataHandler = new([new(PublicDataKeys.IsServer, false),
                new(PublicDataKeys.ReleaseStore, "tarnwick")]) }] },
            Lasting(),
            .. company.Select(static lasting => new SceneObject(lasting.GetType().Name) { Components = [lasting, new Lasts()] }),
            .. first == LoginScene.Name ? Bundles(first) : [new("Way on") { Components = [new NextSceneLoader(first)] }],
        ];
    }

    /// <summary>Downloads what players wear before the login scene opens. The player sees the same room meanwhile.</summary>
    static IEnumerable<SceneObject> Bundles(string next)
    {
        var (popups, verificationLink, downloadLink) = (
            new MasterWorkerPopupHud { groups = PopupWindows.Usual() }, new MasterWorkerLinkVerificationManager(), new MasterWorkerLinkDownloadManagerHud());
        var download = new MasterWorkerDownloadManagerHud { Links = [downloadLink] };
        var verification = new MasterWorkerVerificationManager { Links = [verificationLink] };
        download.onDownloadProcessFinished.Add(verificationLink.OnDownloadProcessEnded);
        verification.onVerificationDone.Add(downloadLink.OnVerificationDone);
        download.onSceneDone.Add(() => GameProcess.Current.Scenes.Load(next).Detach(download));
        return
        [
            .. WorkerScene.Of([new MasterWorkerStaticsInitiator(), popups, verification, download]),
            new Canvas("Room") { Order = -1, Children = [new Room { IsNight = true }] },
            new Canvas("Download") { KeepSafe = true, Children = [download.Note, download.View] },
            PopupWindows.Show(popups.groups),
        ];
    }

    /// <summary>Systems that serve the whole process from scene to scene.</summary>
    public static SceneObject Lasting() => WorkerScene.Lasting(
    [
        new MasterWorkerStaticsInitiator(), new MasterWorkerVellInitializer(), new MasterWorkerAssetBundle { builtIn = Content.Root },
        new MasterWorkerPopupMaster { Silence = static () => Connection.SilenceTexts }, Sounds(), .. LastingServices.All(), Talk(), new MasterWorkerSocialApi(),
    ]);

    static MasterWorkerGlobalCommunication Talk()
    {
        var (transport, line) = (new NetworkTransportUdp { IsPatient = true }, new VoiceLine());
        var client = new TalkClient { transport = transport, line = line };
        return new() { client = client, Links = [transport, line, client] };
    }

    static MasterWorkerSoundManager Sounds()
    {
        var silence = new SilenceKey();
        // The key is easily hit by accident.
        silence.Changed.Add(() =>
        {
            if (GameProcess.Current.The<Screen>().Canvases().LastOrDefault() is { } uppermost)
                Toast.Say(uppermost, silence.IsSilent ? "بازی بی‌صدا شد. با کلید M صدا برمی‌گردد." : "صدا برگشت");
        });
        SoundSourceController[] channels = [.. Enum.GetValues<EnumSoundSourceType>().Select(static type => new SoundSourceController(type, Source()))];
        return new()
        {
            controllers = channels,
            emptyAudio = new("Sound", static () => new() { Components = [Source()] }),
            Links = [.. channels.Select(static channel => channel.source), silence],
        };
    }

    static AudioSource Source() => new() { Channel = SilenceKey.Channel };

    sealed class Lasts : Component
    {
        protected override void OnCreated() => Process.Scenes.Keep(Object);
    }

    sealed class NextSceneLoader(string scene) : Component
    {
        protected override void OnStart() => Process.Scenes.Load(scene).Detach(this);
    }
}
