namespace Tarnwick.Lobby;

/// <summary>The choice of variant and deck. Only decks that the variant can deal are offered.</summary>
public sealed class SetupChoice : Column
{
    /// <summary>Fewest roles of the deck that is offered first: with fewer players the Mafia often wins after one vote.</summary>
    const int Usual = 8;

    readonly Button buttonPrevSetup = new() { Name = "Previous setup", Style = Buttons.Round, Icon = "icons/back" };
    readonly Button buttonNextSetup = new() { Name = "Next setup", Style = Buttons.Round, Icon = "icons/forward" };
    readonly Label textSetupDisplayName = new() { Style = Styles.Body with { Weight = 700 }, Side = TextSide.Centre };
    readonly Label textSetupDescription = new() { Style = Styles.Small, Side = TextSide.Centre, MaxLines = 2 };
    readonly DropDown dropDownDecks = new() { Name = "Decks", Grow = 1 };
    readonly Button buttonDeckEditor = new() { Name = "Deck editor", Style = Buttons.Round, Icon = "icons/edit" };
    readonly RoleCards roles = new();

    SetupInfoDisplayHud[] setups = [];
    RuntimeDeckInformation[] all = [];
    DeckInformation[] offered = [];

    /// <summary>The table's deck, if the player doesn't have it: whoever owned the table before him may have made it.</summary>
    DeckInformation? foreign;
    int current;

    /// <summary>Decks that were chosen when the player turned to another variant, by variant. He may turn back.</summary>
    readonly Dictionary<string, string> left = [];

    public SetupChoice()
    {
        Spacing = 16;
        Children =
        [
            new Row { Spacing = 16,
                Children = [buttonPrevSetup, new Column { Grow = 1, Children = [textSetupDisplayName, textSetupDescription] }, buttonNextSetup] },
            new Row { Spacing = 16, Children = [dropDownDecks, buttonDeckEditor] }, roles,
        ];
        buttonPrevSetup.Pressed = () => Turn(-1);
        buttonNextSetup.Pressed = () => Turn(1);
        dropDownDecks.Changed = _ => ShowRoles();
        buttonDeckEditor.Pressed = () => MasterJobManager.DoJob(new MasterJobOpenDeckEditor(Deck?.Name ?? "")).Detach(this);
    }

    public SetupInfoDisplayHud Setup => setups[current];

    /// <summary>The chosen deck; null until the decks are loaded.</summary>
    public DeckInformation? Deck => offered.ElementAtOrDefault(dropDownDecks.Value);

    /// <summary>Sets the list of decks. The selected one stays selected if it still exists.</summary>
    public void Offer(RuntimeDeckInformation[] decks)
    {
        var chosen = Deck?.Name;
        all = decks;
        setups = [.. SetupInfoDisplayHud.Played];
        Choose(setups.ElementAtOrDefault(current)?.id ?? "", chosen ?? "");
    }

    /// <summary>Shows the deck of a table.</summary>
    public void Choose(string setup, DeckInformation deck)
    {
        left.Clear();
        foreign = Array.Exists(all, one => one.DeckInformation.Name == deck.Name && one.DeckInformation.Roles.SequenceEqual(deck.Roles)) ? null : deck;
        Select(setup, deck.Name);
    }

    public void Choose(string setup, string deck)
    {
        foreign = null;
        Select(setup, deck);
    }

    void Select(string setup, string deck)
    {
        if (setups.Length == 0) return;
        current = Math.Max(0, Array.FindIndex(setups, one => one.Is(setup)));
        Show(deck);
    }

    void Turn(int by)
    {
        left[Setup.id] = Deck?.Name ?? "";
        current = Math.Clamp(current + by, 0, setups.Length - 1);
        Show(left.GetValueOrDefault(Setup.id, ""));
    }

    void Show(string deck)
    {
        var setup = Setup;
        (textSetupDisplayName.Text, textSetupDescription.Text) = (setup.displayName.GetText(), setup.description.GetText());
        (buttonPrevSetup.Interactable, buttonNextSetup.Interactable) = (current > 0, current < setups.Length - 1);
        offered =
        [
            .. all.Select(static one => one.DeckInformation).Prepend(foreign).OfType<DeckInformation>().Where(one => SetupInfoDisplayHud.Of(one) == setup),
        ];
        dropDownDecks.Options = [.. offered.Select(static one => new Option(one.Name))];
        dropDownDecks.Value = Array.FindIndex(offered, one => one.Name == deck) is >= 0 and var known ? known
            : Math.Max(0, Array.FindIndex(offered, static one => one.Roles.Length >= Usual));
        ShowRoles();
    }

    void ShowRoles()
    {
        if (Deck is { } deck) roles.Show(deck).Detach(this);
    }
}
