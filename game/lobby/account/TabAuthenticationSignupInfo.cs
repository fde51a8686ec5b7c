namespace Tarnwick.Lobby;

/// <summary>The welcome page, with the sign-up form for players who want to choose a name.</summary>
public sealed class TabAuthenticationSignupInfo : DoorPage
{
    readonly Column welcome;

    public TabAuthenticationSignupInfo(HouseRules rules) : base("Sign up")
    {
        buttonPolicyPrivacyDetail.Pressed = rules.Show;
        var back = Other("Back to welcome", "برگردیم");
        form = new("چه صدایت کنیم؟", rules, buttonSignupWithGoogle, back) { Active = false };
        welcome = new()
        {
            Spacing = 24,
            Children =
            [
                new Label("تارنویک") { Style = Styles.Title, Side = TextSide.Centre },
                new Label("شهر می‌خوابد و مافیا بیدار می‌شود. تو کدامی؟") { Style = Styles.Body, Side = TextSide.Centre },
                buttonGuest,
                buttonForceSignin,
                Line(buttonOwnName, buttonGotoSignin),
                buttonPolicyPrivacyDetail,
            ],
        };
        buttonOwnName.Pressed = () => ShowForm(true);
        back.Pressed = () => ShowForm(false);
        Fill(welcome, form);
    }

    public SignupForm form { get; }
    public Button buttonGuest { get; } = new("همین حالا بازی کن") { Name = "Guest", Style = LobbyLooks.MainButton, Icon = "icons/mask" };
    public Button buttonForceSignin { get; } = new()
    {
        Name = "Come back", Style = LobbyLooks.MainButton with { Text = Styles.Button with { Size = 50 }, IconSize = 64 }, Icon = "icons/mask", Active = false,
    };
    public Button buttonOwnName { get; } = Other("Own name", "با اسم خودم");
    public Button buttonGotoSignin { get; } = Other("Sign in", "قبلاً آمده‌ام");
    public Button buttonSignupWithGoogle { get; } = Other("Google", "با گوگل");
    public Button buttonPolicyPrivacyDetail { get; } = new("با بازی کردن، قانون‌های قهوه‌خانه را می‌پذیری.")
    {
        Name = "House rules", Style = Buttons.Bare with { Padding = new(8, 4), Text = Styles.Small with { Size = 30 } },
    };

    /// <summary>Phone number of the account to which this phone belongs. Its player probably wants to continue with it.</summary>
    public string PhoneNumber
    {
        set
        {
            buttonForceSignin.Text = $"ادامه با {LeftToRight(value)}";
            (buttonForceSignin.Active, buttonGuest.Active) = (value.Length > 0, value.Length == 0);
        }
    }

    /// <summary>Writes a partly hidden number from left to right within a Persian line.</summary>
    public static string LeftToRight(string number)
    {
        const char mark = '\u200e';
        return string.Join("•••", number.Split("•••").Select(static part => $"{mark}{part}{mark}"));
    }

    void ShowForm(bool isShown)
    {
        (welcome.Active, form.Active) = (!isShown, isShown);
        if (isShown) form.inputFieldDisplayName.Focus();
    }
}
