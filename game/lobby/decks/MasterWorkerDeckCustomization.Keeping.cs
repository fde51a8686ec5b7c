namespace Tarnwick.Lobby;

// Saving, renaming and deleting the player's decks.
public sealed partial class MasterWorkerDeckCustomization
{
    const int MostDecks = 10;

    readonly Errand errand = new();

    /// <summary>A changed name creates another deck.</summary>
    async Task SaveOrAddDeck()
    {
        var deck = window.board.Read(window.inputDeckName.Text);
        if (!await ValidateAddDeck(deck)) return;
        var place = FindDeck(deck.Name);
        // Only the decks of one variant are listed, so he may not know that he has another one of this name.
        if (place < 0 || place == currentIndex && !isNew) await Put();
        else await Popups.Ask("DeckEditor", "ReplaceDeck", () => Put().Detach(this), null);

        Task Put()
        {
            var own = new RuntimeDeckInformation(false, deck);
            return place < 0 ? SyncDecks([.. decks, own], decks.Length) : SyncDecks([.. decks[..place], own, .. decks[(place + 1)..]], place);
        }
    }

    Task DeleteDeck() => decks[currentIndex].Validated
        ? Popups.Tell("DeckEditor", "RemoveValidateFailed-DeckIsReserved")
        : SyncDecks([.. decks[..currentIndex], .. decks[(currentIndex + 1)..]], 0);

    /// <summary>Saves the changed list. After a failure nothing has changed, and the player can try again.</summary>
    async Task SyncDecks(RuntimeDeckInformation[] changed, int shown)
    {
        if (await errand.Run(this, () => DeckList.Keep(changed))) await Publish(changed, shown);
    }

    /// <summary>Tells the player the first error in the deck; true if there is none.</summary>
    async Task<bool> ValidateAddDeck(DeckInformation deck)
    {
        var known = FindDeck(deck.Name);
        if (known < 0 && decks.Count(static one => !one.Validated) >= MostDecks) return await Refuse("SaveValidateFailed-MaxDeckLimit");
        if (deck.Name.Length == 0) return await Refuse("SaveValidateFailed-DeckNameIsEmpty");
        if (!await PassNameConditions(deck.Name)) return false;
        if (known >= 0 && decks[known].Validated) return await Refuse("SaveValidateFailed-DeckIsReserved");
        return DeckRules.FaultOf(deck.Roles) is not { Length: > 0 } fault || await Refuse(fault);
    }

    static async Task<bool> Refuse(string why)
    {
        await Popups.Tell("DeckEditor", why);
        return false;
    }

    static async Task<bool> PassNameConditions(string name)
    {
        var found = await CheckName(name);
        // A half-space within a word is normal in Persian, also in names of the game's own decks.
        if (found == NameFilterValidationCallbackEnum.HasSpecialChars) found = await CheckName(name.Replace("\u200C", ""));
        if (found == NameFilterValidationCallbackEnum.Valid) return await Writing.IsDecent(name);
        await Popups.Tell("Profile", $"{found}");
        return false;

        static async Task<NameFilterValidationCallbackEnum> CheckName(string text) =>
            (await MasterJobManager.DoJob(new MasterJobFilterValidateName(text, 1))).Result;
    }
}
