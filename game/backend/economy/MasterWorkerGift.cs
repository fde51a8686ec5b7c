namespace Tarnwick.Backend;

/// <summary>Keeps the gifts that the player hasn't unpacked yet.</summary>
sealed class MasterWorkerGift : VellMasterWorker
{
    GiftInfo[]? gifts;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncGiftsJob job) => Post("GetUnpackedGifts", Player, job, reply => gifts = reply.GiftsInfo));
        Serve((VellGetGiftsJob _) => new VellGetGiftsJobCallback(gifts));
        Serve((VellClaimGiftJob job) => Post("ClaimGift", Player, job));
        Serve((VellClaimGiftCodeJob job) => Post("ClaimGiftCode", Player, job));
        Serve((VellCheckVersionGiftJob job) => Post("VersionGift", Player, job));
    }
}
