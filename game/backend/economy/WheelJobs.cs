namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>The wheels of fortune, as loaded at the last sign-in.</summary>
    public static async Task<RouletteInfoData[]?> GetRouletteData() => (await Ask(new VellJobGetRouletteData())).Data;

    /// <summary>Turns a wheel. The backend decides where it stops, and books the prize.</summary>
    public static Task<VellJobSpinRouletteCallback> SpinRoulette(int rouletteId) => Ask(new VellJobSpinRoulette(rouletteId));

    /// <summary>A free turn of the wheel.</summary>
    /// <param name="energyId">Id of its cool-down.</param>
    public static Task<VellJobRouletteFreeEnergyCallback> FreeRouletteAds(string energyId) => Ask(new VellJobRouletteFreeEnergy(energyId));
}

/// <summary>A wheel, and the price of a turn: something to buy first, or something that the player owns.</summary>
public sealed record RouletteInfoData(
    int Id, string Name, bool CanPurchase, string CostStoreItemId, int CostStoreItemPrice, string CostItemId, int CostItemAmount,
    [Key("slots")] RouletteRewardInfoData[] Rewards);
public sealed record RouletteRewardInfoData(
    int Slot, string ItemType, [Key("item_catalog")] string Group, string ItemClass, [Key("amount")] int Value);

public readonly record struct VellJobGetRouletteData : IMasterJobArgs<VellJobGetRouletteDataCallback>;
/// <param name="Data">Null until they are loaded.</param>
public readonly record struct VellJobGetRouletteDataCallback(RouletteInfoData[]? Data) : IMasterJobCallback
{
    /// <summary>Time between two free turns, whatever the backend says.</summary>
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
