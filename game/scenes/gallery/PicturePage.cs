using Tarnwick.Look;
using static Tarnwick.Scenes.GalleryPage;

namespace Tarnwick.Scenes;

/// <summary>Pictures, and the ways to place and to fill them.</summary>
static class PicturePage
{
    public static Widget Compose() => Scrolled(
        Line(
            Role("پزشک", "ui/emblem-city", Palette.City),
            Role("پدرخوانده", "ui/emblem-mafia", Palette.Mafia),
            Role("گربه‌ی سیاه", "ui/emblem-independent", Palette.Independent)),
        Card("پر و خالی",
            new Grid
            {
                Columns = 6, Spacing = 24,
                Children =
                [
                    Filled("room/tea-glass", .5f, FillWay.FromBottom),
                    Filled("icons/heart", .6f, FillWay.FromTop),
                    Filled("icons/energy", .5f, FillWay.FromRight),
                    Filled("icons/shield", .5f, FillWay.FromLeft),
                    Filled("ornament/shamseh", .7f, FillWay.Clockwise),
                    Filled("icons/wheel", .3f, FillWay.CounterClockwise),
                ],
            }),
        Card("نشان‌ها",
            new Grid { Spacing = 20, Cell = new(96), Along = Along.Spread, Children = [.. Content.Names("pictures/icons", ".svg").Select(Icon)] }),
        Card("نقش‌ها",
            new Row
            {
                Wraps = true, Spacing = 16,
                Children = [.. new[] { "شهروند", "پزشک", "کارآگاه", "رویین‌تن", "تک‌تیرانداز", "پدرخوانده", "مذاکره‌کننده", "قاضی", "روزنامه‌نگار" }.Select(Chip)],
            }));

    static Image Icon(string name) => new("icons/" + name) { Tint = Palette.Cream, Inset = new(12) };

    static Panel Chip(string text) => new() { Style = Panels.Chip, Children = [new Label(text) { Style = Styles.Small with { Colour = Palette.Cream } }] };

    static Panel Filled(string picture, float share, FillWay way) => new()
    {
        Size = new(0, 130),
        Children =
        [
            new Image(picture) { Anchor = Anchor.Fill, Tint = Palette.Border },
            new Image(picture) { Anchor = Anchor.Fill, Tint = picture.StartsWith("room") ? Colour.White : Palette.SaffronLight, Fill = share, FillWay = way },
        ],
    };

    static Panel Role(string name, string emblem, Colour side) => new()
    {
        Grow = 1, Size = new(0, 460),
        Children =
        [
            new Image("ui/card-face") { Anchor = Anchor.Fill, Tint = side },
            new Image(emblem) { Size = new(220), Offset = new(0, -40) },
            new Image("ui/card-frame") { Anchor = Anchor.Fill },
            new Label(name) { Anchor = Anchor.BottomCentre, Offset = new(0, -40), Style = Styles.NamePlate },
        ],
    };
}
