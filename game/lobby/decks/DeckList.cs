using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>A deck that the player can choose.</summary>
/// <param name="Validated">Whether it is one of the house's.</param>
public readonly record struct RuntimeDeckInformation(bool Validated, DeckInformation DeckInformation);

/// <summary>The decks that the player can choose have changed, or are known now.</summary>
/// <param name="Index">The place of the one that he looked at last.</param>
public sealed record EventDeckListUpdated(int Index, RuntimeDeckInformation[] DeckInformation) : IMasterWorkerArgs;

/// <summary>Shows what a deck deals, to somebody who can't change it.</summary>
/// <param name="Accept">Follows the invitation to play it, if there is one.</param>
public readonly record struct MasterJobViewDeck(DeckInformation Deck, Action? Accept = null) : IMasterJobArgs;

/// <summary>Leads the player to where he can change his decks, and first to this one.</summary>
public readonly record struct MasterJobOpenDeckEditor(string DeckName) : IMasterJobArgs;

public static class DeckList
{
    const string Key = "Deck-List";

    /// <summary>The house's decks in the order of the variants, then the player's own.</summary>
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
