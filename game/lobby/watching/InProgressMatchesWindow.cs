namespace Tarnwick.Lobby;

public sealed class InProgressMatchesWindow : LobbyWindow
{
    readonly Column matches = new() { Padding = new(36, 28), Spacing = 16 };

    public InProgressMatchesWindow() : base("Running matches", "میزهای برپا")
    {
        Attendant = Attendants.Podcaster;
        Body.Add(new ScrollView { Anchor = Anchor.Fill, Children = [matches.InReach()] });
    }

    /// <summary>Removes the old list until the new one has arrived.</summary>
    public void Clear() => matches.DestroyChildren();

    public void Show(IReadOnlyList<InProgressMatchInfo> running, Action<InProgressMatchInfo> watch, Action play, Action refresh)
    {
        Clear();
        Note.Clear();
        foreach (var match in running) matches.Add(new UiContentInProgressMatch(match, () => watch(match)));
        if (running.Count > 0) matches.Add(new Button("خودم بازی می‌کنم") { Name = "Play myself", Style = Buttons.ByHand, Pressed = play });
        else Note.Empty("الان هیچ میزی برپا نیست", "کمی دیگر دوباره نگاه کن.", "دوباره ببین", refresh);
    }
}

/// <summary>A running match, which one more player can watch.</summary>
public sealed class UiContentInProgressMatch : Row
{
    public UiContentInProgressMatch(InProgressMatchInfo match, Action watch)
    {
        var agent = match.AgentDisplayNames.FirstOrDefault() ?? "";
        var isWatched = agent.Length > 0;
        var textType = new Label { Style = Styles.Body with { Weight = 700 } };
        textType.SetText($"{match.Type}");
        (Style, Spacing) = (Panels.Card, 24);
        Children =
        [
            new Image(isWatched ? "icons/eye" : "icons/eye-off") { Size = new(64), Tint = isWatched ? Palette.SaffronLight : Palette.CreamMuted },
            new Column { Grow = 1, Children = [textType, new Label(agent) { Style = Styles.Small, AsWritten = true, MaxLines = 1, Active = isWatched }] },
            new Button("تماشا") { Name = "Watch", Style = Buttons.Second with { Padding = new(32, 18) }, Interactable = !isWatched, Pressed = watch },
        ];
    }
}
