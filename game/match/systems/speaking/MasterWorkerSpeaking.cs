/*
 * Runs the countdown that keeps a speaker from ending his turn too early, and announces who may
 * talk freely. On the server, the start of a turn launches a routine that reports the time left
 * each second and finally enables the button; the end of the turn stops it. The public methods
 * that raise the events are also called on phones with the values received.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Tells the speaker when he may end his turn, and players when they may talk freely.</summary>
public sealed class MasterWorkerSpeaking : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<CommunicationActionActivationEvent> OnCommunicationActionActivationEvent = new();
    public readonly MasterWorkerEvent<ActiveSpeakingHudsEvent> onSpeakingHudsActivationEvent = new();
    public readonly MasterWorkerEvent<SpeakingHudsTimersChangedEvent> onSpeakingHudsTimersChangedEvent = new();

    /// <summary>
    /// Countdown of the latest turn. It is stopped before a new one starts, so two never report at
    /// once.
    /// </summary>
    Routine? locked;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobActiveCommunicationAction job) =>
        {
            await CommunicationActionActivation(job.Players, job.CommunicationActivation);
        });
        return Task.CompletedTask;
    }

    public void ActiveSpeakingHuds(string controllerId, bool nextButton) =>
        onSpeakingHudsActivationEvent.RaiseAndBroadcast(new(controllerId, nextButton)).Detach(this);

    /// <summary>
    /// Here timer is the time left and cooldown the full length of the lock, as the countdown
    /// passes them.
    /// </summary>
    public void OnHudsTimersChanged(string controllerId, float timer, float cooldown) =>
        onSpeakingHudsTimersChangedEvent.RaiseAndBroadcast(new(controllerId, timer, cooldown)).Detach(this);

    public Task CommunicationActionActivation(Player[] players, bool communicationActivation) =>
        OnCommunicationActionActivationEvent.RaiseAndBroadcast(new(players, communicationActivation));

    public void StartSpeackSpecificPlayer(string controllerId)
    {
        if (!IsServer) return;
        locked?.Stop();
        var (lockTime, left) = (MasterWorkerTurnManager.LockTime, MasterWorkerTurnManager.LockTime);
        // With a lock time of 3 the steps report 3, 2 and 1, and the fourth finds 0 and enables
        // the button. The comparison uses the value before the decrement, so 0 returns false and
        // ends the routine. A lock time of 0 enables the button in the first step.
        locked = Run(me => me.EachSecond(() =>
        {
            if (left == 0) ActiveSpeakingHuds(controllerId, true);
            else OnHudsTimersChanged(controllerId, left, lockTime);
            return left-- > 0;
        }));
    }

    public void EndSpeackSpecificPlayer(string controllerId)
    {
        // If the countdown went on after the turn, it would unlock the button again.
        locked?.Stop();
        // Sent even if the countdown had already enabled the button, which would otherwise stay
        // usable after the turn.
        ActiveSpeakingHuds(controllerId, false);
    }
}
