
namespace Tarnwick.Scenes;

/// <summary>Everything that can be seen and touched in the game, page by page, in the room where it will stand.</summary>
public sealed class GalleryScene
{
    public const string Name = "Gallery";

    readonly Room room = new();
    readonly Label title = new() { Style = Styles.Heading, Grow = 1, MaxLines = 1 };
    readonly Button light = new() { Name = "Light", Style = Buttons.Round, Icon = "icons/moon" };
    readonly View shade = new("Shade") { Anchor = Anchor.Fill, Style = Panels.Curtain };
    readonly WindowPage windows = new();
    readonly Page[] pages;

    GalleryScene()
    {
        pages =
        [
            new("Room", "اتاق", "icons/house", TablePage.Compose()),
            new("Texts", "نوشته", "icons/edit", TextPage.Compose()),
            new("Controls", "کلید", "icons/settings", ControlPage.Compose()),
            new("Pictures", "نقش", "icons/mask", PicturePage.Compose()),
            new("Windows", "پنجره", "icons/copy", windows.Compose()),
            new("Chat", "گفت‌وگو", "icons/chat", ChatPage.Compose()),
        ];
        light.Pressed = () =>
        {
            room.IsNight = !room.IsNight;
            light.Icon = room.IsNight ? "icons/sun" : "icons/moon";
        };
        foreach (var page in pages) page.Tab.Pressed = () => Open(page);
        Open(pages[0]);
    }

    public static IEnumerable<SceneObject> Compose() => new GalleryScene().Canvases;

    IEnumerable<Canvas> Canvases =>
    [
        new("Behind") { Order = -1, Children = [room, shade, pages[0].View] },
        new("Front")
        {
            Least = new(1080, 1920),
            KeepSafe = true,
            Children =
            [
                new Column
                {
                    Anchor = Anchor.Fill,
                    Children =
                    [
                        GalleryPage.Bar(new(36, 20), new Image("ui/emblem") { Size = new(104) }, title, light),
                        new Panel { Grow = 1, Children = [.. pages.Skip(1).Select(static p => p.View)] },
                        GalleryPage.Bar(new(12, 10), [.. pages.Select(static p => p.Tab)]),
                    ],
                },
                .. windows.Windows,
            ],
        },
    ];

    void Open(Page opened)
    {
        title.Text = opened.Title;
        if (opened == pages[0]) shade.Hide();
        else shade.Show();
        // Above the page that is still going, so that it can be touched at once.
        opened.View.IndexInParent = int.MaxValue;
        foreach (var page in pages)
        {
            page.Tab.Style = page == opened ? Buttons.ChosenTab : Buttons.Tab;
            if (page == opened) page.View.Show();
            else page.View.Hide();
        }
    }

    sealed record Page(string Name, string Title, string Icon, Widget Content)
    {
        public View View { get; } = new(Name) { Anchor = Anchor.Fill, Children = [Content] };

        public Button Tab { get; } = new(Title) { Name = Name + "Tab", Icon = Icon, IconAbove = true, Spacing = 4, Grow = 1, Style = Buttons.Tab };
    }
}
