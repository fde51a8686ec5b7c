namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncProfileJobCallback> SyncProfile() => Ask(new VellSyncProfileJob());
    public static async Task<ProfileInfo?> GetProfile() => (await Ask(new VellGetProfileJob())).ProfileInfo;
    public static Task<VellGetOtherProfileCallback> GetOtherProfile(string targetUniqId) => Ask(new VellGetOtherProfile(targetUniqId));
    public static Task<VellUpdateDisplayNameJobCallback> UpdateDisplayName(string newDisplayName) =>
        Ask(new VellUpdateDisplayNameJob(newDisplayName));
    public static Task<VellSetProfileAgeJobCallback> SetAge(int age) => Ask(new VellSetProfileAgeJob(age));
    public static Task<VellCompleteProfileJobCallback> CompleteProfile(string phoneNumber, bool isMen) =>
        Ask(new VellCompleteProfileJob(phoneNumber, isMen ? "Male" : "Female"));
    public static Task<VellCompleteProfileAgeJobCallback> CompleteProfileBirthDate(string birthDate, int age) =>
        Ask(new VellCompleteProfileAgeJob(birthDate, age));
    public static Task<VellSyncBpsRangeCallback> GetBpsRange() => Ask(new VellSyncBpsRange());
    public static Task<VellSetProfileNotificationIdCallback> SetNotificationId(string notificationId, string version) =>
        Ask(new VellSetProfileNotificationId(UniqueId, notificationId, version));
    public static Task<VellAddPlayerStoreScoreJobCallback> AddPlayerStoreScore(int score) => Ask(new VellAddPlayerStoreScoreJob(score));
}

/// <summary>Sets the phone's address for push messages. It stays on the phone, because no backend accepts it.</summary>
public readonly record struct VellSetProfileNotificationId(string UniqId, string NotificationId, string Version)
    : IMasterJobArgs<VellSetProfileNotificationIdCallback>;
public readonly record struct VellSetProfileNotificationIdCallback(bool Success, VellErrorCode Error) : IMasterJobCallback;

/// <summary>The player's own profile was loaded again, with his balances.</summary>
public sealed record VellSyncProfileEvent(Payload ResponseData) : IMasterWorkerArgs;

/// <summary>The player's name or age has changed.</summary>
public sealed record VellUpdateDisplayNameSuccessfullyEvent(string UniqueId) : IMasterWorkerArgs;

public readonly record struct VellSyncProfileJob : IMasterJobArgs<VellSyncProfileJobCallback>;
public readonly record struct VellSyncProfileJobCallback(bool Success, VellErrorCode ErrorCode, [Key("profile")] ProfileInfo? ProfileInfo)
    : IVellAnswer;

public readonly record struct VellGetProfileJob : IMasterJobArgs<VellGetProfileJobCallback>;
public readonly record struct VellGetProfileJobCallback(ProfileInfo? ProfileInfo) : IMasterJobCallback;

/// <summary>Opens a player's profile above everything else.</summary>
public readonly record struct MasterJobShowOtherProfileHistory(ProfileInfo ProfileInfo) : IMasterJobArgs;

public readonly record struct VellGetOtherProfile([Key("target_unique_id")] string TargetUniqId)
    : IMasterJobArgs<VellGetOtherProfileCallback>;
public readonly record struct VellGetOtherProfileCallback(bool Success, VellErrorCode ErrorCode, [Key("other_profile")] ProfileInfo? ProfileInfo)
    : IVellAnswer
{
    /// <summary>The profile without data that only the player himself may see.</summary>
    public ProfileInfo? ProfileInfo { get; } = ProfileInfo is null ? null : new(ProfileInfo.Display.AsOthersKnowHim());
}

public readonly record struct VellUpdateDisplayNameJob([Key("display_name")] string NewDisplayName)
    : IMasterJobArgs<VellUpdateDisplayNameJobCallback>;
public readonly record struct VellUpdateDisplayNameJobCallback(bool Success, VellErrorCode ErrorCode, [Key("profile")] ProfileInfo? ProfileInfo)
    : IVellAnswer;

public readonly record struct VellSetProfileAgeJob(int Age) : IMasterJobArgs<VellSetProfileAgeJobCallback>;
public readonly record struct VellSetProfileAgeJobCallback(bool Success, VellErrorCode ErrorCode, ProfileInfo? Profile)
    : IVellAnswer;

public readonly record struct VellCompleteProfileJob(string PhoneNumber, string Gender) : IMasterJobArgs<VellCompleteProfileJobCallback>;
public readonly record struct VellCompleteProfileJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellCompleteProfileAgeJob(string BirthDate, int Age) : IMasterJobArgs<VellCompleteProfileAgeJobCallback>;
public readonly record struct VellCompleteProfileAgeJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellSyncBpsRange : IMasterJobArgs<VellSyncBpsRangeCallback>;
public readonly record struct VellSyncBpsRangeCallback(bool Success, VellErrorCode ErrorCode, BpRangeDataApi[] BpsRange)
    : IVellAnswer;

public readonly record struct VellAddPlayerStoreScoreJob(int Score) : IMasterJobArgs<VellAddPlayerStoreScoreJobCallback>;
public readonly record struct VellAddPlayerStoreScoreJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
