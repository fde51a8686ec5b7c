namespace Tarnwick.Framework;

/// <summary>The owner of what somebody hears who is no component: he ends it when he has heard enough.</summary>
public sealed class Listening : IOwner
{
    public bool IsDestroyed { get; private set; }

    public void End()
    {
        IsDestroyed = true;
        MasterBroadcast.RemoveListeners(this);
    }
}
