
namespace Tarnwick.Match.Client;

/// <summary>Tells who moderates the match and whether he is there, and opens the way out to those who are no longer needed.</summary>
public sealed class MasterWorkerWatchMenHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public readonly Signal onBackToLobby = new();

    public required View watchMenView { get; init; }

    /// <summary>Holds a row for each moderator.</summary>
    public required Column parent { get; init; }

    public required Button buttonWatchManShow { get; init; }
    public required Button backToLobbyButton { get; init; }
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        buttonWatchManShow.Active = backToLobbyButton.Active = false;
        buttonWatchManShow.Pressed = () =>
        {
            if (watchMenView.IsVisible) watchMenView.Hide();
            else watchMenView.Show();
        };
        backToLobbyButton.Pressed = onBackToLobby.Raise;
        MasterBroadcast.SubscripBroadcast(this, (PlayersChangedEvent told) =>
            CreateContents(told.PlayerGroups.GetValueOrDefault(PlayerTypeEnum.WatchMan) ?? []));
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent told) =>
        {
            if (told.PlayerType == PlayerTypeEnum.WatchMan && told.Player.UniqId == OwnerId) ShowLeaveGameHud();
        });
        MasterBroadcast.SubscripBroadcast(this, (Tarnwick.Match.Systems.PlayerDeadEvent dead) =>
        {
            if (dead.ControllerID == OwnerId) ShowLeaveGameHud();
        });
        return Task.CompletedTask;
    }

    void CreateContents(Player[] watchMen)
    {
        foreach (var old in parent.Children.ToArray()) old.Destroy();
        foreach (var watchMan in watchMen) parent.Add(Line(watchMan));
        var present = watchMen.Count(IsOnline);
        (buttonWatchManShow.Active, buttonWatchManShow.Text) = (watchMen.Length > 0, $"{present}");
        buttonWatchManShow.Icon = present > 0 ? "icons/eye" : "icons/eye-off";
        if (watchMen.Length == 0) watchMenView.Hide();
    }

    static bool IsOnline(Player player) => player.PeerId != -1;

    static Row Line(Player watchMan)
    {
        var (icon, tint, state) = IsOnline(watchMan)
            ? ("icons/eye", Palette.Success, "سر میز است")
            : ("icons/wifi-off", Palette.PomegranateLight, "رفته است");
        return new()
        {
            Spacing = 20,
            Children =
            [
                new Image(icon) { Size = new(48), Tint = tint },
                new Label(watchMan.DisplayName) { Style = Styles.Body, AsWritten = true, MaxLines = 1, Grow = 1 },
                new Label(state) { Style = Styles.Small },
            ],
        };
    }

    public void ShowLeaveGameHud() => backToLobbyButton.Active = true;
}
