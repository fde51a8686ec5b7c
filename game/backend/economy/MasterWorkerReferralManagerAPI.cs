namespace Tarnwick.Backend;

/// <summary>Loads and claims rewards for invited friends.</summary>
sealed class MasterWorkerReferralManagerAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellGetPlayerReferralsJob job) => Post("GetReferrals", Player, job));
        Serve((VellAddReferralJob job) => Post("RegisterReferral", Player, job));
        Serve((VellClaimReferralStepRewardJob job) => Post("ClaimReferralReward", Player, job));
        Serve((VellClaimReferralFinalRewardJob job) => Post("ClaimReferralFinalReward", Player, job));
    }
}
