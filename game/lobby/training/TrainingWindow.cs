namespace Tarnwick.Lobby;

/// <summary>The book of the house: who is who at the table, which tables there are, and how they are played.</summary>
public sealed class TrainingWindow : LobbyWindow
{
    static readonly (string Name, string Text)[] rules =
    [
        ("شهر و مافیا", "همه دور یک میز می‌نشینند. مافیا یاران خودش را می‌شناسد؛ شهر هیچ‌کس را. شهر باید مافیا را پیدا کند، پیش از آن‌که دیر شود."),
        ("روز", "هر کس به نوبت حرف می‌زند و بقیه گوش می‌دهند. حرفی داری که نمی‌شود نگهش داشت؟ چالش بخواه تا وسط نوبت او چند ثانیه مال تو شود."),
        ("رأی‌گیری", "اول رأی می‌دهیم چه کسی باید از خودش دفاع کند. بعد از دفاعش دوباره رأی می‌دهیم؛ اگر رأی‌ها کافی باشد، از بازی بیرون می‌رود."),
        ("شب", "شهر می‌خوابد و مافیا یک نفر را نشانه می‌گیرد. نقش‌های شهر هم بیدار می‌شوند: یکی نجات می‌دهد، یکی می‌پرسد، یکی نگهبانی می‌دهد."),
        ("چه کسی می‌برد؟", "وقتی آخرین مافیا بیرون برود، شهر برده است. وقتی مافیا به اندازه‌ی بقیه شود، میز مال مافیاست."),
        ("آداب میز", "نقشت را کسی جز خودت نباید ببیند. وسط بازی بلند نشو، و با هم‌بازی‌ها همان‌طور حرف بزن که دوست داری با تو حرف بزنند."),
    ];

    static readonly (TeamNames Team, string Name)[] sides =
    [
        (TeamNames.Citizen, "شهر"), (TeamNames.Mafia, "مافیا"), (TeamNames.Independent, "تنها"), (TeamNames.WatchMan, "ناظر"),
    ];

    public TrainingWindow() : base("Training", "آموزش")
    {
        var (roles, tables, book) = (Page("Roles", "نقش‌ها"), Page("Setups", "میزها"), Page("Rules", "قانون‌ها"));
        var cards = sides.ToDictionary(static side => side.Team, static _ => (Widget)new Grid { Columns = 3, Cell = CharacterCard.Size, Along = Along.Centre, Spacing = 24 });
        var detail = new View("Role") { Anchor = Anchor.Fill, Style = Panels.Curtain };
        detail.Escaped = detail.Hide;
        Widget[] panels =
        [
            Scrolled([.. sides.SelectMany(side => new[] { new Label(side.Name) { Style = Styles.Heading with { Colour = Sides.TextOf(side.Team) } }, cards[side.Team] })]),
            Tables(),
            Scrolled([.. rules.Select(Section)]),
        ];
        foreach (var panel in panels) Body.Add(panel);
        Add(detail);
        Button[] pages = [roles, tables, book];
        Pages = pages;

        Hud = new()
        {
            trainingView = this,
            Tabs =
            [
                new TabCharacters(panels[0], roles) { teams = cards, detailView = detail, detailContent = Detail(detail) },
                new TabTraining(panels[1], tables), new TabTraining(panels[2], book),
            ],
        };
        foreach (var (index, page) in pages.Index()) page.Pressed = () => Hud.ShowTab(index);
        Back.Pressed = Hud.HideTraining;
    }

    public MasterWorkerTraining Hud { get; }
    public MasterWorkerMainMenuThemeHud Themes { get; private set; } = null!;

    static Button Page(string name, string text) => new(text) { Name = name, Grow = 1, Style = LobbyLooks.Page };

    static ScrollView Scrolled(params Widget[] parts) => new()
    {
        Anchor = Anchor.Fill, Active = false, Children = [new Column { Padding = new(36, 28), Spacing = 24, Children = parts }],
    };

    // What is told of one role, over the cards.

