namespace Tarnwick.Lobby;

/// <summary>The sheet for a new table.</summary>
public sealed class NewTableSheet : LobbySheet
{
    public readonly TextInput inputFieldCreateLobbyName = new() { Name = "Table name", Placeholder = "اسم میز", MaxLength = 40 };
    public readonly TextInput inputFieldCreateLobbyPassword = new() { Name = "Table password", Placeholder = "رمز", MaxLength = 20, Active = false };
    public readonly Toggle toggleCreateLobbyHavePassword = new("فقط با رمز") { Name = "With password" };
    public readonly Toggle toggleCreateLobbyHaveGroupLimit = new("فقط هم‌گروهی‌هایم") { Name = "For group" };
    /// <summary>The group for which the table is reserved.</summary>
    public readonly UiContentUserGroup contentsUserGroupCreateLobby = new() { TouchPasses = true };
    /// <summary>Why the group can't have a table yet.</summary>
    public readonly Label GroupHint = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, Active = false };
    public readonly SetupChoice Choice = new();
    public readonly Button buttonCreate = new("میز را بچین") { Name = "Create table", Style = Buttons.Primary, Grow = 2 };

    public NewTableSheet() : base("New table")
    {
        toggleCreateLobbyHavePassword.Changed = on =>
        {
            inputFieldCreateLobbyPassword.Active = on;
            if (on) inputFieldCreateLobbyPassword.Focus();
        };
        Things =
        [
            Title("میز تازه"), inputFieldCreateLobbyName, Choice, toggleCreateLobbyHavePassword, inputFieldCreateLobbyPassword, toggleCreateLobbyHaveGroupLimit,
            GroupHint, contentsUserGroupCreateLobby,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonCreate, Close("No table", "بی‌خیال", Buttons.Quiet, grow: 1)] },
        ];
    }
}

/// <summary>Asks for the password of a table.</summary>
public sealed class PasswordSheet : LobbySheet
{
    readonly Image imageJoinLobbySetupIcon = new() { Size = new(72), Tint = Palette.SaffronLight };
    readonly Label textJoinLobbyLobbyName = new() { Style = Styles.Heading, AsWritten = true, MaxLines = 1 },
        textSetupJoinLobbyDisplayName = new() { Style = Styles.Small };

    public readonly TextInput inputFieldJoinLobbyPassword = new() { Name = "Password", Placeholder = "رمز میز", MaxLength = 20 };
    public readonly Button buttonJoinLobby = new("بنشینم") { Name = "Join with password", Style = Buttons.Primary, Grow = 2 };

    public PasswordSheet() : base("Table password")
    {
        inputFieldJoinLobbyPassword.Escaped = () => Escaped?.Invoke();
        Things =
        [
            new Row
            {
                Spacing = 20, Along = Along.Start,
                Children = [imageJoinLobbySetupIcon, new Column { Grow = 1, Children = [textJoinLobbyLobbyName, textSetupJoinLobbyDisplayName] }],
            },
            inputFieldJoinLobbyPassword,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonJoinLobby, Close("No password", "بی‌خیال", Buttons.Quiet, grow: 1)] },
        ];
    }

    public void Fill(string name, SetupInfoDisplayHud setup)
    {
        textJoinLobbyLobbyName.Text = name;
        textSetupJoinLobbyDisplayName.Text = setup.displayName.GetText();
        imageJoinLobbySetupIcon.Picture = setup.icon.Path;
        inputFieldJoinLobbyPassword.Text = "";
        Show();
        inputFieldJoinLobbyPassword.Focus();
    }
}

/// <summary>The sheet on which the owner changes setup and deck.</summary>
public sealed class DeckChangeSheet : LobbySheet
{
    public readonly SetupChoice Choice = new();
    public readonly Button buttonApplySettingChange = new("همین را بازی کنیم") { Name = "Change deck", Style = Buttons.Primary, Grow = 2 };

    public DeckChangeSheet() : base("Setup changer")
    {
        Things =
        [
            Title("چه بازی کنیم؟"), Choice,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonApplySettingChange, Close("Keep deck", "بی‌خیال", Buttons.Quiet, grow: 1)] },
        ];
    }
}

