using Tarnwick.Lobby.Talk;
using Tarnwick.Voice;

namespace Tarnwick.Scenes;

/// <summary>Where a phone's program begins, and begins anew after a restart: all that outlives the other scenes comes to life here.</summary>
public static class StarterScene
{
    public const string Name = "Starter";

    public static IEnumerable<SceneObject> Compose(string first, IEnumerable<Component> company) =>
    [
        new("Blackboard") { Components = [new PublicData { dataHandler = new([new(PublicDataKeys.IsServer, false), new(PublicDataKeys.ReleaseStore, "tarnwick")]) }] },
        Lasting(),
        .. company.Select(static lasting => new SceneObject(lasting.GetType().Name) { Components = [lasting, new Lasts()] }),
        new("Way on") { Components = [new WayOn(first)] },
    ];

    /// <summary>The systems that answer for the whole process, from one scene to the next.</summary>
    public static SceneObject Lasting() => WorkerScene.Lasting(
    [
        new MasterWorkerStaticsInitiator(), new MasterWorkerVellInitializer(), new MasterWorkerAssetBundle { builtIn = Content.Root },
        new MasterWorkerPopupMaster(), Sounds(), .. LastingServices.All(), Talk(),
    ]);

    static MasterWorkerGlobalCommunication Talk()
    {
        var (transport, line) = (new NetworkTransportUdp(), new VoiceLine());
        var client = new TalkClient { transport = transport, line = line };
        return new() { client = client, Links = [transport, line, client] };
    }

    static MasterWorkerSoundManager Sounds()
    {
        SoundSourceController[] channels = [.. Enum.GetValues<EnumSoundSourceType>().Select(static type => new SoundSourceController(type, Source()))];
        return new()
        {
            controllers = channels,
            emptyAudio = new("Sound", static () => new() { Components = [Source()] }),
            Links = [.. channels.Select(static channel => channel.source), new SilenceKey()],
        };
    }

    static AudioSource Source() => new() { Channel = SilenceKey.Channel };

    sealed class Lasts : Component
    {
        protected override void OnCreated() => Process.Scenes.Keep(Object);
    }

    sealed class WayOn(string scene) : Component
    {
        protected override void OnStart() => Process.Scenes.Load(scene).Detach(this);
    }
}
