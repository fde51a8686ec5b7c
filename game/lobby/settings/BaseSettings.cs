namespace Tarnwick.Lobby;

/// <summary>A setting of the player's.</summary>
public abstract class BaseSettings
{
    /// <summary>Applies the stored value when the lobby opens.</summary>
    public virtual void Active() { }

    public virtual void Show() { }
    public virtual void Hide() { }
}
