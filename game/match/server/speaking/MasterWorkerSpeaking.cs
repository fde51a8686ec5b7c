namespace Tarnwick.Match.Server;

/// <summary>Tells the speaker when he may hand his turn on, and players when they may talk freely.</summary>
public sealed class MasterWorkerSpeaking : MasterWorkerNetworked
{
    public readonly MasterWorkerEvent<CommunicationActionActivationEvent> OnCommunicationActionActivationEvent = new();
    public readonly MasterWorkerEvent<ActiveSpeakingHudsEvent> onSpeakingHudsActivationEvent = new();
    public readonly MasterWorkerEvent<SpeakingHudsTimersChangedEvent> onSpeakingHudsTimersChangedEvent = new();
}
