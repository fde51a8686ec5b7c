/*
 * Connects speaking turns with the huds of the players. The first class starts and ends the
 * countdown in MasterWorkerSpeaking on turn events, and on a phone feeds the server's messages
 * into the same worker. The second sends hud events to the players concerned and remembers who may
 * talk freely, so that BringUpToDate can repeat it.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Passes turns on to the speaking huds; on a phone, from the server.</summary>
public sealed class MasterWorkerLinkSpeaking : MasterWorkerLink<MasterWorkerSpeaking>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageActiveSpeakingHuds>(this, message => Worker.ActiveSpeakingHuds(message.ControllerId, message.NextButton));
        // The message names no players because it concerns the phone that receives it, so the list
        // stays empty.
        MessageManager.SubscribeReusable<MessageCommunicationActionActivation>(this, message =>
            Worker.CommunicationActionActivation([], message.CommunicationActionActivation).Detach(this));
        MessageManager.SubscribeReusable<MessageSpeakingHudsTimersChanged>(this, message =>
            Worker.OnHudsTimersChanged(message.ControllerId, message.Timer, message.Cooldown));
    }

    /// <summary>
    /// Needs no check for the server, since the worker's method makes it itself.
    /// </summary>
    public void StartSpeakingSpecificPlayer(TurnSpeakPlayerStartEvent turn) => Worker.StartSpeackSpecificPlayer(turn.ControllerId);

    public void EndSpeakingSpecificPlayer(TurnSpeakPlayerEndEvent turn)
    {
        // EndSpeackSpecificPlayer does not check this itself. Without the condition a phone would
        // switch its huds on the turn event, not on the server's message.
        if (Worker.IsServer) Worker.EndSpeackSpecificPlayer(turn.ControllerId);
    }
}

/// <summary>Tells each speaker only what his own huds need.</summary>
public sealed class MasterWorkerLinkSpeakingNetwork : MatchNews
{
    /// <summary>Players who may talk freely.</summary>
    readonly HashSet<string> free = [];

    /// <summary>
    /// The controller id also serves as the address, so only the speaker hears of his button.
    /// </summary>
    public void SpeakingHudActivation(ActiveSpeakingHudsEvent told) =>
        Tell(told.ControllerId, new MessageActiveSpeakingHuds { ControllerId = told.ControllerId, NextButton = told.NextButton });

    public void OnSpeakingHudsTimersChangedCallback(SpeakingHudsTimersChangedEvent told) =>
        Tell(told.ControllerId, new MessageSpeakingHudsTimersChanged { ControllerId = told.ControllerId, Timer = told.Timer, Cooldown = told.Cooldown });

    public void CommunicationActionActivatoinCallback(CommunicationActionActivationEvent told)
    {
        foreach (var player in told.Players)
        {
            // The set follows the last state told to each player; allowing someone twice changes
            // nothing.
            if (told.CommunicationActionActivation) free.Add(player.ConnectionId);
            else free.Remove(player.ConnectionId);
            Tell(player.ConnectionId, new MessageCommunicationActionActivation { CommunicationActionActivation = told.CommunicationActionActivation });
        }
    }

    public override Task BringUpToDate(Player player)
    {
        // Only a permission is repeated. A player who is not in the set is sent nothing, and
        // neither button nor countdown is sent again here.
        if (free.Contains(player.ConnectionId)) Tell(player.ConnectionId, new MessageCommunicationActionActivation { CommunicationActionActivation = true });
        return Task.CompletedTask;
    }
}
