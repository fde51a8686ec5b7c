namespace Tarnwick.Lobby;

public sealed class SettingsWindow : LobbyWindow
{
    public SettingsWindow() : base("Settings", "تنظیمات")
    {
        var (on, off) = (Key("MusicOn", "روشن کن", Buttons.Second), Key("MusicOff", "خاموش کن", Buttons.Quiet));
        var (bind, number) = (Key("BindAccount", "ثبت شماره", Buttons.Second), new Label { Style = Styles.Small });
        var bound = Line("icons/shield", "حسابت امن است", number, Key("Account", "حساب من", Buttons.Quiet));
        var unbound = Line("icons/warning", "حسابت شماره ندارد", new Label("اگر گوشی‌ات گم شود، فقط با شماره برمی‌گردد.") { Style = Styles.Small }, bind);
        (bound.Active, unbound.Active) = (false, false);
        Body.Add(new ScrollView
        {
            Anchor = Anchor.Fill,
            Children =
            [
                new Column
                {
                    Padding = new(36, 28), Spacing = 16,
                    Children = [Line("icons/speaker", "موسیقی قهوه‌خانه", new Label("صدای ساز، وقتی سر میز نیستی.") { Style = Styles.Small }, on, off), bound, unbound],
                },
            ],
        });
        Hud = new()
        {
            view = this, Settings = [new SettingsSound(on, off)], BoundAccount = bound, UnboundAccount = unbound, textActivatedPhoneNumber = number,
        };
        Back.Pressed = Hud.HideSettings;
        foreach (var button in bound.Below<Button>().Append(bind)) button.Pressed = Hud.TapOnAccountStatusButton;
    }

    public MasterWorkerSettingsHud Hud { get; }

    static Button Key(string name, string text, ButtonStyle style) => new(text) { Name = name, Style = style with { Padding = new(32, 18) } };

    static Row Line(string icon, string what, Label about, params Button[] buttons) => new()
    {
        Style = Panels.Card, Spacing = 28,
        Children =
        [
            new Image(icon) { Size = new(72), Tint = Palette.SaffronLight },
            new Column { Grow = 1, Children = [new Label(what) { Style = Styles.Body with { Weight = 700 } }, about] },
            .. buttons,
        ],
    };
}
