namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellLoginJobCallback> Login() => Ask(new VellLoginJob());
    public static Task<VellSignUpJobCallback> SignUp(string displayName) => Ask(new VellSignUpJob(displayName));
    public static Task<VellLogoutJobCallback> Logout() => Ask(new VellLogoutJob());

    /// <summary>Whether an earlier version of the program has left a token here.</summary>
    public static bool CheckToken => GameProcess.Current.The<Preferences>().Get("PlayerToken").Length > 0;
    public static void SetToken(string token) => GameProcess.Current.The<Preferences>().Set("PlayerToken", token);

    /// <summary>Asks whether the services are open.</summary>
    public static Task<VellProjectStatusJobCallback> GetProjectStatus() => Ask(new VellProjectStatusJob());

    /// <summary>Asks to whom this phone belongs. Our backend doesn't answer that.</summary>
    public static Task<VellPreAuthenticationJobCallback> PreAuthentication() => Ask(new VellPreAuthenticationJob());

    // The older ways to sign in by a phone number. No backend supports them any more, so they always fail.

    public static Task<VellLoginRequestJobCallback> LoginRequest(string phoneNumber) => Ask(new VellLoginRequestJob(phoneNumber));
    public static Task<VellLoginCompleteJobCallback> LoginComplete(int requestId, string phoneNumber, string code) =>
        Ask(new VellLoginCompleteJob(requestId, phoneNumber, code));
    public static Task<VellRegisterRequestJobCallback> RegisterRequest(string phoneNumber) => Ask(new VellRegisterRequestJob(phoneNumber));
    public static Task<VellRegisterCompleteJobCallback> RegisterComplete(int requestId, string phoneNumber, string code) =>
        Ask(new VellRegisterCompleteJob(requestId, phoneNumber, code));
    public static Task<VellUnfocusJobCallback> UnFocus(bool focus) => Ask(new VellUnfocusJob(focus));
}

public readonly record struct VellLoginJob : IMasterJobArgs<VellLoginJobCallback>;
public readonly record struct VellLoginJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellSignUpJob(string DisplayName) : IMasterJobArgs<VellSignUpJobCallback>;
public readonly record struct VellSignUpJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellProjectStatusJob : IMasterJobArgs<VellProjectStatusJobCallback>;
public readonly record struct VellProjectStatusJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellPreAuthenticationJob : IMasterJobArgs<VellPreAuthenticationJobCallback>;
public readonly record struct VellPreAuthenticationJobCallback(bool Success, VellErrorCode ErrorCode, string PhoneNumber) : IVellAnswer;

public readonly record struct VellLogoutJob : IMasterJobArgs<VellLogoutJobCallback>;
public readonly record struct VellLogoutJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellLoginRequestJob(string PhoneNumber) : IMasterJobArgs<VellLoginRequestJobCallback>;
public readonly record struct VellLoginRequestJobCallback(bool Success, VellErrorCode ErrorCode, int Id) : IVellAnswer;
public readonly record struct VellLoginCompleteJob(int RequestId, string PhoneNumber, string Code) : IMasterJobArgs<VellLoginCompleteJobCallback>;
public readonly record struct VellLoginCompleteJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellRegisterRequestJob(string PhoneNumber) : IMasterJobArgs<VellRegisterRequestJobCallback>;
public readonly record struct VellRegisterRequestJobCallback(bool Success, VellErrorCode ErrorCode, int Id) : IVellAnswer;
public readonly record struct VellRegisterCompleteJob(int RequestId, string PhoneNumber, string Code) : IMasterJobArgs<VellRegisterCompleteJobCallback>;
public readonly record struct VellRegisterCompleteJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
public readonly record struct VellUnfocusJob(bool Focus) : IMasterJobArgs<VellUnfocusJobCallback>;
public readonly record struct VellUnfocusJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;
