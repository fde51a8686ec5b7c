namespace Tarnwick.Engine;

/// <summary>Something in a scene that the player could lose by closing the window.</summary>
public interface IAsksBeforeClosing
{
    /// <summary>Asks the player, and quits the process if he agrees. False if the window can close at once, as when he closes it with the question open.</summary>
    bool AskBeforeClosing();
}