    static UiContentCharacter Detail(View view)
    {
        Widget[] emblems = [.. Enum.GetValues<TeamNames>().Select(static team => new Image(Sides.EmblemOf(team)) { Anchor = Anchor.Fill })];
        var (icon, name) = (new Image { Size = new(130) }, new Label { Style = Styles.Title, Side = TextSide.Centre });
        var text = new Label { Style = Styles.Body, Side = TextSide.Centre };
        var told = new UiContentCharacter { imageBackground = emblems, imageIcon = icon, textCharacterName = name, textInformation = text };
        view.Add(new Column
        {
            Anchor = Anchor.AcrossBottom, Inset = new(0, 0, 0, -64), MaxSize = LobbyLooks.Readable, Style = Panels.Sheet, Spacing = 28,
            Components = [told],
            Children =
            [
                new Row { Along = Along.Centre, Spacing = 40, Children = [icon, new Panel { Size = new(130), Children = emblems }] },
                name, text,
                new Button("فهمیدم") { Name = "CloseRole", Style = Buttons.Quiet, Pressed = view.Hide },
            ],
        });
        return told;
    }

    // The tables, one at a time.

    Column Tables()
    {
        TabMainMenuThemeInfos[] shown =
        [
            Theme("Classic", "کلاسیک", "icons/detective", "همان مافیایی که همه می‌شناسند: کارآگاه می‌پرسد، دکتر نجات می‌دهد و دُن نقشه می‌کشد."),
            Theme("Gunslinger", "تفنگدار", "icons/gun-loaded", "شب‌ها تفنگ دست‌به‌دست می‌شود و روز هر کس تفنگ دارد می‌تواند شلیک کند. ولی کدام تیر مشقی است؟"),
            Theme("Russian", "روسی", "icons/scales", "بی هیچ نقشی: یا شهروندی یا مافیا. فقط حرف می‌زنید، شک می‌کنید و رأی می‌دهید."),
            Theme("Sniper", "تک‌تیرانداز", "icons/scope", "یک نفر در شهر یک تیر دارد. اگر مافیا را بزند شهر جان می‌گیرد؛ اگر نه، تاوانش را خودش می‌دهد."),
            Theme("Hybird", "چهارسو", "icons/smoke", "شب که شد همه با هم دست به کار می‌شوند و صبح معلوم می‌شود زور کدام کار چربیده است. زبان‌بند ساکتت می‌کند، قلیان چشم کارآگاه را می‌بندد و جوکر دلش می‌خواهد بیرونش کنید."),
        ];
        Themes = new() { infos = shown };
        return new()
        {
            Anchor = Anchor.Fill, Active = false, Padding = new(36, 28), Spacing = 28,
            Children =
            [
                new Panel { Grow = 1, Children = [.. shown.Select(static theme => theme.panel)] },
                new Row
                {
                    Spacing = 20,
                    Children =
                    [
                        new Button("قبلی") { Name = "PreviousTheme", Style = Buttons.Quiet, Grow = 1, Pressed = Themes.OnButtonClickPrevTab },
                        new Button("بعدی") { Name = "NextTheme", Style = Buttons.Quiet, Grow = 1, Pressed = Themes.OnClickButtonNextTab },
                    ],
                },
            ],
        };
    }

    static TabMainMenuThemeInfos Theme(string name, string title, string icon, string text)
    {
        var locked = new Row
        {
            Style = Panels.Chip, Spacing = 12, Children = [new Image("icons/lock") { Size = new(40) }, new Label("به‌زودی") { Style = Styles.Small }],
        };
        return new(name, new View(name)
        {
            Anchor = Anchor.AcrossMiddle,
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
            ],
        }, locked);
    }

    // The rules, each under its heading.

    static Panel Section((string Name, string Text) rule, int index)
    {
        var (name, arrow) = (new Label { Style = Styles.Body with { Weight = 700 }, Grow = 1 }, new Image("icons/down") { Size = new(40) });
        var text = new Label(rule.Text) { Style = Styles.Body with { Colour = Palette.CreamMuted } };
        var section = new UiContentDropDown { textName = name, folder = text, imageShow = arrow, showOnEnable = index == 0 };
        section.Setup(new(rule.Name, rule.Text));
        return new Column
        {
            Style = Panels.Card, Spacing = 20, TouchPasses = false, Components = [section],
            Children = [new Row { Spacing = 16, Children = [name, arrow] }, text],
        };
    }
}
