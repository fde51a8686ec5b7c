namespace Tarnwick.Match.Client;

/// <summary>The list of moderators, without the button that opens it.</summary>
public sealed class WatchMenView : View
{
    public readonly Button buttonWatchManShow = new() { Name = "Moderators", Style = Buttons.Corner, Spacing = 8, Active = false };

    readonly Column parent = new() { Spacing = 16 };
    readonly Func<int, int, string?> medal;

    /// <param name="medal">Returns a medal's picture by its id and level.</param>
    public WatchMenView(Func<int, int, string?> medal) : base("Moderators")
    {
        this.medal = medal;
        Size = new(620, 0);
        Style = Panels.Card;
        Escaped = Hide;
        Children =
        [
            new Column { Anchor = Anchor.AcrossTop, Spacing = 20, Children = [new Label("ناظر بازی") { Style = Styles.Caption }, parent] },
        ];
    }

    public void ShowWatchMen(Player[] watchMen)
    {
        foreach (var old in parent.Children.ToArray()) old.Destroy();
        foreach (var watchMan in watchMen) parent.Add(Line(watchMan));
        var present = watchMen.Count(IsOnline);
        (buttonWatchManShow.Active, buttonWatchManShow.Text) = (watchMen.Length > 0, $"{watchMen.Length}");
        buttonWatchManShow.Icon = present > 0 ? "icons/eye" : "icons/eye-off";
        if (watchMen.Length == 0) Hide();
    }

    static bool IsOnline(Player player) => player.PeerId != -1;

    Row Line(Player watchMan)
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
                .. medal(watchMan.GetPlayerMedalId(), watchMan.GetPlayerMedalLevel()) is { } picture
                    ? [new Image(picture) { Name = "Medal", Size = new(56) }] : Array.Empty<Widget>(),
                new Label(watchMan.DisplayName) { Style = Styles.Body, AsWritten = true, MaxLines = 1, Grow = 1 },
                new Label(state) { Style = Styles.Small },
            ],
        };
    }
}
