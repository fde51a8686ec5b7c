namespace Tarnwick.Lobby;

/// <summary>The variants, one at a time.</summary>
public sealed class ThemesPage : LobbyPage
{
    public readonly Button
        buttonPrevious = new("قبلی") { Name = "PreviousTheme", Style = Buttons.Quiet, Grow = 1 },
        buttonNext = new("بعدی") { Name = "NextTheme", Style = Buttons.Quiet, Grow = 1 };

    public ThemesPage() : base("Setups", "بازی‌ها") => Add(new Column
    {
        Anchor = Anchor.Fill, Padding = new(36, 28), Spacing = 28,
        Children = [new Panel { Grow = 1, Children = Themes }, new Row { Spacing = 20, Children = [buttonPrevious, buttonNext] }],
    });

    public IReadOnlyList<ThemeCard> Themes { get; } =
    [
        new("Classic", "کلاسیک", "icons/detective", "همان مافیایی که همه می‌شناسند: کارآگاه می‌پرسد، دکتر نجات می‌دهد و پدرخوانده نقشه می‌کشد."),
        new("Gunslinger", "تفنگدار", "icons/gun-loaded", "شب‌ها تفنگ دست‌به‌دست می‌شود و روز هر کس تفنگ دارد، می‌تواند شلیک کند. ولی کدام تیر مشقی است؟"),
        new("Russian", "روسی", "icons/scales", "بی هیچ نقشی: یا شهروندی یا مافیا. فقط حرف می‌زنید، شک می‌کنید و رأی می‌دهید."),
        new("Sniper", "تک‌تیرانداز", "icons/scope", "هر تک‌تیرانداز شهر یک تیر دارد. اگر مافیا را بزند، شهر جان می‌گیرد؛ اگر نه، تاوانش را خودش می‌دهد."),
        new("Hybird", "چهارسو", "icons/smoke", "شب که شد، همه با هم دست به کار می‌شوند و صبح معلوم می‌شود زور کدام کار چربیده است. زبان‌بند ساکتت می‌کند، قلیان چشم کارآگاه را می‌بندد و جوکر دلش می‌خواهد بیرونش کنید."),
    ];
}

/// <summary>A variant's card.</summary>
public sealed class ThemeCard : View
{
    readonly Row locked = new()
    {
        Style = Panels.Chip, Spacing = 12, Children = [new Image("icons/lock") { Size = new(40) }, new Label("فقط با دوستان") { Style = Styles.Small }],
    };

    public ThemeCard(string name, string title, string icon, string text) : base(name)
    {
        Anchor = Anchor.AcrossMiddle;
        Children =
        [
            new Column
            {
                Anchor = Anchor.AcrossMiddle, Style = Panels.Card, Spacing = 28, Across = Across.Centre, Padding = new(60),
                Children =
                [
                    new Image(icon) { Size = new(260), Tint = Palette.SaffronLight }, new Label(title) { Style = Styles.Title },
                    new Label(text) { Style = Styles.Body, Side = TextSide.Centre }, locked,
                ],
            },
        ];
    }

    /// <summary>Whether it isn't played with strangers.</summary>
    public bool IsLocked { set => locked.Active = value; }
}
