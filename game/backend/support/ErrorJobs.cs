namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Reports an error to the developers. Sent only once, and nothing depends on it.</summary>
    public static Task SendErrorToServer(EnumError error, string scene, string message) =>
        Ask(new VellSendErrorToServerJob(error, scene, message));

    /// <summary>Reports an error that has only a name.</summary>
    public static Task<VellSendCustomErrorToServerJobCallback> SendErrorToServer(string errorName, string sceneName, string description) =>
        Ask(new VellSendCustomErrorToServerJob(errorName, sceneName, description));
}

/// <summary>Errors on phones. The backend knows their names.</summary>
public enum EnumError
{
    None, Unknown, CantFindActionHudInfo, CantCreateActionHud, CantSelectActionAtThisTime, HaveNotEnoughEnergyToSelectAction,
    HaveNotEnoughAmoToSelectAction, HaveNotEnoughAttributesToSelectAction, CantFindActionHud, CantRemoveAction, PlayerSilenced,
    CommandoHealthIsNotZero, AllOfMafiasAreAlive, CantGiveTwoRealGunsInOneNight, CantUseActionTwiceInOneTurn, CrashReport,
}

/// <summary>Reports an error on this phone. The reaction is defined for each error and scene.</summary>
public readonly record struct MasterJobError(EnumError EnumError) : IMasterJobArgs;

public readonly record struct VellSendErrorToServerJob(EnumError Error, string Scene, string Message)
    : IMasterJobArgs<VellSendErrorToServerJobCallback>;
public readonly record struct VellSendErrorToServerJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellSendCustomErrorToServerJob(string ErrorName, string SceneName, string Description)
    : IMasterJobArgs<VellSendCustomErrorToServerJobCallback>;
public readonly record struct VellSendCustomErrorToServerJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
