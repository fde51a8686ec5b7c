namespace Tarnwick.Devtools;

/// <summary>A page with its tab.</summary>
sealed record FramedPage(string Name, string Title, string Icon, Widget Content)
{
    public View View { get; } = new(Name) { Anchor = Anchor.Fill, Children = [Content] };

    public Button Tab { get; } = new(Title) { Name = Name + "Tab", Icon = Icon, IconAbove = true, Spacing = 4, Grow = 1, Style = Buttons.Tab };
}

/// <summary>Pages with a bar of tabs. The first page shows the room itself, the others a curtain.</summary>
sealed class GalleryFrame
{
    readonly Label title = new() { Style = Styles.Heading, Grow = 1, MaxLines = 1 };
    readonly Button light = new() { Name = "Light", Style = Buttons.Round, Icon = "icons/moon" };
    readonly Button outline = new() { Name = "Outline", Style = Buttons.Round, Icon = "icons/point" };
    readonly TouchOutlines outlines = new() { Active = false };
    readonly View shade = new("Shade") { Anchor = Anchor.Fill, Style = Panels.Curtain };
    readonly Widget room;
    readonly FramedPage[] pages;

    /// <param name="setNight">Changes the room to night (true) or day.</param>
    public GalleryFrame(Widget room, Action<bool> setNight, params FramedPage[] pages)
    {
        (this.room, this.pages) = (room, pages);
        var isNight = false;
        light.Pressed = () =>
        {
            setNight(isNight = !isNight);
            light.Icon = isNight ? "icons/sun" : "icons/moon";
        };
        outline.Pressed = () => outlines.Active = !outlines.Active;
        foreach (var page in pages) page.Tab.Pressed = () => Open(page);
        Open(pages[0]);
    }

    /// <param name="windows">Views above the pages.</param>
    public IEnumerable<Canvas> Show(params IEnumerable<View> windows) =>
    [
        new("Behind") { Order = -1, Children = [room, shade] },
        new("Room page") { Children = [pages[0].View] },
        new("Front")
        {
            Order = 1,
            KeepSafe = true,
            Children =
            [
                new Column
                {
                    Anchor = Anchor.Fill,
                    Children =
                    [
                        GalleryPage.Bar(new(36, 20), new Image("ui/emblem") { Size = new(104) }, title, outline, light),
                        new Panel { Grow = 1, Children = [.. pages.Skip(1).Select(static p => p.View)] },
                        GalleryPage.Bar(new(12, 10), [.. pages.Select(static p => p.Tab)]),
                    ],
                },
                .. windows,
            ],
        },
        new("Outlines") { Order = 100, Children = [outlines] },
    ];

    void Open(FramedPage opened)
    {
        title.Text = opened.Title;
        if (opened == pages[0]) shade.Hide();
        else shade.Show();
        // Above the page that is still closing, so that it can be touched at once.
        opened.View.IndexInParent = int.MaxValue;
        foreach (var page in pages)
        {
            page.Tab.Style = page == opened ? Buttons.ChosenTab : Buttons.Tab;
            if (page == opened) page.View.Show();
            else page.View.Hide();
        }
    }
}
