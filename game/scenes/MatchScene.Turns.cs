namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerTurnManager turns = new();
    readonly MasterWorkerSpeaking speaking = new();
    readonly MasterWorkerSpeakingManager speakingManager = new();
    readonly MasterWorkerChallengeSpeaking challengeSpeaking = new();
    readonly MasterWorkerTalkingHead talkingHead = new();
    readonly MasterWorkerLinkTurnManagerNetwork turnNetwork;
    readonly MasterWorkerLinkSpeakingNetwork speakingNetwork = new();

    void BindTurns()
    {
        var turnLink = new MasterWorkerLinkTurnManager();
        var speakingLink = new MasterWorkerLinkSpeaking();
        var managerLink = new MasterWorkerLinkSpeakingManager();
        turns.Links = [turnLink];
        speaking.Links = [speakingLink];
        speakingManager.Links = [managerLink];

        turns.onSetPlayerTurnEvent.Add(turnNetwork.OnSetPlayerTurnEventCallback);
        turns.onCancelPlayerTurnEvent.Add(turnNetwork.OnCancelPlayerTurnEventCallback);
        turns.onChangeTimerEvent.Add(turnNetwork.OnChangeTurnTimerEventCallback);
        turns.OnStartTurningEvent.Add(turnNetwork.StartTurningCallback);
        turns.OnEndTurningEvent.Add(turnNetwork.EndTurningCallback);
        turns.OnDrawPlayersDirection.Add(turnNetwork.EventDrawPlayersDirection);
        // Phones must be told whose turn it is before anything else about the turn.
        turns.onTurnSpeakPlayerStartEvent.Add(turnNetwork.StartPlayerSpeakingTurnCallback);
        turns.onTurnSpeakPlayerStartEvent.Add(speakingLink.StartSpeakingSpecificPlayer);
        turns.onTurnSpeakPlayerEndEvent.Add(turnNetwork.EndPlayerSpeakingTurnCallback);
        turns.onTurnSpeakPlayerEndEvent.Add(speakingLink.EndSpeakingSpecificPlayer);

        speaking.onSpeakingHudsActivationEvent.Add(speakingNetwork.SpeakingHudActivation);
        speaking.onSpeakingHudsTimersChangedEvent.Add(speakingNetwork.OnSpeakingHudsTimersChangedCallback);
        speaking.OnCommunicationActionActivationEvent.Add(speakingNetwork.CommunicationActionActivatoinCallback);
        command.On(CommandNames.GoNextPlayer, From.TheSpeaker, turnLink.EndOwnTurn);
        command.On(CommandNames.ChallengeRequest, From.TheLiving, MasterWorkerLinkSpeakingManager.Ask, senderKey: "ControllerId");
    }
}
