namespace Tarnwick.Lobby;

/// <summary>Asks whether this program is the one that the backend wants.</summary>
/// <param name="Sync">Whether the backend is asked anew.</param>
public readonly record struct MasterJobCheckVersion(bool Sync) : IMasterJobArgs<MasterJobCheckVersionCallback>;

/// <param name="ServerVersion">Empty when the backend has never told it.</param>
public readonly record struct MasterJobCheckVersionCallback(bool Correct, string ClientVersion, string ServerVersion) : IMasterJobCallback;

/// <summary>The result of a version check.</summary>
/// <param name="VersionUrl">Where the newest version is to be had; may be empty.</param>
public sealed record GetCustomDataEvent(string VersionUrl, bool BundleVersionIsCorrect) : IMasterWorkerArgs;
