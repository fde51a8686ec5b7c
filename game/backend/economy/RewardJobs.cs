namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncGiftsJobCallback> SyncGifts() => Ask(new VellSyncGiftsJob());
    public static async Task<GiftInfo[]?> GetGifts() => (await Ask(new VellGetGiftsJob())).GiftsInfo;

    /// <summary>Claims a gift. Its content arrives with the balances and the inventory.</summary>
    public static Task<VellClaimGiftJobCallback> ClaimGift(string giftId) => Ask(new VellClaimGiftJob(giftId));
    public static Task<VellClaimGiftCodeJobCallback> ClaimGiftCode(string code) => Ask(new VellClaimGiftCodeJob(code));

    /// <summary>The program's version as a number: 10200 for 1.2.0.</summary>
    public static int BuildNumber =>
        Version.TryParse(GameProcess.Current.The<Device>().AppVersion, out var version) ? version.Major * 10_000 + version.Minor * 100 + version.Build : 0;

    /// <summary>Asks for the gift for updating to a new version.</summary>
    public static Task<VellCheckVersionGiftJobCallback> CheckVersionGift(int bundleVersionCode) =>
        Ask(new VellCheckVersionGiftJob(bundleVersionCode));

    public static Task<VellJobSyncCoolDownsCallback> SyncCoolDown() => Ask(new VellJobSyncCoolDowns());
    public static async Task<CoolDownInfo[]?> GetCoolDown() => (await Ask(new VellJobGetCoolDowns())).CoolDownInfos;

    public static Task<VellJobSyncOffersCallback> SyncOffers() => Ask(new VellJobSyncOffers());

    /// <summary>Loads a calendar of daily gifts.</summary>
    /// <param name="force">Whether to load it even if it is known.</param>
    public static Task<VellJobSyncDailyRewardsCallback> GetDailyRewards(bool force, string tag) => Ask(new VellJobSyncDailyRewards(force, tag));
    public static Task<VellJobClaimDailyRewardCallback> ClaimDailyReward(string tag, int day) => Ask(new VellJobClaimDailyReward(tag, day));
}

/// <summary>A gift that waits for the player.</summary>
public sealed record GiftInfo(
    [Key("id")] string GiftId, string GiftType, string ItemType, string ItemId, [Key("item_catalog")] string Catalog, int Amount);

/// <summary>The cool-down of a free reward.</summary>
/// <param name="Id">Needed to claim the reward.</param>
public sealed record CoolDownInfo(string Id, [Key("name")] string Key, string Status, Date NextUseOn, Date Now)
{
    public bool Active => Status == "Active";
    public Date Date { get; } = NextUseOn - Now;
}

/// <summary>A package at a special price, for a limited time.</summary>
/// <param name="ItemId">The market's name for it.</param>
/// <param name="PackId">The store's id for it.</param>
/// <param name="Gives">What the buyer gets, for people to read.</param>
public sealed record OfferInfo(
    [Key("id")] string OfferId, string ItemId, [Key("store_item_id")] string PackId, [Key("image_url")] string OfferImagePath,
    [Key("subtotal_price")] int SubTotalPrice, int TotalPrice, Date ExpireAt, Date Now, string Gives = "")
{
    public Date ExpiredTime { get; } = ExpireAt - Now;
}

/// <param name="LoginCountDay">The day that the player has reached.</param>
public sealed record GetDailyRewardsResponse(int LoginCountDay, int MaxLoginCount = 0, [Key("rewards")] InfoDailyReward[]? Told = null)
{
    public InfoDailyReward[] Rewards { get; } = Told ?? [];
}

public sealed record InfoDailyReward(
    int Day = 0, string ItemId = "", int Value = 0, string Description = "", string Tag = "", string ItemCatalog = "", string ItemClass = "",
    string ItemType = "", [One] bool Claimed = false);

public sealed record VellSyncCoolDownsEvent(CoolDownInfo[] CoolDownInfos) : IMasterWorkerArgs;

public readonly record struct VellSyncGiftsJob : IMasterJobArgs<VellSyncGiftsJobCallback>;
public readonly record struct VellSyncGiftsJobCallback(bool Success, VellErrorCode ErrorCode, [Key("gifts")] GiftInfo[] GiftsInfo)
    : IVellAnswer;

public readonly record struct VellGetGiftsJob : IMasterJobArgs<VellGetGiftsJobCallback>;
public readonly record struct VellGetGiftsJobCallback(GiftInfo[]? GiftsInfo) : IMasterJobCallback;

public readonly record struct VellClaimGiftJob(string GiftId) : IMasterJobArgs<VellClaimGiftJobCallback>;
public readonly record struct VellClaimGiftJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellClaimGiftCodeJob([Key("gift_code")] string Code) : IMasterJobArgs<VellClaimGiftCodeJobCallback>;
public readonly record struct VellClaimGiftCodeJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellCheckVersionGiftJob(int BundleVersionCode) : IMasterJobArgs<VellCheckVersionGiftJobCallback>;
public readonly record struct VellCheckVersionGiftJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellJobSyncCoolDowns : IMasterJobArgs<VellJobSyncCoolDownsCallback>;
public readonly record struct VellJobSyncCoolDownsCallback(bool Success, VellErrorCode ErrorCode, [Key("cooldowns")] CoolDownInfo[] CoolDownInfos)
    : IVellAnswer;

public readonly record struct VellJobGetCoolDowns : IMasterJobArgs<VellJobGetCoolDownsCallback>;
public readonly record struct VellJobGetCoolDownsCallback(CoolDownInfo[]? CoolDownInfos) : IMasterJobCallback;

public readonly record struct VellJobSyncOffers : IMasterJobArgs<VellJobSyncOffersCallback>;
public readonly record struct VellJobSyncOffersCallback(bool Success, VellErrorCode ErrorCode, [Key("offers")] OfferInfo[] OfferInfos)
    : IVellAnswer;

public readonly record struct VellJobSyncDailyRewards(bool Force, string Tag) : IMasterJobArgs<VellJobSyncDailyRewardsCallback>;
public readonly record struct VellJobSyncDailyRewardsCallback(bool Success, VellErrorCode ErrorCode, [Key("")] GetDailyRewardsResponse? Responses)
    : IVellAnswer;

public readonly record struct VellJobClaimDailyReward(string Tag, int Day) : IMasterJobArgs<VellJobClaimDailyRewardCallback>;
public readonly record struct VellJobClaimDailyRewardCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
