namespace Tarnwick.Scenes;

// The way to a table with strangers.
public sealed partial class LobbyScene
{
    /// <summary>What the menu's great button does.</summary>
    System.Action? play = null;

    void BindQueue()
    {
    }
}
