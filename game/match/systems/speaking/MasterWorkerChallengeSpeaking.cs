namespace Tarnwick.Match.Systems;

/// <summary>Knows who may speak right after the current speaker.</summary>
public sealed class MasterWorkerChallengeSpeaking : MasterWorkerAsync
{
    Player? challenger;

    /// <summary>Runs for a new challenger, who is the target.</summary>
    public InstructionList m_Challenge { get; set; } = [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobSetSpeakingChallengePlayer job) =>
        {
            challenger = job.ControllerId is { } id ? (await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player : null;
            if (challenger is not null) await m_Challenge.Run(new(Object, challenger.Entity.TargetObject), this).IgnoreErrors();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetSpeakChallenger _) => new MasterJobGetSpeakChallengerCallback(challenger));
        return Task.CompletedTask;
    }

    public void ResetChallenger() => challenger = null;
}
