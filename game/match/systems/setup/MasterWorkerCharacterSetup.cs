using System.Text.Json;

namespace Tarnwick.Match.Systems;

/// <summary>Knows the match's deck and the roles of this variant of the game.</summary>
public sealed class MasterWorkerCharacterSetup : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<EventSyncDeck> EventSyncDeck = new();

    DeckInformation deck = null!;
    int fillers;

    /// <summary>If set, these roles are dealt instead of the deck's.</summary>
    public IReadOnlyList<CharacterNames>? customRoles { get; init; }
    public required IReadOnlyList<CharacterInformationObject> allRolesInSetup { get; init; }

    /// <summary>Sorted by size. If the match's own deck can't be read, the first with enough roles is used.</summary>
    public required IReadOnlyList<DeckInformation> m_DefaultDecks { get; init; }

    public override async Task ActiveMasterWorker()
    {
        // Phones have no match description, and get the deck from the server.
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        deck = match is null ? m_DefaultDecks[0] : ValidateRolesAndPlayersCount(ReadDeck(match), match.PlayersCount);
        Process.Use(new Pace(deck.Pace));
        MasterJobManager.SubscriptJob(this, (MasterJobGetCharactersFromCharacterSetup _) =>
            new MasterJobGetCharactersFromCharacterSetupCallback(deck.Name, [.. customRoles ?? deck.Roles], deck.Settings, deck.Addons, deck.OffersCanBeRefused,
                Filler, customRoles is null ? fillers : 0, deck.ReportsAreVotedOn));
        MasterJobManager.SubscriptJob(this, static (MasterJobCharacterSetup _) => { });
        MasterJobManager.SubscriptJob(this, (MasterJobGetCharacterInfoFromName job) =>
            new MasterJobGetCharacterInfoFromNameCallback(FindCharacter(job.Name)));
    }

    DeckInformation ReadDeck(MatchData match)
    {
        var usual = m_DefaultDecks.FirstOrDefault(deck => deck.Roles.Length >= match.PlayersCount, m_DefaultDecks[^1]);
        try
        {
            var given = DeckInformation.Read(match.Deck);
            // Decks are made by players: roles that this variant doesn't have, and moderators', are taken out.
            var roles = Array.FindAll(given.Roles, role => FindCharacter(role) is { team: not TeamNames.WatchMan });
            var dropped = given.Roles.Length - roles.Length;
            if (dropped > 0) Process.Log.Warning("Deck :", $"{dropped} roles can't be dealt here.");
            if (roles.Length > 0) return given with { Roles = roles };
            Process.Log.Error("Deck :", "It has no roles.");
            return given with { Name = usual.Name, Roles = usual.Roles };
        }
        catch (JsonException e)
        {
            Process.Log.Error("Deck :", e.Message);
            return usual;
        }
    }

    /// <summary>Fills up a deck that has fewer roles than there are players with simple citizens.</summary>
    DeckInformation ValidateRolesAndPlayersCount(DeckInformation deck, int players)
    {
        fillers = Math.Max(0, players - deck.Roles.Length);
        return deck with { Roles = [.. deck.Roles, .. Enumerable.Repeat(Filler, fillers)] };
    }

    /// <summary>The simple citizen of this variant.</summary>
    CharacterNames Filler => FindCharacter(CharacterNames.Citizen) is null ? CharacterNames.Hybird_Citizen_SimpleCitizen : CharacterNames.Citizen;

    CharacterInformationObject? FindCharacter(CharacterNames name) => allRolesInSetup.FirstOrDefault(role => role.characterName == name);

    public IReadOnlyList<CharacterNames> GetDeckRoles() => deck.Roles;

    public void SetDeck(DeckInformation deck) => this.deck = deck;

    public void SyncDeck() => EventSyncDeck.Announce(new(deck));
}
