namespace Tarnwick.Match.Systems;

/// <summary>Speeches out of turn, and stopping a round.</summary>
public sealed partial class MasterWorkerTurnManager
{
    /// <summary>Most speeches out of turn before the round goes on.</summary>
    const int MostInterrupts = 12;

    readonly Queue<MasterJobAddToInterruptList> interrupts = [];
    bool isInInterrupt;
    MasterJobAddToInterruptList? currentInterrupt;

    void SubscriptInterrupts()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAddToInterruptList job) =>
        {
            interrupts.Enqueue(job);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobCheckInterruptList _) =>
        {
            await CheckInterruptQueue();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobBreakTurning job) =>
        {
            isRoundCancelled = job.Tag != TurnTag.None && job.Tag == roundTag;
        });
    }

    async Task CheckInterruptQueue()
    {
        isInInterrupt = true;
        try
        {
            for (var taken = 0; taken < MostInterrupts && interrupts.TryDequeue(out var next); taken++)
            {
                if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(next.ControllerId))).Player is not { } player) continue;
                currentInterrupt = next;
                if (!await HasLeft(player))
                {
                    var caption = next.InterruptType == InterruptType.LastWord ? "در حال وصیت کردن است." : "";
                    await Announce(caption.Length > 0 ? $"بازیکن {Name(player)} {caption}" : "");
                    await TurnToSpeak(player, next.Time, 0, caption, false, false, endAfterTimesUp: true);
                }
                next.OnTurnEndCallback?.Invoke(next.EntityId, next.ControllerId);
            }
        }
        finally { (isInInterrupt, currentInterrupt) = (false, null); }
    }
}
