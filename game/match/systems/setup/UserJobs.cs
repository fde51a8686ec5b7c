namespace Tarnwick.Match.Systems;

/// <summary>Asks whether each device belongs to the user named at the same place.</summary>
public readonly record struct MasterJobValidateUsers(string[]? DevicesId, string[]? UniquesId)
    : IMasterJobArgs<MasterJobValidateUsersCallback>;
public readonly record struct MasterJobValidateUsersCallback(bool Result) : IMasterJobCallback;

public readonly record struct MasterJobGetUserGameData(string DeviceId, string UniqueId) : IMasterJobArgs<MasterJobGetUserGameDataCallback>;
public readonly record struct MasterJobGetUserGameDataCallback(UserGameData? Data) : IMasterJobCallback;

/// <summary>Replaces all that is known of the match's users.</summary>
public readonly record struct MasterJobSetUsersGameData(UserGameData[]? AllUsersData) : IMasterJobArgs;

/// <summary>Asks whoever knows the match's users for them.</summary>
public readonly record struct MasterJobGetSyncedUserGameData : IMasterJobArgs<MasterJobGetSyncedUserGameDataCallback>;
public readonly record struct MasterJobGetSyncedUserGameDataCallback(UserGameData[]? UsersData) : IMasterJobCallback;
