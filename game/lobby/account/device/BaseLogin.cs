namespace Tarnwick.Lobby;

/// <summary>The player was signed in by his device alone.</summary>
public sealed record LoginCompleteEvent : IMasterWorkerArgs;

/// <summary>A way to sign in by the device alone. Its events tell the result.</summary>
public abstract class BaseLogin
{
    /// <summary>Carry the player's id and name.</summary>
    public event Action<string, string>? OnLoginSuccess, OnSignupSuccess;
    public event Action<VellErrorCode>? OnLoginFailed, OnSignupFailed;

    public bool Done { get; private set; }

    public abstract Task Login();
    public abstract Task SignUp(string displayName);

    protected virtual void CallOnLoginSuccess(string uniqId, string displayName)
    {
        Done = true;
        OnLoginSuccess?.Invoke(uniqId, displayName);
    }

    protected virtual void CallOnLoginFailed(VellErrorCode code) => OnLoginFailed?.Invoke(code);

    protected virtual void CallOnSignUpSuccess(string uniqId, string displayName)
    {
        Done = true;
        OnSignupSuccess?.Invoke(uniqId, displayName);
    }

    protected virtual void CallOnSignUpFailed(VellErrorCode code) => OnSignupFailed?.Invoke(code);
}
