using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Pictures, and the ways to place and fill them.</summary>
static class PicturePage
{
    public static Widget Compose() => Scrolled(
        Line(
            Role("پزشک", "ui/emblem-city", TeamNames.Citizen),
            Role("پدرخوانده", "ui/emblem-mafia", TeamNames.Mafia, count: 3),
            Role("گربه‌ی سیاه", "ui/emblem-independent", TeamNames.Independent)),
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
                Children = [.. new[] { "شهروند", "پزشک", "کارآگاه", "رویین‌تن", "تک‌تیرانداز", "پدرخوانده", "مذاکره‌کننده", "قاضی",
                    "روزنامه‌نگار" }.Select(Chip)],
            }),
        Card("مهمان‌ها", new Grid { Columns = 4, Spacing = 24, Children = [.. new AssetBundle(Content.Root).People.Select(Guest)] }));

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

    static Widget Role(string name, string emblem, TeamNames side, int count = 1)
    {
        var card = (Widget)CharacterCard.Create().Make();
        card.Grow = 1;
        card.Get<UiContentCharacter>()!.Setup(new(side, "", name, "", GameProcess.Current.The<Pictures>().Get(emblem), default, Count: count));
        return card;
    }

    /// <summary>A figure with its description.</summary>
    static Column Guest(OutfitCustom person)
    {
        var portrait = (Widget)CharacterTemplates.Portrait().Make();
        var character = portrait.Get<EntityLobbyCharacter>()!;
        character.Setup("-1", -1, person.displayName, "custom", []);
        character.FindWorker<WorkerCustomization>()!.Become(person);
        return new()
        {
            Across = Across.Centre,
            Children =
            [
                new Panel { Size = new(220, 264), Children = [portrait] },
                new Label(person.displayName) { Style = Styles.NamePlate, MaxLines = 1 },
            ],
        };
    }
}
