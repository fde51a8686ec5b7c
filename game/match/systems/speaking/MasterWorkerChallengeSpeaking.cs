namespace Tarnwick.Match.Systems;

/// <summary>Knows who may speak right after the current speaker.</summary>
public sealed class MasterWorkerChallengeSpeaking : MasterWorkerAsync
{
    Player? challenger;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobSetSpeakingChallengePlayer job) =>
        {
            challenger = job.ControllerId is { } id ? (await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player : null;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetSpeakChallenger _) => new MasterJobGetSpeakChallengerCallback(challenger));
        return Task.CompletedTask;
    }

    public void ResetChallenger() => challenger = null;
}
