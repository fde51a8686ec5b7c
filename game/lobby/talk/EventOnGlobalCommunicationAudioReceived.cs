namespace Tarnwick.Lobby;

/// <summary>A certain player starts or stops speaking in the lobby's channel; the variable is set first.</summary>
public sealed class EventOnGlobalCommunicationAudioReceived(Getter<string> id, Setter<bool> speechDetected) : ScriptEvent
{
    protected override void OnStart() => MasterBroadcast.SubscripBroadcast(Trigger, (GlobalCommunicationAudioReceivedEvent heard) =>
    {
        if (heard.Name != id.Get(Args)) return;
        speechDetected.Set(heard.SpeechDetected, Args);
        Execute();
    });
}
