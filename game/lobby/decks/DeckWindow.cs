namespace Tarnwick.Lobby;

/// <summary>The window with all decks, and the editor for the player's own.</summary>
public sealed class DeckWindow : LobbyWindow
{
    readonly ScrollView page;
    readonly Row looks, changes;

    public DeckWindow() : this(new() { Name = "New deck", Style = Buttons.Round, Icon = "icons/plus" })
    {
    }

    DeckWindow(Button create) : base("Decks", "چیدن نقش‌ها", create)
    {
        (buttonCreate, Attendant) = (create, Attendants.Innocent);
        board = new() { Touched = (place, role) => PlacePressed?.Invoke(place, role) };
        Body.Add(page = LobbyPage.FromTop(dropDownSetups, dropDownDecks, inputDeckName, board));
        // With their usual padding, the buttons would need a second line in a wide window.
        foreach (var button in new[] { buttonEdit, buttonRoles, buttonDelete }) button.Style = button.Style with { Padding = new(24, 22) };
        Foot.Add(looks = new() { Spacing = 20, Wraps = true, Across = Across.Stretch, Children = [buttonEdit, buttonRoles, buttonDelete] });
        Foot.Add(changes = new() { Spacing = 24, Across = Across.Stretch, Children = [buttonSave, buttonDiscard] });
        Add(Picker);
    }

    public readonly DropDown dropDownSetups = new() { Name = "Setups" }, dropDownDecks = new() { Name = "Decks" };
    public readonly TextInput inputDeckName = new() { Name = "Deck name", Placeholder = "اسمش را چه بگذاریم؟", MaxLength = DeckRules.LongestName };
    public readonly DeckBoard board;
    public readonly Button buttonCreate;
    public readonly Button buttonEdit = new("ویرایش") { Name = "Edit deck", Style = Buttons.Primary, Icon = "icons/edit", Grow = 1 };
    public readonly Button buttonRoles = new("نقش‌ها") { Name = "All roles", Style = Buttons.Quiet };
    public readonly Button buttonDelete = new() { Name = "Delete deck", Style = Buttons.Quiet, Icon = "icons/trash" };
    public readonly Button buttonSave = new("نگه دار") { Name = "Save deck", Style = Buttons.Primary, Icon = "icons/check", Grow = 1 };
    public readonly Button buttonDiscard = new("بی‌خیال") { Name = "Discard deck", Style = Buttons.Quiet };
    public RolePicker Picker { get; } = new();

    /// <summary>Called with the position that was touched, and the role there.</summary>
    public Action<int, CharacterNames?>? PlacePressed { get; set; }

    /// <summary>Whether the player is editing the deck.</summary>
    public bool Edits
    {
        get => board.Edits;
        set
        {
            board.Edits = value;
            dropDownDecks.Active = buttonCreate.Active = looks.Active = !value;
            inputDeckName.Active = changes.Active = value;
            page.NormalisedPosition = 1;
        }
    }
}
