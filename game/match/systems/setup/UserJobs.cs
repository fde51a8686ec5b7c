namespace Tarnwick.Match.Systems;

/// <summary>Asks whether each device belongs to the user at the same position.</summary>
public readonly record struct MasterJobValidateUsers(string[]? DevicesId, string[]? UniquesId)
    : IMasterJobArgs<MasterJobValidateUsersCallback>;
public readonly record struct MasterJobValidateUsersCallback(bool Result) : IMasterJobCallback;

public readonly record struct MasterJobGetUserGameData(string DeviceId, string UniqueId) : IMasterJobArgs<MasterJobGetUserGameDataCallback>;
public readonly record struct MasterJobGetUserGameDataCallback(UserGameData? Data) : IMasterJobCallback;

/// <summary>Replaces everything known about the match's users.</summary>
public readonly record struct MasterJobSetUsersGameData(UserGameData[]? AllUsersData) : IMasterJobArgs;

/// <summary>Asks for everything known about the match's users.</summary>
public readonly record struct MasterJobGetSyncedUserGameData : IMasterJobArgs<MasterJobGetSyncedUserGameDataCallback>;
public readonly record struct MasterJobGetSyncedUserGameDataCallback(UserGameData[]? UsersData) : IMasterJobCallback;
