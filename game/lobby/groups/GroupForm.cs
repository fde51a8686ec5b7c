namespace Tarnwick.Lobby;

/// <summary>The form for a group's name, emblem and entry.</summary>
public sealed class GroupForm : LobbyWindow
{
    public GroupForm() : base("Group form", "")
    {
        Attendant = Attendants.Linguist;
        emblem.Add(imageGroupSymbol);
        emblem.Add(new Label("نشانش را عوض کن") { Style = Styles.Small with { Colour = Palette.TurquoiseLight } });
        Body.Add(LobbyPage.Scrolled(
            new Column { Across = Across.Centre, Children = [emblem] }, inputFieldName, textPriceName, inputFieldDescription,
            new Column { Style = Panels.Card, Spacing = 8, Children = [toggleOpen, textJoinMode] }, buttonRules));
        Foot.Add(buttonSave);
        toggleOpen.Changed = ShowJoinMode;
        ShowJoinMode(false);
    }

    public readonly Button emblem = new() { Name = "Change emblem", Style = Buttons.Bare, IconAbove = true, Spacing = 12 };
    public readonly UiContentSymbol imageGroupSymbol = new(240);
    public readonly TextInput inputFieldName = new() { Name = "Group name", Placeholder = "اسم گروه", MaxLength = NameRules.Longest };
    public readonly TextInput inputFieldDescription = new()
    {
        Name = "Group description", Placeholder = "یک خط درباره‌اش", MaxLength = TextRules.LongestGroupDescription, IsMultiLine = true, Size = new(0, 250),
    };
    public readonly Toggle toggleOpen = new("در باز است") { Name = "Open group" };
    public readonly Label textPriceName = new() { Style = Styles.Small, Active = false };

    /// <summary>The rules must be read before a group can be founded.</summary>
    public readonly Button buttonRules = new() { Name = "Group rules", Style = LobbyLooks.Line with { Icon = Palette.SaffronLight }, Along = Along.Start };
    public readonly Button buttonSave = new() { Name = "Save group", Style = Buttons.Primary, Icon = "icons/check" };

    readonly Label textJoinMode = new() { Style = Styles.Small };

    void ShowJoinMode(bool isOpen) =>
        textJoinMode.Text = isOpen ? "هر کس بخواهد، همان لحظه عضو می‌شود." : "هر کس بخواهد، در می‌زند تا راهش بدهی.";
}

/// <summary>The rules for groups. They can be accepted once there was time to read them.</summary>
public sealed class GroupRules : LobbySheet
{
    const int termsWaitSeconds = 5;

    readonly Button buttonConfirm = new() { Name = "Agree to rules", Style = Buttons.Primary, Icon = "icons/check" };
    object? countdown;

    public GroupRules() : base("Group terms")
    {
        Things =
        [
            Title("قانون‌های گروه"), new Label(ExtLocalizeInCodeSetting.GetText("GroupRules")) { Style = Styles.Body }, buttonConfirm,
            Close("Close rules", "بعداً", Buttons.Bare),
        ];
    }

    public void Ask(Action agreed)
    {
        buttonConfirm.Pressed = () =>
        {
            Hide();
            agreed();
        };
        Count().Detach(this);
        Show();
    }

    async Task Count()
    {
        var mine = countdown = new();
        buttonConfirm.Interactable = false;
        for (var left = termsWaitSeconds; left > 0; left--)
        {
            buttonConfirm.Text = $"خواندم ({left})";
            await Wait.Seconds(1);
            if (mine != countdown || IsDestroyed) return;
        }
        (buttonConfirm.Text, buttonConfirm.Interactable) = ("خواندم، قبول", true);
    }
}
