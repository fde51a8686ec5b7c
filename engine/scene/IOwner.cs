namespace Tarnwick.Engine;

/// <summary>The owner of a registration, which is dropped when the owner is destroyed.</summary>
public interface IOwner
{
    bool IsDestroyed { get; }
}
