namespace Tarnwick.Lobby.Decks;

/// <summary>Where players look through the decks, and put their own together.</summary>
public sealed class DeckWindow : LobbyWindow
{
    readonly Row look, edit;

    public DeckWindow() : this(new() { Name = "New deck", Style = Buttons.Round, Icon = "icons/plus" })
    {
    }

    DeckWindow(Button create) : base("Decks", "چیدن نقش‌ها", create)
    {
        buttonCreate = create;
        board = new() { Touched = (place, role) => PlacePressed?.Invoke(place, role) };
        Body.Add(scroll = LobbyPage.Scrolled(setups, dropDownDecks, inputDeckName, board));
        Foot.Add(look = new() { Spacing = 24, Across = Across.Stretch, Children = [buttonEdit, buttonDelete] });
        Foot.Add(edit = new() { Spacing = 24, Across = Across.Stretch, Children = [buttonSave, buttonDiscard] });
        Add(Picker);
    }

    readonly ScrollView scroll;

    public readonly DropDown setups = new() { Name = "Setups" }, dropDownDecks = new() { Name = "Decks" };
    public readonly TextInput inputDeckName = new() { Name = "Deck name", Placeholder = "اسمش را چه بگذاریم؟", MaxLength = DeckRules.LongestName };
    public readonly DeckBoard board;
    public readonly Button buttonCreate;
    public readonly Button buttonEdit = new("دست ببر") { Name = "Edit deck", Style = Buttons.Primary, Icon = "icons/edit", Grow = 1 };
    public readonly Button buttonDelete = new() { Name = "Delete deck", Style = Buttons.Quiet, Icon = "icons/trash" };
    public readonly Button buttonSave = new("نگهش دار") { Name = "Save deck", Style = Buttons.Primary, Icon = "icons/check", Grow = 1 };
    public readonly Button buttonDiscard = new("بی‌خیال") { Name = "Discard deck", Style = Buttons.Quiet };
    public RolePicker Picker { get; } = new();

    public Action<int, CharacterNames?>? PlacePressed { get; set; }

    public bool Edits
    {
        get => board.Edits;
        set
        {
            board.Edits = value;
            (dropDownDecks.Active, buttonCreate.Active, look.Active) = (!value, !value, !value);
            inputDeckName.Active = edit.Active = value;
            scroll.NormalisedPosition = 1;
        }
    }
}

/// <summary>A deck for those who can only look at it: where it is played, or what they are invited to.</summary>
public sealed class DeckViewer : LobbyWindow
{
    readonly DeckBoard board;
    readonly Label setup = new() { Style = Styles.Caption, Side = TextSide.Centre };
    readonly Button buttonAccept = new("آمدم") { Name = "Accept invitation", Style = Buttons.Primary };

    /// <param name="detail">Tells more of a role that is touched.</param>
    public DeckViewer(RoleSheet detail) : base("Deck viewer", "")
    {
        Title.AsWritten = true;
        board = new() { Touched = (_, role) => detail.Tell(role!.Value).Detach(this) };
        Body.Add(LobbyPage.Scrolled(setup, board));
        Foot.Add(buttonAccept);
    }

    public void Tell(DeckInformation deck, Action? accept)
    {
        Title.Text = deck.Name;
        board.Show(deck);
        board.Edits = false;
        setup.Text = board.Setup.displayName.GetText();
        (buttonAccept.Active, buttonAccept.Pressed) = (accept is not null, () =>
        {
            Hide();
            accept?.Invoke();
        });
        Show();
    }
}
