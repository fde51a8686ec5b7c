using Tarnwick.Voice;

namespace Tarnwick.Scenes;

// Voices: speakers, listeners, recordings.
public sealed partial class MatchScene
{
    readonly MasterWorkerCommunicationLocal communication = new();
    readonly MasterWorkerChannelManager channels = new() { Links = [new MasterWorkerLinkChannelManager()] };
    readonly VoiceLine voiceLine = new();
    readonly MasterWorkerLinkCommunicationLocalNetwork communicationNetwork = new();
    readonly MasterWorkerLinkChannelManagerNetwork channelNetwork = new();

    IReadOnlyList<MasterWorkerAsync> voices = [];

    void BindVoices()
    {
        var communicationLink = new MasterWorkerLinkCommunicationLocal();
        communication.Links = [communicationLink];
        communication.onCommunicateIOSetEvent.Add(communicationNetwork.OnCommunicateIOSetCallback);
        players.onPlayerDeadEvent.Add(communicationLink.OnPlayerDeadCallback);
        channels.OnChangeChannel.Add(channelNetwork.OnChangeChannel);

        var voiceLink = new MasterWorkerLinkVoiceNetwork { network = network };
        var voiceNetwork = new MasterWorkerVoiceNetwork { communication = communication, line = voiceLine, Links = [voiceLink, voiceLine] };
        voiceNetwork.mapPlayerUniqIdEvent.Add(voiceLink.MapPlayerUniqIdCallback);

        voices =
        [
            communication, channels, voiceNetwork, new MasterWorkerVoicePlayerManager { voices = voiceNetwork },
            new MasterWorkerAudioEncoder { Links = [new MasterWorkerLinkConverter()] },
        ];
    }

    MicrophoneView OwnMicrophone(MasterWorkerPlayersHud seats)
    {
        var view = new MicrophoneView { Inset = new(0, 0, 0, 20) };
        huds.Add(new MasterWorkerVoiceHud { players = seats, line = voiceLine, microphone = view });
        return view;
    }

    /// <summary>After the match, its players can go on talking.</summary>
    TalkBar Talk()
    {
        var bar = new TalkBar();
        huds.Add(new MasterWorkerGlobalCommunicationHud
        {
            bar = bar, Lines = static async () => (await VellApi.SyncAccountingData()).Lines, Links = [new MasterWorkerLinkGlobalCommunication()],
        });
        return bar;
    }

    /// <summary>Marks in the result who is talking after the match.</summary>
    sealed class MasterWorkerLinkGameOverHud : MasterWorkerLink<MasterWorkerGameOverHud>
    {
        protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationAudioReceivedEvent told) =>
        {
            Worker.AudioSpeechReceived(told.Name, told.SpeechDetected);
        });
    }
}
