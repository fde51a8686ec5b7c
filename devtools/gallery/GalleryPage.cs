namespace Tarnwick.Devtools;

/// <summary>Parts for the gallery's pages.</summary>
static class GalleryPage
{
    public static ScrollView Scrolled(params Widget[] cards) => new()
    {
        Anchor = Anchor.Fill,
        Children = [new Column { MaxSize = LobbyLooks.Readable, Padding = new(36, 40), Spacing = 36, Children = cards }],
    };

    /// <summary>A bar across the window, with its content in the readable width.</summary>
    public static Panel Bar(Edges inset, params Widget[] children) => new()
    {
        Style = Panels.Bar,
        Children = [new Row { Anchor = Anchor.AcrossMiddle, MaxSize = LobbyLooks.Readable, Inset = inset, Spacing = 16, Children = children }],
    };

    public static Column Card(string title, params Widget[] children) => new(title)
    {
        Style = Panels.Card, Spacing = 28,
        Children = [new Label(title) { Style = Styles.Caption }, .. children],
    };

    public static Row Line(params Widget[] children) => new() { Spacing = 24, Across = Across.Stretch, Children = children };
}
