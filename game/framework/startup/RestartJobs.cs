namespace Tarnwick.Framework;

/// <summary>Asks the social client, if there is one, to disconnect.</summary>
public readonly record struct MasterJobSocialDisconnect : IMasterJobArgs;

/// <summary>Unloads all downloaded bundles with their assets.</summary>
public readonly record struct MasterJobUnloadAllAssetBundles : IMasterJobArgs;
