namespace Tarnwick.Backend;

/// <summary>What the backend says to a request: whether it went well, and if not, why.</summary>
public interface IVellAnswer : IMasterJobCallback
{
    bool Success { get; }
    VellErrorCode ErrorCode { get; }
}
