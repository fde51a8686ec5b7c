namespace Tarnwick.Lobby;

/// <summary>A text that the form shows for an error, in addition to the popup.</summary>
public sealed record TabErrorMessage(VellErrorCode error, string message);

/// <summary>The sign-up form. Its button is enabled once everything is filled in.</summary>
public sealed class SignupForm : Column
{
    readonly Button buttonFemale, buttonMale;

    /// <param name="buttons">Buttons for alternatives.</param>
    public SignupForm(string title, HouseRules rules, params Button[] buttons)
    {
        Spacing = 24;
        buttonFemale = Choice("خانم", "Female");
        buttonMale = Choice("آقا", "Male");
        inputFieldDisplayName.TextChanged = name =>
        {
            if (name.Length >= NameRules.Shortest) textError.SetTerm("");
            SyncSignupButtonActivation();
        };
        inputFieldDisplayName.Deselected = name => textError.SetTerm(name.Length < NameRules.Shortest ? $"اسم شما باید حداقل دارای {NameRules.Shortest} حرف باشد." : "");
        buttonNameSuggestion.Pressed = () =>
        {
            inputFieldDisplayName.Text = SuggestedName;
            SuggestedName = "";
        };
        dropdownAge.Changed = _ => SyncSignupButtonActivation();
        togglePrivacyPolicy.Changed = _ => SyncSignupButtonActivation();
        Children =
        [
            new Label(title) { Style = Styles.Heading, Side = TextSide.Centre },
            inputFieldDisplayName,
            textError,
            buttonNameSuggestion,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonFemale, buttonMale] },
            dropdownAge,
            new Row
            {
                Spacing = 12,
                Children = [togglePrivacyPolicy, new Button("بخوان") { Name = "Rules", Style = Buttons.Bare, Pressed = () => ReadRules(rules) }],
            },
            buttonSignup,
            new Row { Spacing = 20, Across = Across.Stretch, Children = buttons },
        ];
        SyncSignupButtonActivation();
    }

    public TextInput inputFieldDisplayName { get; } = new() { Name = "Display name", Placeholder = "اسمت سر میز", MaxLength = NameRules.Longest };
    public Label textError { get; } = new() { Style = Styles.Small with { Colour = Palette.PomegranateLight }, Side = TextSide.Centre, Active = false };
    public Button buttonNameSuggestion { get; } = new() { Name = "Suggestion", Style = Buttons.Bare, Active = false };
    public DropDown dropdownAge { get; } = new() { Name = "Age", Options = ["چند سالت است؟", "تا ۱۶ سال", "بیشتر از ۱۶ سال"] };
    public Toggle togglePrivacyPolicy { get; } = new("قانون‌های قهوه‌خانه را می‌پذیرم", ToggleKind.Check) { Name = "Policy", Grow = 1 };
    public Button buttonSignup { get; } = new("بنشینم سر میز") { Name = "Create account", Style = Buttons.Primary };

    public TabErrorMessage[] errorMessages { get; init; } = [];

    public string DisplayName => inputFieldDisplayName.Text;

    /// <summary>"Male" or "Female"; empty while neither is chosen.</summary>
    public string Gender { get; private set; } = "";

    public bool AgeIsGT16 => dropdownAge.Value == 2;

    /// <summary>A free name that the player can choose instead; empty without one.</summary>
    public string SuggestedName
    {
        get;
        set
        {
            field = value;
            buttonNameSuggestion.Text = $"«{value}» آزاد است";
            buttonNameSuggestion.Active = value.Length > 0;
        }
    } = "";

    static void ReadRules(HouseRules rules)
    {
        EventTracerExtensions.AddEvent("Tap rules in Signup Panel");
        rules.Show();
    }

    Button Choice(string text, string gender)
    {
        var button = new Button(text) { Name = gender, Style = Buttons.Quiet, Grow = 1 };
        button.Pressed = () =>
        {
            Gender = gender;
            (buttonFemale.Style, buttonMale.Style) = button == buttonFemale ? (Buttons.Second, Buttons.Quiet) : (Buttons.Quiet, Buttons.Second);
            SyncSignupButtonActivation();
        };
        return button;
    }

    void SyncSignupButtonActivation() => buttonSignup.Interactable =
        Gender.Length > 0 && togglePrivacyPolicy.IsOn && DisplayName.Length >= NameRules.Shortest && dropdownAge.Value > 0;
}
