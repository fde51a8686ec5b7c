namespace Tarnwick.Lobby;

/// <summary>Explains the game: its roles, variants and rules.</summary>
public sealed class TrainingWindow : LobbyWindow
{
    static readonly (string Name, string Text)[] rules =
    [
        ("شهر و مافیا", "همه دور یک میز می‌نشینند. مافیا یاران خودش را می‌شناسد؛ شهر هیچ‌کس را. شهر باید مافیا را پیدا کند، پیش از آن‌که دیر شود."),
        ("روز", "هر کس به نوبت حرف می‌زند و بقیه گوش می‌دهند. حرفی داری که نمی‌شود نگهش داشت؟ از کسی که حرف می‌زند چالش بخواه تا بعد از نوبتش چند ثانیه مال تو شود."),
        ("رأی‌گیری", "اول رأی می‌دهیم چه کسی باید از خودش دفاع کند. بعد از دفاعش دوباره رأی می‌دهیم؛ اگر رأی‌ها کافی باشد، از بازی بیرون می‌رود."),
        ("شب", "شهر می‌خوابد و مافیا یک نفر را نشانه می‌گیرد. نقش‌های شهر هم بیدار می‌شوند: یکی نجات می‌دهد، یکی دنبال مافیا می‌گردد، یکی نگهبانی می‌دهد."),
        ("چه کسی می‌برد؟", "وقتی آخرین مافیا بیرون برود، شهر برده است. وقتی تعداد مافیا به بقیه برسد، میز مال مافیاست."),
        ("آداب میز", "نقشت را کسی جز خودت نباید ببیند. وسط بازی بلند نشو، و با هم‌میزی‌هایت همان‌طور حرف بزن که دوست داری با تو حرف بزنند."),
    ];

    public TrainingWindow() : base("Training", "آموزش")
    {
        (Attendant, Body.MaxSize) = (Attendants.Teacher, LobbyLooks.Spread);
        Rules.Add(LobbyPage.FromTop(new Lanes { Spacing = 24, Children = [.. rules.Select(Section)] }));
        Pages = [Roles, Tables, Rules];
        Add(Role);
    }

    public CharactersPage Roles { get; } = new();
    public ThemesPage Tables { get; } = new();
    public LobbyPage Rules { get; } = new("Rules", "قانون‌ها");
    public RoleSheet Role { get; } = new();

    /// <summary>A rule under its heading.</summary>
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
