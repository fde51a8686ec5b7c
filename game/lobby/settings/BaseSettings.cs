namespace Tarnwick.Lobby;

/// <summary>A setting.</summary>
public abstract class BaseSettings
{
    /// <summary>Does what is stored, before anybody opens the screen.</summary>
    public virtual void Active() { }

    public virtual void Show() { }
    public virtual void Hide() { }
}
