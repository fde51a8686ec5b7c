namespace Tarnwick.Scenes;

// What the player sees first, and the ways from there.
public sealed partial class LobbyScene
{
    void BindMenu()
    {
    }
}
