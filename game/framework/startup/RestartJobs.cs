namespace Tarnwick.Framework;

/// <summary>The social client, if there is one, leaves its server.</summary>
public readonly record struct MasterJobSocialDisconnect : IMasterJobArgs;

/// <summary>Lets go of all downloaded bundles and of what was loaded from them.</summary>
public readonly record struct MasterJobUnloadAllAssetBundles : IMasterJobArgs;
