using Tarnwick.Voice;

namespace Tarnwick.Scenes;

// Who speaks, who hears it, and what is kept of it.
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
        var voiceLink = new MasterWorkerLinkVoiceNetwork { network = network };
        var voiceNetwork = new MasterWorkerVoiceNetwork { communication = communication, line = voiceLine, Links = [voiceLink, voiceLine] };
        voiceNetwork.mapPlayerUniqIdEvent.Add(voiceLink.MapPlayerUniqIdCallback);
        communication.onCommunicateIOSetEvent.Add(communicationNetwork.OnCommunicateIOSetCallback);
        channels.OnChangeChannel.Add(channelNetwork.OnChangeChannel);
        players.onPlayerDeadEvent.Add(communicationLink.OnPlayerDeadCallback);
        voices = [communication, channels, voiceNetwork];
    }
}
