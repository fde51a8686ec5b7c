using System.Text.Json;
using Tarnwick.Lobby.Decks;

namespace Tarnwick.Services;

/// <summary>Makes sure that players' decks can be played.</summary>
static class Variants
{
    public const int MostRoles = 12;
    const int LongestDeck = 8000, LongestName = 30, MostAddons = 10;

    /// <summary>
    /// Makes of a player's deck one that a match can bear, with the variant that deals its roles: the one whose own deck it is, for some share
    /// their roles, or else the one asked for. Null when it has none that are dealt here.
    /// </summary>
    public static (string Setup, DeckInformation Deck)? Fit(string deck, string wish)
    {
        if (deck.Length > LongestDeck || Read(deck) is not { } told) return null;
        var setup = SetupInfoDisplayHud.Played.OrderByDescending(setup => told.Roles.Count(setup.Roles.Contains))
            .ThenByDescending(setup => setup.Decks.Any(own => own.Name == told.Name)).ThenByDescending(setup => setup.Is(wish)).First();
        CharacterNames[] roles = [.. told.Roles.Where(setup.Roles.Contains).Take(MostRoles)];
        if (roles.Length == 0) return null;
        var settings = told.Settings;
        return (setup.Scene, new(
            told.Name.Length > LongestName ? told.Name[..LongestName] : told.Name, roles,
            new(
                Math.Clamp(settings.SpeakingHeadType, 0, 10), Math.Clamp(settings.SpeakTime, 10, 120), Math.Clamp(settings.NighPhaseTime, 10, 60),
                Math.Clamp(settings.DefenceVotePercent, .1f, 1), Math.Clamp(settings.ExitVotePercent, .1f, 1)),
            [.. told.Addons.Where(static addon => addon.Id?.Length <= LongestName).DistinctBy(static addon => addon.Id).Take(MostAddons).Select(static addon => addon with { Setting = "" })]));
    }

    static DeckInformation? Read(string deck)
    {
        try { return DeckInformation.Read(deck); }
        catch (JsonException) { return null; }
    }
}