/// <summary>The sheet on which the owner sets who may join.</summary>
public sealed class JoinModeSheet : LobbySheet
{
    public readonly Toggle toggleInLobbyPassword = new("فقط با رمز") { Name = "Table has password" };
    public readonly Toggle toggleCreateLobbyHaveGroupLimitInLobby = new("فقط هم‌گروهی‌هایم") { Name = "Table for group" };
    public readonly UiContentUserGroup contentsUserGroupInLobby = new() { TouchPasses = true };
    public readonly Label GroupHint = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, Active = false };
    public readonly TextInput inputFieldInLobbyPassword = new() { Name = "Present password", Placeholder = "رمز", MaxLength = 20 };
    public readonly Button buttonApply = new("نگه دار") { Name = "Change join mode", Style = Buttons.Primary, Grow = 2 };

    public JoinModeSheet() : base("Join mode")
    {
        toggleInLobbyPassword.Changed = on => inputFieldInLobbyPassword.Active = on;
        Things =
        [
            Title("چه کسی بیاید؟"), toggleInLobbyPassword, inputFieldInLobbyPassword, toggleCreateLobbyHaveGroupLimitInLobby, GroupHint,
            contentsUserGroupInLobby,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonApply, Close("Keep join mode", "بی‌خیال", Buttons.Quiet, grow: 1)] },
        ];
    }

    /// <summary>Shows the table's present settings.</summary>
    public void Fill(LobbySetting setting)
    {
        (toggleInLobbyPassword.IsOn, toggleCreateLobbyHaveGroupLimitInLobby.IsOn) = (setting.HavePassword, setting.HaveGroupLimit);
        (inputFieldInLobbyPassword.Text, inputFieldInLobbyPassword.Active) = (setting.Password, setting.HavePassword);
        Show();
    }
}

/// <summary>The list of removed players. A touch admits one again.</summary>
public sealed class IgnoredSheet : LobbySheet
{
    readonly Column lines = new() { Spacing = 14 };
    readonly Label nobody = new("هنوز کسی این‌جا نیست.") { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };

    public IgnoredSheet() : base("Ignored")
    {
        Things = [Title("راه‌ندادنی‌ها"), new ScrollView { Size = new(0, 700), Children = [lines] }, nobody, Close("Close ignored", "بستن", Buttons.Quiet)];
    }

    /// <param name="ignored">Names by id.</param>
    public void Fill(IReadOnlyDictionary<string, string> ignored, Action<string, string> letIn)
    {
        lines.DestroyChildrenNow();
        foreach (var (id, name) in ignored) lines.Add(new Row
        {
            Style = Panels.Well, Spacing = 16,
            Children =
            [
                new Label(name) { Style = Styles.Body, AsWritten = true, MaxLines = 1, Grow = 1 },
                new Button("راهش بده") { Name = $"Let in {id}", Style = Buttons.Second with { Padding = new(28, 14) }, Pressed = () => letIn(id, name) },
            ],
        });
        (lines.Parent!.Active, nobody.Active) = (ignored.Count > 0, ignored.Count == 0);
    }
}

/// <summary>Filters the list of tables: by name, by variant, and by who may join.</summary>
public sealed class SearchSheet : LobbySheet
{
    public readonly TextInput inputFiled = new() { Name = "Search name", Placeholder = "اسم میز یا صاحبش" };
    public readonly Button buttonReset = new("همه‌ی میزها") { Name = "Reset search", Style = Buttons.Quiet, Grow = 1 };
    readonly Row setups = new() { Wraps = true, Spacing = 12 }, access = new() { Wraps = true, Spacing = 12 };

    public SearchSheet() : base("Search")
    {
        Things =
        [
            Title("دنبال کدام میزی؟"), inputFiled, setups, access,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [Close("Close search", "ببینم", Buttons.Primary, grow: 1), buttonReset] },
        ];
    }

    /// <summary>Adds a filter.</summary>
    public void Offer(bool isAccess, string name, string text, Action choose) =>
        (isAccess ? access : setups).Add(new Button(text) { Name = name, Style = LobbyLooks.Page, Pressed = choose });

    public void Mark(bool isAccess, string name)
    {
        foreach (var button in (isAccess ? access : setups).Children.OfType<Button>())
            button.Style = button.Name == name ? LobbyLooks.ChosenPage : LobbyLooks.Page;
    }
}
