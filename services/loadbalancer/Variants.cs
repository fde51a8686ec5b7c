namespace Tarnwick.Services;

/// <summary>Makes sure that players' own decks can be played.</summary>
static class Variants
{
    const int LongestDeck = 8000;

    /// <summary>
    /// Turns a player's deck into one that can be played, with the variant that deals its roles; null if that is impossible. Anything else that a phone may
    /// write into it, such as the match's speed, is ignored.
    /// </summary>
    public static (string Setup, DeckInformation Deck)? Fit(string deck, string wish)
    {
        if (deck.Length > LongestDeck || DeckInformation.TryRead(deck) is not { } told) return null;
        var setup = SetupInfoDisplayHud.Of(told, wish);
        CharacterNames[] roles = [.. told.Roles.Where(setup.Roles.Contains).Take(DeckRules.MostRoles)];
        if (DeckRules.FaultOf(roles).Length > 0) return null;
        var (name, settings) = (PlainText.Clean(told.Name).Replace('\n', ' '), told.Settings);
        return (setup.Scene, new(
            name.Length > DeckRules.LongestName ? name[..DeckRules.LongestName] : name, roles,
            new(
                Math.Clamp(settings.SpeakingHeadType, 0, DeckRules.LastHeadType),
                Math.Clamp(settings.SpeakTime, DeckRules.LeastSpeakTime, DeckRules.MostSpeakTime),
                Math.Clamp(settings.NighPhaseTime, DeckRules.LeastNightTime, DeckRules.MostNightTime), Votes(settings.DefenceVotePercent),
                Votes(settings.ExitVotePercent)),
            [.. setup.Addons.Where(id => told.Addons.Any(addon => addon.Id == id)).Select(static id => new DeckInformationAddon(id, ""))])
        { OffersCanBeRefused = told.OffersCanBeRefused, Setup = setup.id });
    }

    static float Votes(float share) => Math.Clamp(share, DeckRules.LeastVotes / 100f, DeckRules.MostVotes / 100f);
}
