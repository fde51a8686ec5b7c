namespace Tarnwick.Backend;

public static partial class VellApi
{
    // A signed-in player can move this phone to another of his accounts, or add a phone number or Google account to the present one. A Google account is proven
    // by the result of GoogleAuthManager.

    /// <summary>Sends a code to the other account's number. <see cref="CompleteSignin"/> needs it.</summary>
    public static Task<VellRequestToRecoveryAccountJobCallback> SendRequestToInGameRecovery(string phoneNumber) =>
        Ask(new VellRequestToRecoveryAccountJob(phoneNumber));

    public static Task<VellRequestToRecoveryAccountWithGoogleInGameCallback> SendRequestToInGameRecoveryWithGoogle(string googleToken) =>
        Ask(new VellRequestToRecoveryAccountWithGoogleInGameJob(BundleIdentity, googleToken));

    /// <summary>Restores an account by Google for a player who isn't signed in yet.</summary>
    public static Task<VellRequestToRecoveryAccountWithGoogleJobCallback> SendRequestToRecoveryWithGoogle(string googleToken) =>
        Ask(new VellRequestToRecoveryAccountWithGoogleJob(BundleIdentity, googleToken));

    /// <summary>Sends a code to a number that will be added to the account. <see cref="CompleteDeviceAuth"/> needs it.</summary>
    public static Task<VellRequestToAuthenticateDeviceJobCallback> SendRequestToAuthDevice(string phoneNumber) =>
        Ask(new VellRequestToAuthenticateDeviceJob(phoneNumber));
    public static Task<VellCompleteDeviceAuthJobCallback> CompleteDeviceAuth(string requestToken, string code) =>
        Ask(new VellCompleteDeviceAuthJob(requestToken, code));
    public static Task<VellRequestToAuthenticateDeviceWithGoogleCallback> SendRequestToAuthDeviceWithGoogle(string googleToken) =>
        Ask(new VellRequestToAuthenticateDeviceWithGoogleJob(googleToken));

    // For developers: lets the phone start again as a new one.

    public static Task<VellForgetAccountJobCallback> ForgetAccount() => Ask(new VellForgetAccountJob());
    public static Task<VellDeActiveDeviceOnAccountJobCallback> DeActiveDeviceOnAccount() => Ask(new VellDeActiveDeviceOnAccountJob());
}

public readonly record struct VellRequestToRecoveryAccountJob(string PhoneNumber) : IMasterJobArgs<VellRequestToRecoveryAccountJobCallback>;
public readonly record struct VellRequestToRecoveryAccountJobCallback(bool Success, VellErrorCode ErrorCode, string RequestToken)
    : ICodeSent;

public readonly record struct VellRequestToRecoveryAccountWithGoogleInGameJob(
    [Key("bundle_version")] string BundleIdentity, [Key("access_token")] string GoogleToken)
    : IMasterJobArgs<VellRequestToRecoveryAccountWithGoogleInGameCallback>;
public readonly record struct VellRequestToRecoveryAccountWithGoogleInGameCallback(bool Success, VellErrorCode ErrorCode, string AuthKey = "") : IKeyTaken;

public readonly record struct VellRequestToRecoveryAccountWithGoogleJob(
    [Key("bundle_version")] string BundleIdentity, [Key("access_token")] string GoogleToken)
    : IMasterJobArgs<VellRequestToRecoveryAccountWithGoogleJobCallback>;
public readonly record struct VellRequestToRecoveryAccountWithGoogleJobCallback(bool Success, VellErrorCode ErrorCode, string AuthKey = "") : IKeyTaken;

public readonly record struct VellRequestToAuthenticateDeviceJob(string PhoneNumber)
    : IMasterJobArgs<VellRequestToAuthenticateDeviceJobCallback>;
public readonly record struct VellRequestToAuthenticateDeviceJobCallback(bool Success, VellErrorCode ErrorCode, string RequestToken)
    : ICodeSent;

public readonly record struct VellCompleteDeviceAuthJob(string RequestToken, string Code) : IMasterJobArgs<VellCompleteDeviceAuthJobCallback>;
public readonly record struct VellCompleteDeviceAuthJobCallback(bool Success, VellErrorCode ErrorCode, string AuthKey) : IKeyTaken;

public readonly record struct VellRequestToAuthenticateDeviceWithGoogleJob([Key("access_token")] string GoogleToken)
    : IMasterJobArgs<VellRequestToAuthenticateDeviceWithGoogleCallback>;
public readonly record struct VellRequestToAuthenticateDeviceWithGoogleCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellForgetAccountJob : IMasterJobArgs<VellForgetAccountJobCallback>;
public readonly record struct VellForgetAccountJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellDeActiveDeviceOnAccountJob : IMasterJobArgs<VellDeActiveDeviceOnAccountJobCallback>;
public readonly record struct VellDeActiveDeviceOnAccountJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
