namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Asks for this phone's status. The returned request key is needed for each way to sign in.</summary>
    public static Task<VellKnockKnockJobCallback> KnockKnock(string authKey) => Ask(new VellKnockKnockJob(authKey));

    public static Task<VellDirectSigninJobCallback> DirectSignin(string requestKey, string authKey) =>
        Ask(new VellDirectSigninJob(requestKey, authKey));

    public static Task<VellTryToSignupJobCallback> TryToSignup(string requestKey, bool ageIsGT16, string gender, string displayName) =>
        Ask(new VellTryToSignupJob(requestKey, Age(ageIsGT16), gender, displayName));

    public static Task<VellTryToSignupWithGoogleJobCallback> TryToSignupWithGoogle(
        string requestKey, string displayName, string gender, bool ageGreaterThan16, string googleToken) =>
        Ask(new VellTryToSignupWithGoogleJob(requestKey, Age(ageGreaterThan16), gender, displayName, googleToken));

    public static Task<VellTryToTutorialSignupJobCallback> TryToTutorialSignup(string requestKey, int age, string gender) =>
        Ask(new VellTryToTutorialSignupJob(requestKey, age, gender));

    /// <summary>Sends a sign-in code to a phone number. <see cref="CompleteSignin"/> needs the code and the token returned here.</summary>
    public static Task<VellRequestToSigninJobCallback> SendRequestToSignin(string requestKey, string phoneNumber) =>
        Ask(new VellRequestToSigninJob(requestKey, phoneNumber));

    /// <summary>Sends a sign-in code to the number of the account to which this phone belonged.</summary>
    public static Task<VellRequestToForceSigninJobCallback> SendRequestToForceSignin(string requestKey) =>
        Ask(new VellRequestToForceSigninJob(requestKey));

    public static Task<VellCompleteSigninJobCallback> CompleteSignin(string requestToken, string code) =>
        Ask(new VellCompleteSigninJob(requestToken, code));

    /// <summary>The backend only needs to know whether a player is over sixteen.</summary>
    static int Age(bool over16) => over16 ? 20 : 16;
}

/// <param name="Status">"New Device", "Active Account", "Invalid Credentials" or "Assign To Account".</param>
/// <param name="PhoneNumber">Phone number of the account to which the phone belongs, partly hidden.</param>
public sealed record DeviceStatusInfo(
    string Status, [Key("detail.request_key")] string RequestKey, [Key("detail.phone_number")] string PhoneNumber = "",
    [Key("detail.limit_time")] string LimitTime = "");

public readonly record struct VellKnockKnockJob(string AuthKey) : IMasterJobArgs<VellKnockKnockJobCallback>;
public readonly record struct VellKnockKnockJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("device_status")] DeviceStatusInfo? DeviceStatusInfo) : IVellAnswer;

public readonly record struct VellDirectSigninJob(string RequestKey, string AuthKey) : IMasterJobArgs<VellDirectSigninJobCallback>;
public readonly record struct VellDirectSigninJobCallback(bool Success, VellErrorCode ErrorCode, string AuthKey) : IKeyTaken;

public readonly record struct VellTryToSignupJob(string RequestKey, int Age, string Gender, string DisplayName)
    : IMasterJobArgs<VellTryToSignupJobCallback>;
/// <param name="OfferedNames">A free name, if the chosen one is taken.</param>
public readonly record struct VellTryToSignupJobCallback(
    bool Success, VellErrorCode ErrorCode, string AuthKey, [Key("offered_name")] string OfferedNames = "") : IKeyTaken;

public readonly record struct VellTryToSignupWithGoogleJob(
    string RequestKey, int Age, string Gender, string DisplayName, [Key("access_token")] string GoogleToken)
    : IMasterJobArgs<VellTryToSignupWithGoogleJobCallback>;
public readonly record struct VellTryToSignupWithGoogleJobCallback(bool Success, VellErrorCode ErrorCode, string AuthKey) : IKeyTaken;

public readonly record struct VellTryToTutorialSignupJob(string RequestKey, int Age, string Gender)
    : IMasterJobArgs<VellTryToTutorialSignupJobCallback>;
public readonly record struct VellTryToTutorialSignupJobCallback(bool Success, VellErrorCode ErrorCode, string AuthKey) : IKeyTaken;

public readonly record struct VellRequestToSigninJob(string RequestKey, string PhoneNumber)
    : IMasterJobArgs<VellRequestToSigninJobCallback>;
public readonly record struct VellRequestToSigninJobCallback(bool Success, VellErrorCode ErrorCode, string RequestToken) : ICodeSent;

public readonly record struct VellRequestToForceSigninJob(string RequestKey) : IMasterJobArgs<VellRequestToForceSigninJobCallback>;
public readonly record struct VellRequestToForceSigninJobCallback(bool Success, VellErrorCode ErrorCode, string RequestToken)
    : ICodeSent;

public readonly record struct VellCompleteSigninJob(string RequestToken, string Code) : IMasterJobArgs<VellCompleteSigninJobCallback>;
public readonly record struct VellCompleteSigninJobCallback(bool Success, VellErrorCode ErrorCode, string AuthKey) : IKeyTaken;
