namespace Tarnwick.Lobby;

public sealed class SettingsWindow : LobbyWindow
{
    public readonly Button
        buttonMusicOn = Key("MusicOn", "روشن کن", Buttons.Second), buttonMusicOff = Key("MusicOff", "خاموش کن", Buttons.Quiet),
        buttonUnmute = Key("Unmute", "روشن کن", Buttons.Second),
        buttonAccount = Key("Account", "حساب من", Buttons.Quiet), buttonBind = Key("BindAccount", "ثبت شماره", Buttons.Second);

    readonly Label textActivatedPhoneNumber = new() { Style = Styles.Small };
    readonly Row bound, unbound;

    public SettingsWindow() : base("Settings", "تنظیمات")
    {
        bound = Line("icons/shield", "حسابت امن است", textActivatedPhoneNumber, buttonAccount);
        unbound = Line("icons/warning", "حسابت شماره ندارد",
            new Label("گوشی‌ات که عوض شود، با شماره به حسابت برمی‌گردی.") { Style = Styles.Small }, buttonBind);
        Silence = Line("icons/speaker-off", "بازی بی‌صداست", new Label("صدا با کلید M خاموش و روشن می‌شود.") { Style = Styles.Small }, buttonUnmute);
        bound.Active = false;
        unbound.Active = false;
        Silence.Active = false;
        (Attendant, Body.MaxSize) = (Attendants.Musician, LobbyLooks.Spread);
        Body.Add(LobbyPage.Spread(
            Silence,
            Line("icons/speaker", "موسیقی قهوه‌خانه", new Label("صدای ساز، وقتی سر میز نیستی.") { Style = Styles.Small }, buttonMusicOn, buttonMusicOff),
            bound, unbound));
    }

    /// <summary>Visible while all sounds are muted.</summary>
    public Widget Silence { get; }

    /// <summary>If the account is secured by a phone number, no Google account is needed.</summary>
    public void Show(ProfileDisplayInfos profile)
    {
        textActivatedPhoneNumber.Text = profile.PhoneNumber ?? "";
        (bound.Active, unbound.Active) = (profile.Authenticate, !profile.Authenticate);
    }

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
