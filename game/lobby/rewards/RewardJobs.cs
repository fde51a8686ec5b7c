namespace Tarnwick.Lobby;

/// <summary>Loads the player's gifts and offers them.</summary>
public readonly record struct MasterJobSyncGiftData : IMasterJobArgs;

/// <summary>Asks whether a reward is available, by its name.</summary>
public readonly record struct MasterJobGetRewardDetail(string Name) : IMasterJobArgs<MasterJobGetRewardDetailCallback>;
public readonly record struct MasterJobGetRewardDetailCallback(string Id, bool CanTake, bool Founded) : IMasterJobCallback;

public enum AdRespondType { Opened, Rewarded, Closed, Errored }

/// <summary>Shows an advertisement, for which the backend then gives a reward.</summary>
public readonly record struct MasterJobShowAds : IMasterJobArgs<MasterJobShowAdsCallback>;
public readonly record struct MasterJobShowAdsCallback(bool Success, AdRespondType RespondType) : IMasterJobCallback;
