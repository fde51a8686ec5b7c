namespace Tarnwick.Backend;

/// <summary>What the backend says to a request: whether it went well, and if not, why.</summary>
public interface IVellAnswer : IMasterJobCallback
{
    bool Success { get; }
    VellErrorCode ErrorCode { get; }
}

/// <summary>A code is on its way to a telephone, and this stands for it.</summary>
public interface ICodeSent : IVellAnswer
{
    string RequestToken { get; }
}

/// <summary>This phone has a new key to an account.</summary>
public interface IKeyTaken : IVellAnswer
{
    string AuthKey { get; }
}
