namespace Tarnwick.Lobby;

/// <summary>Asks for what the store sells, by the item's id.</summary>
public readonly record struct MasterJobGetStoreItem(string StoreItemId) : IMasterJobArgs<MasterJobGetStoreItemCallback>;
public readonly record struct MasterJobGetStoreItemCallback(StoreItem? StoreItem) : IMasterJobCallback;

/// <summary>Offers a few things of the store where the player needs them.</summary>
public readonly record struct MasterJobCreateMiniShop(string[] Ids) : IMasterJobArgs;

/// <summary>Sells something, as if the player had touched it in the store.</summary>
public readonly record struct MasterJobOnStoreContentClicked(StoreItem Item) : IMasterJobArgs;

/// <summary>Asks anew which packages stand.</summary>
public readonly record struct MasterJobSyncPlayerOffers : IMasterJobArgs;
