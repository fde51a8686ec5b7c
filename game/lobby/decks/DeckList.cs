using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>A deck that the player can choose.</summary>
/// <param name="Validated">Whether it is one of the game's own decks.</param>
public readonly record struct RuntimeDeckInformation(bool Validated, DeckInformation DeckInformation);

/// <summary>The list of decks has changed, or was loaded for the first time.</summary>
/// <param name="Index">Index of the deck that the player looked at last.</param>
public sealed record EventDeckListUpdated(int Index, RuntimeDeckInformation[] DeckInformation) : IMasterWorkerArgs;

/// <summary>Shows a deck to a player who can't change it.</summary>
/// <param name="Accept">Accepts an invitation to play it; null without one.</param>
public readonly record struct MasterJobViewDeck(DeckInformation Deck, Action? Accept = null) : IMasterJobArgs;

/// <summary>Opens the deck editor, with this deck selected.</summary>
public readonly record struct MasterJobOpenDeckEditor(string DeckName) : IMasterJobArgs;

public static class DeckList
{
    const string Key = "Deck-List";

    /// <summary>The game's decks in the order of the variants, then the player's own.</summary>
    public static async Task<RuntimeDeckInformation[]> Load() =>
    [
        .. SetupInfoDisplayHud.Played.SelectMany(static setup => setup.Decks).Select(static deck => new RuntimeDeckInformation(true, deck)),
        .. Read(await VellApi.GetCustomData(Key) ?? "").Select(static deck => new RuntimeDeckInformation(false, deck)),
    ];

    /// <summary>Stores the player's own decks.</summary>
    public static Task<VellSetCustomDataJobCallback> Keep(IEnumerable<RuntimeDeckInformation> decks) =>
        VellApi.SetCustomData(Key, JsonSerializer.Serialize(decks.Where(static deck => !deck.Validated).Select(static deck => deck.DeckInformation)));

    /// <summary>Reads stored decks, without those that can't be read.</summary>
    static IEnumerable<DeckInformation> Read(string stored)
    {
        if (stored.Length == 0) return [];
        try
        {
            return JsonSerializer.Deserialize<JsonElement[]>(stored)!
                .Select(static deck => DeckInformation.TryRead(deck.GetRawText(), asKept: true)).OfType<DeckInformation>();
        }
        catch (Exception e) when (e is JsonException or ArgumentNullException)
        {
            GameProcess.Current.Log.Error(Key, e.Message);
            return [];
        }
    }
}
