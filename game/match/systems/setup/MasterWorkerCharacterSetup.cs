using System.Text.Json;

namespace Tarnwick.Match.Systems;

/// <summary>Holds the match's deck and what the roles of this variant are.</summary>
public sealed class MasterWorkerCharacterSetup : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<EventSyncDeck> EventSyncDeck = new();

    DeckInformation deck = null!;
    int fillers;

    /// <summary>Deals these roles in place of the deck's.</summary>
    public IReadOnlyList<CharacterNames>? customRoles { get; init; }
    public required IReadOnlyList<CharacterInformationObject> allRolesInSetup { get; init; }

    /// <summary>From the shortest on. When the match's own deck can't be read, the first with a role for everybody is played.</summary>
    public required IReadOnlyList<DeckInformation> m_DefaultDecks { get; init; }

    public override async Task ActiveMasterWorker()
    {
        // A phone has no match description; the server will tell it the deck.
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
            // Players make decks: a role that isn't known here can't be dealt, and a moderator's must not be.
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

    /// <summary>Simple citizens fill the places that a deck leaves empty.</summary>
    DeckInformation ValidateRolesAndPlayersCount(DeckInformation deck, int players)
    {
        fillers = Math.Max(0, players - deck.Roles.Length);
        return deck with { Roles = [.. deck.Roles, .. Enumerable.Repeat(Filler, fillers)] };
    }

    /// <summary>The simple citizen that the rules of this variant know.</summary>
    CharacterNames Filler => FindCharacter(CharacterNames.Citizen) is null ? CharacterNames.Hybird_Citizen_SimpleCitizen : CharacterNames.Citizen;

    CharacterInformationObject? FindCharacter(CharacterNames name) => allRolesInSetup.FirstOrDefault(role => role.characterName == name);

    public IReadOnlyList<CharacterNames> GetDeckRoles() => deck.Roles;

    public void SetDeck(DeckInformation deck) => this.deck = deck;

    public void SyncDeck() => EventSyncDeck.Announce(new(deck));
}
