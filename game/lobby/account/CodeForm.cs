namespace Tarnwick.Lobby;

/// <summary>The form for a code that the player was sent.</summary>
public sealed class CodeForm : Column
{
    readonly Label textMessage = new() { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };

    public CodeForm()
    {
        Spacing = 24;
        Children =
        [
            new Label("کدت را بنویس") { Style = Styles.Heading, Side = TextSide.Centre },
            textMessage,
            inputFieldCode,
            textError,
            buttonConfirmCode,
            textTimer,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonResendCode, buttonBack] },
        ];
    }

    public TextInput inputFieldCode { get; } = new()
    {
        Name = "Code", Placeholder = "• • • • •", Keyboard = Keyboard.Number, Side = TextSide.Centre, MaxLength = 10,
    };

    public Label textError { get; } = new() { Style = Styles.Small with { Colour = Palette.PomegranateLight }, Side = TextSide.Centre, Active = false };
    public Button buttonConfirmCode { get; } = new("ثبت کن") { Name = "Confirm code", Style = Buttons.Primary };
    public Label textTimer { get; } = new() { Style = Styles.Small, Side = TextSide.Centre, KeepsLine = true };
    public Button buttonResendCode { get; } = new("کد تازه بفرست") { Name = "Send again", Style = Buttons.Quiet, Grow = 1, Interactable = false };
    public Button buttonBack { get; } = new("شماره این نیست") { Name = "Other number", Style = Buttons.Quiet, Grow = 1 };

    /// <summary>The phone number to which the code was sent. Typed spaces would turn its groups around, and the owner of the services sees none.</summary>
    public string Number { set => textMessage.Text = Connection.CodeIsAt(value.Replace(" ", "", StringComparison.Ordinal)); }

    /// <summary>Seconds until another code can be sent.</summary>
    public int SecondsLeft
    {
        set
        {
            buttonResendCode.Interactable = value <= 0;
            textTimer.Text = value > 0 ? $"اگر نرسید، {value} ثانیه‌ی دیگر می‌شود کد تازه خواست." : "";
        }
    }
}
