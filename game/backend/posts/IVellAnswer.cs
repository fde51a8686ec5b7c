namespace Tarnwick.Backend;

/// <summary>An answer of the backend: success, or an error code.</summary>
public interface IVellAnswer : IMasterJobCallback
{
    bool Success { get; }
    VellErrorCode ErrorCode { get; }
}

/// <summary>A code was sent to a phone number; carries its token.</summary>
public interface ICodeSent : IVellAnswer
{
    /// <summary>Seconds until the same number can get another code.</summary>
    const int Pause = 120;

    string RequestToken { get; }
}

/// <summary>An answer with a new key for an account.</summary>
public interface IKeyTaken : IVellAnswer
{
    string AuthKey { get; }
}
