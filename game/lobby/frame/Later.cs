namespace Tarnwick.Lobby;

static class Later
{
    /// <summary>Lets the player see the menu before anybody asks the backend for what only adds to it.</summary>
    public static Task WhenDrawn() => Wait.Seconds(.1);
}
