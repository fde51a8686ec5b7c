namespace Tarnwick.Lobby;

/// <summary>Has the player handed what he has just earned.</summary>
public readonly record struct MasterJobSyncGiftData : IMasterJobArgs;

/// <summary>Asks whether a reward can be had again, by its name.</summary>
public readonly record struct MasterJobGetRewardDetail(string Name) : IMasterJobArgs<MasterJobGetRewardDetailCallback>;
public readonly record struct MasterJobGetRewardDetailCallback(string Id, bool CanTake, bool Founded) : IMasterJobCallback;

public enum AdRespondType { Opened, Rewarded, Closed, Errored }

/// <summary>Has the player watch something, for which the backend then gives him something.</summary>
public readonly record struct MasterJobShowAds : IMasterJobArgs<MasterJobShowAdsCallback>;
public readonly record struct MasterJobShowAdsCallback(bool Success, AdRespondType RespondType) : IMasterJobCallback;
