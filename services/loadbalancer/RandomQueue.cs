using System.Security.Cryptography;
using Tarnwick.Characters;

namespace Tarnwick.Services;

/// <summary>Players who will play with whoever comes, each on the map that he chose.</summary>
sealed class RandomQueue(LoadBalancerSettings settings, Matches matches) : IWaitingRoom
{
    const int MostSeats = 12;

    readonly List<Guest> waiting = [];

    /// <summary>The regulars who wait with them, by the map.</summary>
    readonly Dictionary<int, List<ScriptedPlayer>> company = [];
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

    int CountOn(int map) => On(map).Length + (company.GetValueOrDefault(map)?.Count ?? 0);

    /// <summary>How long the regulars take until so many wait: they hurry at first, so that nobody thinks that he stays alone.</summary>
    double TimeUntil(int count) => settings.LongestWait * Math.Pow(Math.Clamp((count - 1d) / Math.Max(1, settings.PlayersToStart - 1d), 0, 1), 1.5);

    public void Enter(Guest guest)
    {
        var map = MapOf(guest);
        var seats = Math.Min(guest.Data.Int(ScriptedPlayer.Seats), MostSeats);
        guest.Room = this;
        guest.Tell(new MessagePlayerAddedToMatchMakerSuccess
        {
            Time = (float)GameProcess.Current.Time, Id = map, QueuePrediction = (float)(settings.LongestWait - TimeUntil(CountOn(map) + 1)),
            Deck = seats > 1 ? DeckFor(seats, local: true) : DeckFor(settings.PlayersToStart, local: settings.LongestWait > 0),
        });
        if (seats > 1)
        {
            Begin(map, [guest], [.. Regulars.OrderBy(static _ => GameProcess.Current.Random.Next()).Take(seats - 1).Select(Scripted)]);
            return;
        }
        waiting.Add(guest);
        Count(map);
        if (settings.LongestWait > 0 && On(map).Length > 0 && !company.ContainsKey(map)) Gather(map).Detach(this);
    }

    /// <summary>Has one regular after the other join those who wait, until their table is full or nobody waits any more.</summary>
    async Task Gather(int map)
    {
        var regulars = company[map] = [];
        while (true)
        {
            var count = CountOn(map);
            await Wait.Seconds(TimeUntil(count + 1) - TimeUntil(count));
            if (company.GetValueOrDefault(map) != regulars) return;
            var free = Regulars.Except(regulars.Select(static regular => regular.DisplayName)).ToArray();
            regulars.Add(Scripted(free[GameProcess.Current.Random.Next(free.Length)]));
            Count(map);
        }
    }

    /// <summary>Tells those who wait how many they are, and leads them to their table once it is full.</summary>
    void Count(int map)
    {
        TellCount(map);
        if (CountOn(map) < settings.PlayersToStart) return;
        var players = On(map);
        waiting.RemoveAll(players.Contains);
        company.Remove(map, out var regulars);
        Begin(map, players, [.. regulars ?? []]);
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
        if (!waiting.Remove(guest)) return;
        var map = MapOf(guest);
        if (On(map).Length == 0) company.Remove(map);
        TellCount(map);
    }

    void TellCount(int map)
    {
        foreach (var player in On(map)) player.Tell(new MessageQueuePlayerCountChangedEvent { MapId = map, Count = CountOn(map) });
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
