namespace Tarnwick.Framework;

/// <summary>An owner for listeners that don't belong to a component. Ending it removes them.</summary>
public sealed class Listening : IOwner
{
    public bool IsDestroyed { get; private set; }

    public void End()
    {
        IsDestroyed = true;
        MasterBroadcast.RemoveListeners(this);
    }
}
