namespace Tarnwick.Lobby;

/// <summary>Asks whether this program is the version that the backend wants.</summary>
/// <param name="Sync">Whether to ask the backend again.</param>
public readonly record struct MasterJobCheckVersion(bool Sync) : IMasterJobArgs<MasterJobCheckVersionCallback>;

/// <param name="ServerVersion">Empty if the backend has never answered.</param>
public readonly record struct MasterJobCheckVersionCallback(bool Correct, string ClientVersion, string ServerVersion) : IMasterJobCallback;

/// <summary>The result of a version check.</summary>
/// <param name="VersionUrl">Download page of the newest version; may be empty.</param>
/// <param name="IsNewer">Whether this program is newer than the backend, so that its host has to update, not the player.</param>
public sealed record GetCustomDataEvent(string VersionUrl, bool BundleVersionIsCorrect, bool IsNewer) : IMasterWorkerArgs;
