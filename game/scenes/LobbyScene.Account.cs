namespace Tarnwick.Scenes;

// Who the player is, and how others can be sure of it.
public sealed partial class LobbyScene
{
    void BindAccount()
    {
    }
}
