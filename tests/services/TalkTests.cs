using Tarnwick.Lobby;
using Tarnwick.Services;
using Tarnwick.Tests.Voice;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Services;

/// <summary>Phones that talk and write to each other outside of matches.</summary>
public class TalkTests
{
    readonly HandClock clock = new();
    readonly MemoryNetwork network;
    readonly TalkSettings settings = new(7200);
    readonly List<string> errors = [];
    GameProcess server;

    public TalkTests()
    {
        network = new(clock, seed: 1) { Delay = .02, Jitter = .03 };
        server = Serve();
        settings.Rooms.Open("lobby", [("a", "آذر"), ("b", "بابک")]);
        settings.Rooms.Open("elsewhere", [("c", "چنگیز")]);
    }

    GameProcess Start(string name, double late = 0)
    {
        var process = new GameProcess(name, new DateTime(2026, 1, 1, 20, 0, 0).AddHours(-late), seed: 1);
        process.Use<INetwork>(network);
        process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) errors.Add($"{name}: {entry.Text}"); });
        return process;
    }

    GameProcess Serve()
    {
        var process = Start("talk");
        TalkServer.Begin(process, settings);
        clock.Add(process);
        return process;
    }

    sealed class Phone
    {
        readonly HandClock clock;

        /// <param name="late">Hours by which its clock is behind the service's.</param>
        public Phone(TalkTests tests, string id, int hertz = 600, double late = 0)
        {
            (clock, Id, Process) = (tests.clock, id, tests.Start(id, late));
            var (transport, line) = (new NetworkTransportUdp(), new VoiceLine());
            var client = new TalkClient { transport = transport, line = line };
            Process.Do(() =>
            {
                Process.Use<Microphone>(new SyntheticMicrophone(
                    [.. Enumerable.Range(0, VoiceCodec.Rate).Select(i => i / 3200 % 2 * .2f * MathF.Sin(MathF.Tau * i * hertz / VoiceCodec.Rate))]));
                Process.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [new PublicData { dataHandler = new([new("UniqId", id)]) }] });
                Process.Scenes.Kept.Add(WorkerScene.Lasting([new MasterWorkerStaticsInitiator(),
                    new MasterWorkerGlobalCommunication { client = client, Links = [transport, line, client] }]));
                MasterBroadcast.SubscripBroadcast(this,
                    (GlobalCommunicationMessageReceivedEvent said) => Heard.Add($"{said.Name}{(said.IsMe ? " (me)" : "")}: {said.Message}"));
                MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationParticipantChangedEvent told) => Heard.Add($"{told.ChannelName}: {told.Count}"));
                MasterBroadcast.SubscripBroadcast(this,
                    (GlobalCommunicationAudioReceivedEvent told) => Heard.Add($"{told.Name} {(told.SpeechDetected ? "speaks" : "is silent")}"));
                MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationLoggedOutEvent _) => Heard.Add("logged out"));
            });
            clock.Add(Process);
            clock.Run(.1);
            Ask(new MasterJobSetConnectionData([tests.settings.LineOf(id, "127.0.0.1")]));
        }

        public string Id { get; }
        public GameProcess Process { get; }
        public List<string> Heard { get; } = [];

        public void Ask(IMasterJobArgs job) => clock.Ask(Process, job);

        public (bool, bool) Join(string channel)
        {
            var answer = clock.Ask(Process, new MasterJobGlobalLoginAndJoinChannel(Id, $"نام {Id}", channel, ConnectText: true, ConnectAudio: true));
            return (answer.LoggedIn, answer.JoinedChannel);
        }
    }

    /// <summary>Loudness of a tone on a phone in the next moments.</summary>
    double Hear(Phone phone, int hertz)
    {
        var (heard, block) = (new List<float>(), new float[Sound.Rate / 50 * 2]);
        for (var end = clock.Time + 1; clock.Time < end; clock.Run(.02))
        {
            phone.Process.The<Sound>().Mix(block);
            heard.AddRange(block);
        }
        return Tones.Loudness(Speech.Mono(heard), hertz);
    }

    [Fact]
    public void TheMembersOfAChannelTalkAndWriteToEachOther()
    {
        var (a, b, c) = (new Phone(this, "a", 600), new Phone(this, "b", 900), new Phone(this, "c"));
        Assert.Equal((true, true), a.Join("lobby"));
        Assert.Equal((true, true), b.Join("lobby"));
        Assert.Equal((true, true), c.Join("elsewhere"));
        clock.Run(.2);
        Assert.Equal(["lobby: 1", "lobby: 2"], a.Heard);
        a.Heard.Clear();

        // All microphones start muted.
        Assert.Equal(0, Hear(b, 600), .001);
        a.Ask(new MasterJobGlobalMicrophoneSetActive(Mute: false));
        Assert.InRange(Hear(b, 600), .02, 1);
        Assert.Equal(0, Hear(c, 600), .001);
        a.Ask(new MasterJobGlobalMicrophoneSetActive(Mute: true));
        clock.Run(.5);
        b.Ask(new MasterJobGlobalCommunicationSendMessageToSession("سلام"));
        clock.Run(1);
        Assert.Equal(["a speaks", "a is silent", "بابک: سلام"], a.Heard);
        Assert.Equal(["a speaks", "a is silent", "بابک (me): سلام"], b.Heard[^3..]);

        b.Ask(new MasterJobGlobalLeaveChannel());
        clock.Run(.2);
        Assert.Equal("lobby: 2", a.Heard[^1]);
        Assert.Equal("logged out", b.Heard[^1]);
        Assert.DoesNotContain(c.Heard, static line => line.Contains("lobby", StringComparison.Ordinal));

        // Nor does a player who was sent away from his table, from that moment on.
        Assert.Equal((true, true), b.Join("lobby"));
        a.Ask(new MasterJobGlobalMicrophoneSetActive(Mute: false));
        Assert.InRange(Hear(b, 600), .02, 1);
        settings.Rooms.Open("lobby", [("a", "آذر")]);
        // What had reached the phone before is still played.
        Hear(b, 600);
        Assert.Equal(0, Hear(b, 600), .001);
        Assert.Equal((true, false), b.Join("lobby"));
        Assert.Empty(errors);
    }

    [Fact]
    public void APhoneWhoseClockIsBehindCanTalk() => Assert.Equal((true, true), new Phone(this, "a", late: 25).Join("lobby"));

    [Fact]
    public void AConnectionWithoutAChannelIsClosedSoon()
    {
        var (a, b) = (new Phone(this, "a"), new Phone(this, "b"));
        Assert.True(clock.Ask(a.Process, new MasterJobGlobalLogin("a", "")).Success);
        Assert.True(clock.Ask(b.Process, new MasterJobGlobalLogin("b", "")).Success);
        Assert.True(clock.Ask(b.Process, new MasterJobGlobalJoinChannel("lobby", ConnectText: true, ConnectAudio: true)).Success);
        clock.Run(2);
        Assert.Contains("logged out", a.Heard);
        Assert.DoesNotContain("logged out", b.Heard);
    }

    [Fact]
    public void ASpeakerWhoLeavesNoLongerCountsAsSpeaking()
    {
        var (a, b) = (new Phone(this, "a"), new Phone(this, "b"));
        a.Join("lobby");
        b.Join("lobby");
        a.Ask(new MasterJobGlobalMicrophoneSetActive(Mute: false));
        Assert.True(clock.Until(() => b.Heard[^1] == "a speaks", 2));
        a.Ask(new MasterJobGlobalLeaveChannel());
        clock.Run(2);
        Assert.Contains("a is silent", b.Heard);
    }

    /// <summary>Each arrival and departure is told to everybody.</summary>
    [Fact]
    public void RepeatedJoiningIsLimited()
    {
        var (a, b) = (new Phone(this, "a"), new Phone(this, "b"));
        a.Join("lobby");
        b.Join("lobby");
        b.Heard.Clear();
        a.Process.Do(() =>
        {
            var end = a.Process.Scenes.Find<TalkClient>()!.transport.NetManager;
            var word = TalkToken.Make(TalkToken.KeyOf(settings.Secret, "a"), "a", "lobby", TalkToken.Seconds(a.Process.Date) + 60);
            for (var i = 0; i < 500; i++) MessageManager.SendPacket(new MessageTalkJoin { Channel = "lobby", Token = word, Text = true }, end);
        });
        clock.Run(3);
        Assert.InRange(b.Heard.Count, 2, 25);
        clock.Run(10);
        Assert.Equal((true, true), a.Join("lobby"));
    }

    [Fact]
    public void AStolenNameIsRefusedAndAMissingServiceTriedAgain()
    {
        var thief = new Phone(this, "thief");
        thief.Ask(new MasterJobSetConnectionData([settings.LineOf("thief", "127.0.0.1")]));
        var stolen = thief.Process.Begin(new MasterJobGlobalLoginAndJoinChannel("a", "a", "lobby", true, true));
        clock.Run(5);
        Assert.False(stolen.IsCompleted);
        thief.Ask(new MasterJobGlobalLogOutAndLeaveChannel());

        clock.Remove(server);
        server.Quit();
        var patient = new Phone(this, "a");
        var joining = patient.Process.Begin(new MasterJobGlobalLoginAndJoinChannel("a", "a", "lobby", true, true));
        clock.Run(5);
        server = Serve();
        Assert.True(clock.Until(() => joining.IsCompleted, 15));
        Assert.Contains("lobby: 1", patient.Heard);
    }

    [Fact]
    public void TalkingTimeIsLimited()
    {
        var process = Start("phone");
        var muted = new List<bool>();
        TalkBar bar = null!;
        process.Do(() =>
        {
            bar = new();
            process.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [new PublicData { dataHandler = new([new("CommunicationStatus", 1)]) }] });
            process.Scenes.Kept.Add(WorkerScene.Lasting(
            [
                new MasterWorkerStaticsInitiator(),
                new MasterWorkerGlobalCommunicationHud { bar = bar },
            ]));
        });
        clock.Add(process);
        clock.Run(.1);
        process.Do(() => MasterJobManager.SubscriptJob(this, (MasterJobGlobalMicrophoneSetActive job) => { muted.Add(job.Mute); }));
        void Hold(bool held) => process.Do(() => bar.Microphone.Held!(held));

        Hold(true);
        clock.Run(3.5);
        Hold(false);
        Assert.Empty(muted);
        Hold(true);
        clock.Run(4.9);
        Assert.Equal([false], muted);
        clock.Run(.2);
        Assert.Equal([false, true], muted);

        clock.Run(3.5);
        Hold(true);
        process.Do(bar.Lock.Press);
        Hold(false);
        clock.Run(1);
        // Nobody is interrupted because players may talk.
        clock.Ask(process, new JobLockMicrophoneHud(false));
        Assert.Equal([false, true, false], muted);
        clock.Ask(process, new JobLockMicrophoneHud(true));
        Assert.Equal([false, true, false, true], muted);
        clock.Run(5);
        Hold(true);
        Assert.Equal(4, muted.Count);
    }
}
