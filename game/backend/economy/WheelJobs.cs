namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>The wheels of luck, as the last login brought them.</summary>
    public static async Task<RouletteInfoData[]?> GetRouletteData() => (await Ask(new VellJobGetRouletteData())).Data;

    /// <summary>Turns a wheel. The backend says where it stops, and books what is won.</summary>
    public static Task<VellJobSpinRouletteCallback> SpinRoulette(int rouletteId) => Ask(new VellJobSpinRoulette(rouletteId));

    /// <summary>A turn for free.</summary>
    /// <param name="energyId">The id of the cooldown that guards it.</param>
    public static Task<VellJobRouletteFreeEnergyCallback> FreeRouletteAds(string energyId) => Ask(new VellJobRouletteFreeEnergy(energyId));
}

/// <summary>A wheel, and what a turn costs: something to buy first, or something that the player has.</summary>
public sealed record RouletteInfoData(
    int Id, string Name, bool CanPurchase, string CostStoreItemId, int CostStoreItemPrice, string CostItemId, int CostItemAmount,
    [Key("slots")] RouletteRewardInfoData[] Rewards);
public sealed record RouletteRewardInfoData(
    int Slot, string ItemType, [Key("item_catalog")] string Group, string ItemClass, [Key("amount")] int Value);

public readonly record struct VellJobGetRouletteData : IMasterJobArgs<VellJobGetRouletteDataCallback>;
/// <param name="Data">Null before they were told.</param>
public readonly record struct VellJobGetRouletteDataCallback(RouletteInfoData[]? Data) : IMasterJobCallback
{
    /// <summary>The pause between two free turns, whatever the backend says.</summary>
    public Date FreeAdCooldown { get; } = Data is null ? default : new(0, 0, 0, 0, 1, 0);
}

public readonly record struct VellSyncSpinnersJob : IMasterJobArgs<VellSyncSpinnersJobCallback>;
public readonly record struct VellSyncSpinnersJobCallback(bool Success, VellErrorCode ErrorCode, [Key("spinners")] RouletteInfoData[] RouletteInfoDatas)
    : IVellAnswer;

public readonly record struct VellJobSpinRoulette([Key("spinner_id")] int RouletteId) : IMasterJobArgs<VellJobSpinRouletteCallback>;
public readonly record struct VellJobSpinRouletteCallback(bool Success, VellErrorCode ErrorCode, [Key("spin_result.slot")] int Slot)
    : IVellAnswer
{
    public int Slot { get; } = Success ? Slot : -1;
}

public readonly record struct VellJobRouletteFreeEnergy([Key("reward_id")] string CoolDownId)
    : IMasterJobArgs<VellJobRouletteFreeEnergyCallback>;
public readonly record struct VellJobRouletteFreeEnergyCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
