namespace Tarnwick.Lobby;

/// <summary>The player's balance in a currency.</summary>
public sealed record ServerVirtualCurrency(string Key, int Value);

public sealed record VirtualCurrencyChangedEvent(ServerVirtualCurrency[] Currencies) : IMasterWorkerArgs;
public sealed record UserItemsChangedEvent(Item[] Items) : IMasterWorkerArgs;

public readonly record struct MasterJobUserHaveItem(string CatalogVersion, string ItemId) : IMasterJobArgs<MasterJobUserHaveItemCallback>;
public readonly record struct MasterJobUserHaveItemCallback(bool Have) : IMasterJobCallback;

/// <summary>Asks whether the player owns a number of an item.</summary>
public readonly record struct MasterJobUserHaveItemCount(string ItemId, int Count) : IMasterJobArgs<MasterJobUserHaveItemCountCallback>;
public readonly record struct MasterJobUserHaveItemCountCallback(bool Result) : IMasterJobCallback;

/// <summary>Asks for the player's items of a catalogue. The answer is a copy.</summary>
public readonly record struct MasterJobGetUserItems(string CatalogVersion) : IMasterJobArgs<MasterJobGetUserItemsCallback>;
public readonly record struct MasterJobGetUserItemsCallback(ItemObject[] Items) : IMasterJobCallback;

public readonly record struct MasterJobGetCurrency(string Currency) : IMasterJobArgs<MasterJobGetCurrencyCallback>;
public readonly record struct MasterJobGetCurrencyCallback(int Amount) : IMasterJobCallback;

/// <summary>Changes a balance on this phone only. Always fails, because the backend doesn't support it.</summary>
public readonly record struct MasterJobAddOrSubtractCurrency(string Currency, int Amount, bool Subtract)
    : IMasterJobArgs<MasterJobAddOrSubtractCurrencyCallback>;
public readonly record struct MasterJobAddOrSubtractCurrencyCallback(bool Success, ServerVirtualCurrency[] Currencies) : IMasterJobCallback;

/// <summary>Asks whether the player owns an active item of a class.</summary>
public readonly record struct MasterJobHaveActiveFeatureClass(string FeatureClass) : IMasterJobArgs<MasterJobHaveActiveFeatureClassCallback>;
public readonly record struct MasterJobHaveActiveFeatureClassCallback(bool Result) : IMasterJobCallback;

/// <summary>Loads the player's items again.</summary>
public readonly record struct MasterJobSyncInventoryAndCurrency : IMasterJobArgs;
