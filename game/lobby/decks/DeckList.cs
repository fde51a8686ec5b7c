using System.Text.Json;

namespace Tarnwick.Lobby.Decks;

/// <summary>A deck that the player can choose.</summary>
/// <param name="Validated">Whether it is one of the house's.</param>
public readonly record struct RuntimeDeckInformation(bool Validated, DeckInformation DeckInformation);

/// <summary>The decks that the player can choose have changed, or are known now.</summary>
/// <param name="Index">The place of the one that he looked at last.</param>
public sealed record EventDeckListUpdated(int Index, RuntimeDeckInformation[] DeckInformation) : IMasterWorkerArgs;

/// <summary>Shows what a deck deals, to somebody who can't change it.</summary>
public readonly record struct MasterJobViewDeck(
    string DeckName, CharacterNames[] Roles, DeckInformationSettings Settings, DeckInformationAddon[] Addons) : IMasterJobArgs
{
    public MasterJobViewDeck(DeckInformation deck) : this(deck.Name, deck.Roles, deck.Settings, deck.Addons) { }
}

public static class DeckList
{
    const string Key = "Deck-List";

    /// <summary>Those of the house, in the order of its variants, and then the player's own.</summary>
    public static async Task<RuntimeDeckInformation[]> Load() =>
    [
        .. SetupInfoDisplayHud.Played.SelectMany(static setup => setup.Decks).Select(static deck => new RuntimeDeckInformation(true, deck)),
        .. Read(await VellApi.GetCustomData(Key) ?? "").Select(static deck => new RuntimeDeckInformation(false, deck)),
    ];

    static DeckInformation[] Read(string stored)
    {
        if (stored.Length == 0) return [];
        try { return [.. JsonSerializer.Deserialize<JsonElement[]>(stored)!.Select(static deck => DeckInformation.Read(deck.GetRawText()))]; }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            GameProcess.Current.Log.Error(Key, e.Message);
            return [];
        }
    }
}
