namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellLoginJobCallback> Login() => Ask(new VellLoginJob());
    public static Task<VellSignUpJobCallback> SignUp(string displayName) => Ask(new VellSignUpJob(displayName));
    public static Task<VellLogoutJobCallback> Logout() => Ask(new VellLogoutJob());
}

public readonly record struct VellLoginJob : IMasterJobArgs<VellLoginJobCallback>;
public readonly record struct VellLoginJobCallback(bool Success, VellErrorCode Error) : IMasterJobCallback;

public readonly record struct VellSignUpJob(string DisplayName) : IMasterJobArgs<VellSignUpJobCallback>;
public readonly record struct VellSignUpJobCallback(bool Success, VellErrorCode Error) : IMasterJobCallback;

public readonly record struct VellLogoutJob : IMasterJobArgs<VellLogoutJobCallback>;
public readonly record struct VellLogoutJobCallback(bool Success, VellErrorCode ErrorCode) : IMasterJobCallback;
