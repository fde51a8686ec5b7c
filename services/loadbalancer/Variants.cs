using System.Text.Json;
using Tarnwick.Match.Systems;

namespace Tarnwick.Services;

/// <summary>What can be played in this tea-house, and with which roles.</summary>
sealed class Variants
{
    public const int MostRoles = 12;
    const int LongestDeck = 8000, LongestName = 30, MostAddons = 10;

    readonly record struct Variant(string Id, CharacterNames[] Roles, string[] Decks);

    readonly Lazy<Variant[]> all = new(static () =>
    [
        .. SetupScene.Ids.Select(static id => new Variant(
            id, [.. (DataFile.Read<SetupInformation>($"setups/{id}")?.roles ?? []).Where(static role => role != CharacterNames.WatchMan)],
            [.. (DataFile.Read<DeckInformation[]>($"decks/{id}") ?? []).Select(static deck => deck.Name)])),
    ], isThreadSafe: false);

    /// <summary>
    /// Makes of a player's deck one that a match can bear, with a variant that deals its roles: the one whose own deck it is, for some share
    /// their roles, or else the one asked for. Null when it has none that are dealt here.
    /// </summary>
    public (string Setup, DeckInformation Deck)? Fit(string deck, string wish)
    {
        if (deck.Length > LongestDeck || Read(deck) is not { } told) return null;
        var (id, roles, _) = all.Value.OrderByDescending(variant => told.Roles.Count(variant.Roles.Contains))
            .ThenByDescending(variant => variant.Decks.Contains(told.Name))
            .ThenByDescending(variant => variant.Id.Equals(wish, StringComparison.OrdinalIgnoreCase)).FirstOrDefault();
        CharacterNames[] dealt = [.. told.Roles.Where(role => roles?.Contains(role) == true).Take(MostRoles)];
        if (dealt.Length == 0) return null;
        var settings = told.Settings;
        return (id, new(
            told.Name.Length > LongestName ? told.Name[..LongestName] : told.Name, dealt,
            new(
                Math.Clamp(settings.SpeakingHeadType, 0, 10), Math.Clamp(settings.SpeakTime, 10, 120), Math.Clamp(settings.NighPhaseTime, 10, 60),
                Math.Clamp(settings.DefenceVotePercent, .1f, 1), Math.Clamp(settings.ExitVotePercent, .1f, 1)),
            [.. told.Addons.Where(static addon => addon.Id?.Length <= LongestName).DistinctBy(static addon => addon.Id).Take(MostAddons).Select(static addon => new DeckInformationAddon(addon.Id, ""))]));
    }

    static DeckInformation? Read(string deck)
    {
        try { return DeckInformation.Read(deck); }
        catch (JsonException) { return null; }
    }
}
