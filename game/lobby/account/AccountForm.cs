namespace Tarnwick.Lobby;

/// <summary>Shows how the account is secured, and lets the player sign out.</summary>
public sealed class AccountForm : Column
{
    readonly Label hint = new() { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };

    public AccountForm()
    {
        Spacing = 24;
        Children = [new Label("از کجا بدانیم تویی؟") { Style = Styles.Heading, Side = TextSide.Centre }, hint, Google, PhoneNumber, buttonLogOut];
    }

    public Proof Google { get; } = new("Link Google", "حساب گوگل", "وصلش کن", asWritten: true);
    public Proof PhoneNumber { get; } = new("Link number", "شماره‌ی موبایل", "ثبتش کن");
    public Button buttonLogOut { get; } = new("بیرون رفتن از حساب") { Name = "Log out", Style = Buttons.Quiet, Icon = "icons/leave" };

    /// <summary>Whether the account isn't secured yet. Its player couldn't return to it, so he can't sign out.</summary>
    public bool IsGuest
    {
        set
        {
            buttonLogOut.Active = !value;
            hint.Text = value
                ? "حسابت فعلاً فقط روی همین گوشی است. یکی از این دو را بده تا هیچ‌وقت گم نشود."
                : "با این‌ها از هر گوشی دیگری هم به حسابت برمی‌گردی.";
        }
    }

    /// <summary>A phone number or Google account that secures the account, with a button to add it.</summary>
    public sealed class Proof : Row
    {
        readonly Label value = new() { Style = Styles.Small, MaxLines = 1 };
        readonly Image verified = new("icons/check") { Size = new(56), Tint = Palette.Success };

        public Proof(string name, string title, string link, bool asWritten = false)
        {
            value.AsWritten = asWritten;
            Style = Panels.Well;
            Spacing = 20;
            Button = new(link) { Name = name, Style = Buttons.Second with { Padding = new(32, 16) } };
            Children = [new Column { Grow = 1, Children = [new Label(title) { Style = Styles.Body with { Weight = 700 } }, value] }, verified, Button];
        }

        public Button Button { get; }

        public string? Value
        {
            set
            {
                this.value.Text = value ?? "";
                this.value.Active = verified.Active = !string.IsNullOrEmpty(value);
                Button.Active = !verified.Active;
            }
        }
    }
}
