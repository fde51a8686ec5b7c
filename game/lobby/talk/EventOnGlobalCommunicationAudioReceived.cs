namespace Tarnwick.Lobby;

/// <summary>A certain player begins to speak in the lobby's channel, or has stopped; which of the two is written first.</summary>
public sealed class EventOnGlobalCommunicationAudioReceived(Getter<string> id, Setter<bool> speechDetected) : ScriptEvent
{
    protected override void OnStart() => MasterBroadcast.SubscripBroadcast(Trigger, (GlobalCommunicationAudioReceivedEvent heard) =>
    {
        if (heard.Name != id.Get(Args)) return;
        speechDetected.Set(heard.SpeechDetected, Args);
        Execute();
    });
}
