namespace Tarnwick.Lobby;

/// <summary>A screen that stands over the menu: its head with the way back, its pages, its body, and what it is there for at the foot.</summary>
public class LobbyWindow : View
{
    readonly Row pages = new() { Style = LobbyLooks.Pages, Spacing = 8, Across = Across.Stretch, Active = false };

    public LobbyWindow(string name, string title, params Widget[] tools) : base(name)
    {
        (Anchor, Style, Transition) = (Anchor.Fill, LobbyLooks.Wall, Transition.Rise);
        Components = [new Uppermost()];
        Children =
        [
            new Column
            {
                Anchor = Anchor.Fill,
                Children =
                [
                    new Panel
                    {
                        Style = Panels.Bar,
                        Children =
                        [
                            new Row
                            {
                                Anchor = Anchor.AcrossMiddle, MaxSize = LobbyLooks.Readable, Inset = new(32, 20), Spacing = 24,
                                Children = [Back, new Label(title) { Style = Styles.Heading, Grow = 1, MaxLines = 1 }, .. tools],
                            },
                        ],
                    },
                    new Column { MaxSize = LobbyLooks.Readable, Padding = new(36, 28, 36, 0), Children = [pages] },
                    Body,
                    Foot,
                ],
            },
        ];
        Body.Add(Note);
        Back.Pressed = Hide;
        ClosedBy = Back;
    }

    public Button Back { get; } = new() { Name = "Back", Style = Buttons.Round, Icon = "icons/back" };
    public Panel Body { get; } = new("Body") { Grow = 1, MaxSize = LobbyLooks.Readable };
    public Column Foot { get; } = new("Foot") { MaxSize = LobbyLooks.Readable, Padding = new(36, 20, 36, 32), Spacing = 20 };
    public Note Note { get; } = new();

    /// <summary>The buttons of its pages. One alone needs none.</summary>
    public IReadOnlyList<Button> Pages
    {
        init
        {
            foreach (var page in value) pages.Add(page);
            pages.Active = value.Count > 1;
        }
    }
}
