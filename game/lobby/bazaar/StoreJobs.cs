namespace Tarnwick.Lobby;

/// <summary>Asks for something in the store by its id.</summary>
public readonly record struct MasterJobGetStoreItem(string StoreItemId) : IMasterJobArgs<MasterJobGetStoreItemCallback>;
public readonly record struct MasterJobGetStoreItemCallback(StoreItem? StoreItem) : IMasterJobCallback;

/// <summary>Offers some goods of the store where the player needs them.</summary>
public readonly record struct MasterJobCreateMiniShop(string[] Ids) : IMasterJobArgs;

/// <summary>Sells something as if the player had touched it in the store.</summary>
public readonly record struct MasterJobOnStoreContentClicked(StoreItem Item) : IMasterJobArgs;

/// <summary>Asks again which offers are valid.</summary>
public readonly record struct MasterJobSyncPlayerOffers : IMasterJobArgs;
