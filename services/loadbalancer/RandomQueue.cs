using System.Security.Cryptography;
using Tarnwick.Characters;

namespace Tarnwick.Services;

/// <summary>Players who will play with whoever comes, each on the map that he chose.</summary>
sealed class RandomQueue(LoadBalancerSettings settings, Matches matches) : IWaitingRoom
{
    const int MostSeats = 12;

    readonly List<Guest> waiting = [];
    readonly Dictionary<string, DeckInformation[]> decks = [];
    string[]? regulars;

    /// <summary>Who comes to the tea-house every day, and takes the seats that are left at a local table.</summary>
    string[] Regulars => regulars ??= [.. new AssetBundle(Content.Root).People.Select(static person => person.displayName)];

    /// <summary>As JSON, the shortest deck that has a role for everybody: of the variant, or of those with which little time is lost.</summary>
    string DeckFor(int players, bool local)
    {
        var kind = local ? "Local" : settings.Setup;
        if (!decks.TryGetValue(kind, out var known)) decks[kind] = known = DataFile.Read<DeckInformation[]>($"decks/{kind}") ?? [];
        return known.FirstOrDefault(deck => deck.Roles.Length >= players)?.Write() ?? "{}";
    }

    static int MapOf(Guest guest) => guest.Data.Int("MapId");

    Guest[] On(int map) => [.. waiting.Where(guest => MapOf(guest) == map)];

    public void Enter(Guest guest)
    {
        var map = MapOf(guest);
        var seats = Math.Min(guest.Data.Int(ScriptedPlayer.Seats), MostSeats);
        guest.Room = this;
        guest.Tell(new MessagePlayerAddedToMatchMakerSuccess
        {
            Time = (float)GameProcess.Current.Time, Id = map, Deck = seats > 1 ? DeckFor(seats, local: true) : DeckFor(settings.PlayersToStart, local: false),
        });
        if (seats > 1)
        {
            Begin(map, [guest], [.. Regulars.OrderBy(static _ => GameProcess.Current.Random.Next()).Take(seats - 1).Select(Scripted)]);
            return;
        }
        waiting.Add(guest);
        TellCount(map);
        if (On(map) is var players && players.Length < settings.PlayersToStart) return;
        waiting.RemoveAll(players.Contains);
        Begin(map, players, []);
    }

    static ScriptedPlayer Scripted(string name) =>
        new($"scripted-{Guid.NewGuid():n}", RandomNumberGenerator.GetHexString(32, lowercase: true), name);

    void Begin(int map, Guest[] players, ScriptedPlayer[] scripted) => matches.Begin(new()
    {
        Type = MatchType.Random, Setup = settings.Setup, Deck = DeckFor(players.Length + scripted.Length, local: scripted.Length > 0), MapId = map,
        Players = players, Scripted = scripted,
    });

    public void Leave(Guest guest)
    {
        if (waiting.Remove(guest)) TellCount(MapOf(guest));
    }

    void TellCount(int map)
    {
        var players = On(map);
        foreach (var player in players) player.Tell(new MessageQueuePlayerCountChangedEvent { MapId = map, Count = players.Length });
    }

    public void Obey(Guest guest, string command, CustomDynamicDataHandler data)
    {
        if (command != CustomCommandNames.SendMessageToRandom) return;
        var map = MapOf(guest);
        foreach (var player in On(map))
            player.Tell(new MessageReceivedMessageFromRandomMatch
            {
                UniqId = guest.UniqId, DisplayName = guest.DisplayName, MapId = map, Message = data.Text("Message"),
            });
    }
}
