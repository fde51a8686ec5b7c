namespace Tarnwick.Scenes;

// The way to a table with strangers.
public sealed partial class LobbyScene
{
    void BindQueue()
    {
    }
}
