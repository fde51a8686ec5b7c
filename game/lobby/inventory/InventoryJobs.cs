namespace Tarnwick.Lobby;

/// <summary>The player's balance of a currency.</summary>
public sealed record ServerVirtualCurrency(string Key, int Value);

public sealed record VirtualCurrencyChangedEvent(ServerVirtualCurrency[] Currencies) : IMasterWorkerArgs;
public sealed record UserItemsChangedEvent(Item[] Items) : IMasterWorkerArgs;

public readonly record struct MasterJobUserHaveItem(string CatalogVersion, string ItemId) : IMasterJobArgs<MasterJobUserHaveItemCallback>;
public readonly record struct MasterJobUserHaveItemCallback(bool Have) : IMasterJobCallback;

/// <summary>Asks whether the player owns so many of an item, from whatever catalogue.</summary>
public readonly record struct MasterJobUserHaveItemCount(string ItemId, int Count) : IMasterJobArgs<MasterJobUserHaveItemCountCallback>;
public readonly record struct MasterJobUserHaveItemCountCallback(bool Result) : IMasterJobCallback;

/// <summary>Asks for what the player owns of a catalogue. The answer belongs to whoever asks.</summary>
public readonly record struct MasterJobGetUserItems(string CatalogVersion) : IMasterJobArgs<MasterJobGetUserItemsCallback>;
public readonly record struct MasterJobGetUserItemsCallback(ItemObject[] Items) : IMasterJobCallback;

public readonly record struct MasterJobGetCurrency(string Currency) : IMasterJobArgs<MasterJobGetCurrencyCallback>;
public readonly record struct MasterJobGetCurrencyCallback(int Amount) : IMasterJobCallback;

/// <summary>Changes a balance on this phone alone. The backend serves nothing of the kind, so that it never succeeds.</summary>
public readonly record struct MasterJobAddOrSubtractCurrency(string Currency, int Amount, bool Subtract)
    : IMasterJobArgs<MasterJobAddOrSubtractCurrencyCallback>;
public readonly record struct MasterJobAddOrSubtractCurrencyCallback(bool Success, ServerVirtualCurrency[] Currencies) : IMasterJobCallback;

/// <summary>Asks whether something that the player owns still opens this part of the house for him.</summary>
public readonly record struct MasterJobHaveActiveFeatureClass(string FeatureClass) : IMasterJobArgs<MasterJobHaveActiveFeatureClassCallback>;
public readonly record struct MasterJobHaveActiveFeatureClassCallback(bool Result) : IMasterJobCallback;

/// <summary>Asks the backend anew what the player owns. Balances come by themselves.</summary>
public readonly record struct MasterJobSyncInventoryAndCurrency : IMasterJobArgs;
