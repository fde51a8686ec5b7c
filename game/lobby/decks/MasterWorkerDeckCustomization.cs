namespace Tarnwick.Lobby;

/// <summary>Loads the decks that the player can choose, shows them, and lets him make his own.</summary>
public sealed partial class MasterWorkerDeckCustomization(DeckWindow window, DeckViewer viewer, RoleSheet detail) : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<EventDeckListUpdated> eventDecksUpdated = new();

    readonly SetupInfoDisplayHud[] setups = [.. SetupInfoDisplayHud.Played];
    RuntimeDeckInformation[] decks = [];

    /// <summary>Indices of the shown decks, which all belong to one variant.</summary>
    int[] offered = [];
    int currentIndex;

    /// <summary>Whether the player is making a deck that isn't in the list yet.</summary>
    bool isNew;

    public override Task ActiveMasterWorker()
    {
        window.dropDownSetups.Options = [.. setups.Select(static setup => new Option(setup.displayName.GetText(), setup.icon.Path))];
        window.dropDownSetups.Changed = place => ChangeSetup(setups[place]);
        window.dropDownDecks.Changed = place =>
        {
            if (offered[place] != currentIndex) ChangeDeck(offered[place]);
        };
        window.PlacePressed = PressPlace;
        window.buttonEdit.Pressed = () => window.Edits = true;
        window.buttonDiscard.Pressed = () => ChangeDeck(currentIndex);
        window.buttonRoles.Pressed = ShowAllRoles;
        window.buttonCreate.Pressed = CreateDeck;
        window.buttonSave.Pressed = () => SaveOrAddDeck().Detach(this);
        window.buttonDelete.Pressed = () => DeleteDeck().Detach(this);
        MasterJobManager.SubscriptJob(this, (MasterJobViewDeck job) => { viewer.Tell(job.Deck, job.Accept); });
        MasterJobManager.SubscriptJob(this, (MasterJobOpenDeckEditor job) => { OpenDeckEditor(job.DeckName); });
        LoadDecks().Detach(this);
        return Task.CompletedTask;
    }

    async Task LoadDecks()
    {
        await Later.WhenDrawn();
        await Publish(await DeckList.Load(), 0);
    }

    /// <summary>Friends' tables use the deck announced here.</summary>
    Task Publish(RuntimeDeckInformation[] changed, int index)
    {
        decks = changed;
        ChangeDeck(index);
        return eventDecksUpdated.RaiseAndBroadcast(new(index, changed));
    }

    /// <summary>Starts from the saved deck: unsaved changes are dropped.</summary>
    public void ShowEditRoles()
    {
        ChangeDeck(currentIndex);
        window.Show();
    }

    public void ShowAllRoles() => window.Picker.ShowAll(role => detail.Tell(role).Detach(this)).Detach(this);

    void OpenDeckEditor(string deckName)
    {
        if (FindDeck(deckName) is >= 0 and var found) currentIndex = found;
        ShowEditRoles();
    }

    int FindDeck(string name) => Array.FindIndex(decks, deck => deck.DeckInformation.Name == name);

    /// <summary>Shows a saved deck, among the others of its variant.</summary>
    void ChangeDeck(int index)
    {
        // The decks may not be loaded yet.
        if (index < 0 || index >= decks.Length) return;
        (currentIndex, isNew) = (index, false);
        Show(decks[index].DeckInformation, edits: false);
        var setup = window.board.Setup;
        offered = [.. decks.Index().Where(one => SetupInfoDisplayHud.Of(one.Item.DeckInformation) == setup).Select(static one => one.Index)];
        window.dropDownDecks.Options = [.. offered.Select(place =>
            new Option(decks[place].DeckInformation.Name, decks[place].Validated ? "icons/house" : null))];
        window.dropDownDecks.Value = Array.IndexOf(offered, index);
    }

    void Show(DeckInformation deck, bool edits)
    {
        window.inputDeckName.Text = deck.Name;
        window.board.Show(deck);
        window.dropDownSetups.Value = Array.IndexOf(setups, window.board.Setup);
        window.Edits = edits;
    }

    /// <summary>Shows the decks of another variant, or changes the variant of the edited deck.</summary>
    void ChangeSetup(SetupInfoDisplayHud setup)
    {
        if (setup == window.board.Setup) return;
        if (window.Edits) window.board.Setup = setup;
        else ChangeDeck(Array.FindIndex(decks, deck => SetupInfoDisplayHud.Of(deck.DeckInformation) == setup));
    }

    void CreateDeck()
    {
        isNew = true;
        Show(new("", [], default, []) { Setup = window.board.Setup.id }, edits: true);
    }

    void PressPlace(int place, CharacterNames? role)
    {
        if (window.Edits) window.Picker.Offer(window.board.Setup, role, chosen => window.board.Put(place, chosen)).Detach(this);
        else if (role is { } shown) detail.Tell(shown).Detach(this);
    }
}
