using Tarnwick.Voice;

namespace Tarnwick.Tests.Voice;

/// <summary>Phones that speak and listen over a relay, with a network in memory and synthetic microphones.</summary>
public class VoiceLineTests
{
    const int Port = 9200;

    readonly HandClock clock = new();
    readonly MemoryNetwork network;
    readonly GameProcess server;
    readonly IEndpoint relay;

    public VoiceLineTests()
    {
        network = new(clock, seed: 3) { Delay = 0.02 };
        server = Start("relay");
        relay = Open(server);
        server.Do(() =>
        {
            relay.Listen(Port);
            _ = new VoiceRelay(relay, peer => new(peer + 100, relay.Peers.Where(other => other != peer)));
        });
    }

    GameProcess Start(string name)
    {
        var process = new GameProcess(name);
        process.Use<INetwork>(network);
        clock.Add(process);
        return process;
    }

    sealed class Polled(IEndpoint end) : Component, IUpdated
    {
        public void Update() => end.Poll();
    }

    static IEndpoint Open(GameProcess process, params Component[] company)
    {
        IEndpoint? end = null;
        process.Do(() =>
        {
            end = process.Network().Open();
            process.Scenes.Kept.Add(new SceneObject("Line") { Components = [new Polled(end), .. company] });
        });
        return end!;
    }

    (GameProcess Process, VoiceLine Line, IEndpoint End) Phone(string name, params float[] says)
    {
        var (process, line) = (Start(name), new VoiceLine());
        process.Do(() => process.Use<Microphone>(says.Length > 0 ? new SyntheticMicrophone(says) : new Microphone()));
        var end = Open(process, line);
        process.Do(() => end.Connect("", Port));
        Assert.True(clock.Until(() => end.Peers.Count == 1, 1));
        process.Do(() =>
        {
            line.Begin(end);
            line.IsOpen = says.Length > 0;
        });
        return (process, line, end);
    }

    /// <summary>What a phone plays to its player.</summary>
    float[] Listen(GameProcess phone, double seconds)
    {
        var heard = new List<float>();
        var block = new float[Sound.Rate / 50];
        for (var end = clock.Time + seconds; clock.Time < end; clock.Run(.01))
        {
            phone.The<Sound>().Mix(block);
            heard.AddRange(block);
        }
        return Speech.Mono(heard);
    }

    [Fact]
    public void SpeechStaysUnderstandableOverABadLine()
    {
        (network.Loss, network.Jitter) = (.05, .06);
        var listener = Phone("listener").Process;
        Phone("speaker", Speech.Samples);
        var heard = Speech.Compare(Speech.Samples, Listen(listener, Speech.Samples.Length / (double)VoiceCodec.Rate + .5));
        Assert.InRange(heard.Likeness, .85, 1);
        Assert.InRange(heard.Delay, .05, .25);
    }

    /// <summary>It may have been forbidden, or held by another program.</summary>
    [Fact]
    public void AMicrophoneThatFailedIsTriedAgainWhenItsPlayerMaySpeak()
    {
        var (speaker, line, _) = Phone("speaker");
        speaker.Do(() =>
        {
            speaker.Use<Microphone>(new SyntheticMicrophone(Speech.Samples));
            line.IsOpen = true;
        });
        Assert.True(speaker.The<Microphone>().IsRecording);
    }

    [Fact]
    public void InvalidAndExcessVoicePacketsAreIgnored()
    {
        var (listener, line, _) = Phone("listener");
        var (hostile, _, end) = Phone("hostile");
        Phone("speaker", Speech.Samples);
        var speaking = new HashSet<int>();
        line.SpeakingChanged.Add(told => Assert.True(told.Speaks ? speaking.Add(told.Speaker) : speaking.Remove(told.Speaker)));
        var sent = 0;
        network.SentOnce.Add(datagram => sent += datagram.From == server && datagram.Bytes[0] == 101 ? 1 : 0);
        var errors = new List<LogEntry>();
        listener.Log.Written.Add(errors.Add);
        server.Log.Written.Add(errors.Add);

        var random = new Random(1);
        var rubbish = new byte[500];
        for (var number = 0; number < 2000; number++)
        {
            random.NextBytes(rubbish);
            if (number % 2 == 0) VoiceFrame.Write(rubbish, 102, number);
            hostile.Do(() => end.SendOnce(0, rubbish.AsSpan(0, random.Next(rubbish.Length))));
            if (number % 20 == 0) Listen(listener, .02);
        }
        var heard = Speech.Compare(Speech.Samples[(VoiceCodec.Rate * 2)..], Listen(listener, 6));

        Assert.Empty(errors);
        // At most sixty packets a second and one second's worth at once, to each of the two others.
        Assert.InRange(sent, 100, 2 * 60 * 4);
        Assert.Contains(102, speaking);
        Assert.DoesNotContain(101, speaking);
    }
}
