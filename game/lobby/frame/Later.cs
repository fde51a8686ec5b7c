namespace Tarnwick.Lobby;

static class Later
{
    /// <summary>Lets the player see the menu before anybody asks the backend for what only adds to it.</summary>
    public static Task WhenDrawn() => Wait.Seconds(.1);

    /// <summary>Greetings come one after the other, and never before something that the player has opened.</summary>
    public static async Task WhenFree(Component owner)
    {
        while (!owner.IsDestroyed && IsBusy(GameProcess.Current.Scenes)) await Wait.Seconds(.5);
    }

    static bool IsBusy(Scenes scenes) => scenes.All<PlaysAgain>().Any(static player => player.IsOnWay) ||
        scenes.All<Uppermost>().Any(static window => window.Object is View { IsVisible: true })
            || scenes.All<PopupGroup>().Any(static popup => popup.View.IsVisible);
}
