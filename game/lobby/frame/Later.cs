namespace Tarnwick.Lobby;

static class Later
{
    /// <summary>Waits until the menu was drawn, before less important data are loaded.</summary>
    public static Task WhenDrawn() => Wait.Seconds(.1);

    /// <summary>Waits until no popup or window is open, so that greetings come one after another.</summary>
    public static async Task WhenFree(Component owner)
    {
        while (!owner.IsDestroyed && IsBusy(GameProcess.Current.Scenes)) await Wait.Seconds(.5);
    }

    static bool IsBusy(Scenes scenes) => scenes.All<PlaysAgain>().Any(static player => player.IsOnWay) ||
        scenes.All<Uppermost>().Any(static window => window.Object is View { IsVisible: true })
            || scenes.All<PopupGroup>().Any(static popup => popup.View.IsVisible);
}
