namespace Tarnwick.Engine;

/// <summary>Whoever registers himself somewhere, and is forgotten there once he has ended.</summary>
public interface IOwner
{
    bool IsDestroyed { get; }
}
