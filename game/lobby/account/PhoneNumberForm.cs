namespace Tarnwick.Lobby;

/// <summary>The form for a phone number.</summary>
public sealed class PhoneNumberForm : Column
{
    readonly Label why = new() { Style = Styles.Body with { Colour = Palette.SaffronLight }, Side = TextSide.Centre, Active = false };

    /// <param name="buttons">Buttons for alternatives.</param>
    public PhoneNumberForm(string title, string text, string notice, params Button[] buttons)
    {
        Spacing = 24;
        textNotice = new(notice) { Style = Styles.Small with { Colour = Palette.SaffronLight }, Side = TextSide.Centre, Active = false };
        Children =
        [
            why,
            new Label(title) { Style = Styles.Heading, Side = TextSide.Centre },
            new Label(text) { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre },
            inputFieldPhoneNumber,
            textNotice,
            buttonRequest,
            new Row { Spacing = 20, Across = Across.Stretch, Active = buttons.Length > 0, Children = buttons },
        ];
    }

    public TextInput inputFieldPhoneNumber { get; } = new()
    {
        Name = "Phone number", Placeholder = "۰۹۱۲۱۲۳۴۵۶۷", Keyboard = Keyboard.Number, Side = TextSide.Centre, MaxLength = 20,
    };

    public Button buttonRequest { get; } = new("کد را بفرست") { Name = "Send code", Style = Buttons.Primary };

    /// <summary>Explains why a number is needed; empty if the player opened the form himself.</summary>
    public string Why { set => (why.Text, why.Active) = (value, value.Length > 0); }

    /// <summary>A hint about other help.</summary>
    public Label textNotice { get; }
}
