namespace Tarnwick.Lobby;

public sealed class InProgressMatchesWindow : LobbyWindow
{
    public InProgressMatchesWindow() : base("Running matches", "میزهای برپا")
    {
        var matches = new Column { Padding = new(36, 28), Spacing = 16 };
        Body.Add(new ScrollView { Anchor = Anchor.Fill, Children = [matches] });
        Hud = new() { view = this, parent = matches, Note = Note, Links = [Link] };
        Back.Pressed = Hud.HideView;
    }

    public MasterWorkerInProgressMatchesHud Hud { get; }
    public MasterWorkerLinkInProgressMatchesHud Link { get; } = new();

    public static Template<UiContentInProgressMatch> Match() => new("Running match", static () =>
    {
        var (type, agent) = (new Label { Style = Styles.Body with { Weight = 700 } }, new Label { Style = Styles.Small, AsWritten = true, MaxLines = 1 });
        var (watched, free) = (Eye("icons/eye", Palette.SaffronLight), Eye("icons/eye-off", Palette.CreamMuted));
        var join = new Button("تماشا") { Name = "Watch", Style = Buttons.Second with { Padding = new(32, 18) } };
        return new Row
        {
            Style = Panels.Card, Spacing = 24,
            Children = [watched, free, new Column { Grow = 1, Children = [type, agent] }, join],
            Components =
            [
                new UiContentInProgressMatch
                {
                    textType = type, textAgentName = agent, imageHaveAgent = watched, imageHaveNotAgent = free, buttonJoin = join,
                },
            ],
        };
    });

    static Image Eye(string picture, Colour tint) => new(picture) { Size = new(64), Tint = tint };
}
