namespace Tarnwick.Lobby;

/// <summary>A screen above the menu: at its top a button to go back and its pages, then the body, and at the bottom its main buttons.</summary>
public class LobbyWindow : View
{
    /// <summary>Seconds before a request shows that the player has to wait.</summary>
    public const double WaitBeforeNote = .3;

    /// <summary>Number of the latest request. Results of older ones aren't shown.</summary>
    int newestLoad;

    readonly Attendant attendant;

    readonly Row pages = new() { Style = LobbyLooks.Pages, Spacing = 8, Across = Across.Stretch, Active = false };

    public LobbyWindow(string name, string title, params Widget[] tools) : this(name, title, true, tools) { }

    /// <param name="hasSide">Whether the column beside the body has a ground of its own in a wide window.</param>
    protected LobbyWindow(string name, string title, bool hasSide, params Widget[] tools) : base(name)
    {
        Anchor = Anchor.Fill;
        Style = LobbyLooks.ScreenBackground;
        Transition = Transition.Rise;
        Title.Text = title;
        Foot.Add(attendant = new(Foot.Padding!.Value));
        Components = [new Uppermost()];
        Children =
        [
            new Frame(
                new Column
                {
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
                                    Children = [Back, Title, .. tools],
                                },
                            ],
                        },
                        new Column { MaxSize = LobbyLooks.Readable, Padding = new(36, 28, 36, 0), Children = [pages] },
                    ],
                },
                Body, Foot)
            {
                Anchor = Anchor.Fill, Beside = hasSide ? Panels.Bar : null,
                // Without a head above it, the body starts at the window's upper edge.
                WidthChanged = isWide =>
                {
                    pages.Upright = isWide;
                    pages.Across = Across.Stretch;
                    Body.Padding = new(0, isWide ? 20 : 0, 0, 0);
                    Title.MaxLines = isWide ? 2 : 1;
                    attendant.HasRoom = isWide;
                    Foot.Style = attendant.Active ? LobbyLooks.Counter : null;
                },
            },
        ];
        Body.Add(Note);
        Back.Pressed = Hide;
        ClosedBy = Back;
    }

    public Button Back { get; } = new() { Name = "Back", Style = Buttons.Round, Icon = "icons/back" };
    public Label Title { get; } = new() { Style = Styles.Heading, Grow = 1, MaxLines = 1, SmallestSize = 40 };
    public Panel Body { get; } = new("Body") { Grow = 1, MaxSize = LobbyLooks.Readable };
    public Column Foot { get; } = new("Foot") { MaxSize = LobbyLooks.Readable, Padding = new(36, 20, 36, 32), Spacing = 20 };
    public Note Note { get; } = new();

    /// <summary>Who stands behind the buttons in a wide window: one of <see cref="Attendants"/>, or nobody.</summary>
    public string Attendant { init => attendant.Person = value; }

    /// <summary>Whether closing the window gives up the player's seat. Then only he can close it.</summary>
    public bool HoldsSeat { get; init; }

    /// <summary>The window's pages; setting them replaces all. A single page needs no button.</summary>
    public IReadOnlyList<LobbyPage> Pages
    {
        get;
        set
        {
            pages.DestroyChildrenNow();
            foreach (var page in field)
            {
                page.DestroyNow();
                page.Below.DestroyNow();
            }
            field = value;
            foreach (var page in value)
            {
                pages.Add(page.Opener);
                Body.Add(page);
                Foot.Add(page.Below);
            }
            pages.Active = value.Count > 1;
        }
    } = [];

    /// <summary>Loads data and shows them in the body. The old content stays meanwhile. Without an answer the player can try again.</summary>
    public async Task Load<T>(Func<Task<T>> request, Action<T> show) where T : IVellAnswer
    {
        var (mine, isHere) = (++newestLoad, false);
        AskForPatience().Detach(this);
        var answer = await request();
        isHere = true;
        if (IsDestroyed) return;
        if (mine == newestLoad)
        {
            Note.Clear();
            Note.Style = null;
            if (!answer.Success) Cover().Offline(() => Load(request, show).Detach(this));
        }
        if (answer.Success) show(answer);

        async Task AskForPatience()
        {
            await Wait.Seconds(WaitBeforeNote);
            if (!isHere && mine == newestLoad && !IsDestroyed) Cover().Loading();
        }
    }

    /// <summary>Brings the note in front of the old content, which would make it unreadable and its button unreachable.</summary>
    Note Cover()
    {
        (Note.Style, Note.IndexInParent) = (Panels.Card, int.MaxValue);
        return Note;
    }
}
