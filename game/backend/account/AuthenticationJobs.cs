namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellLoginJobCallback> Login() => Ask(new VellLoginJob());
    public static Task<VellSignUpJobCallback> SignUp(string displayName) => Ask(new VellSignUpJob(displayName));
    public static Task<VellLogoutJobCallback> Logout() => Ask(new VellLogoutJob());

    /// <summary>Whether an earlier program has left a token here.</summary>
    public static bool CheckToken => GameProcess.Current.The<Preferences>().Get("PlayerToken").Length > 0;

    public static void SetToken(string token) => GameProcess.Current.The<Preferences>().Set("PlayerToken", token);

    /// <summary>Asks whether the house is open.</summary>
    public static Task<VellProjectStatusJobCallback> GetProjectStatus() => Ask(new VellProjectStatusJob());

    /// <summary>Asks whose phone this is. Our backend doesn't tell.</summary>
    public static Task<VellPreAuthenticationJobCallback> PreAuthentication() => Ask(new VellPreAuthenticationJob());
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
