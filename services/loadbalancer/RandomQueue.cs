namespace Tarnwick.Services;

/// <summary>Players who will play with any others who want the same.</summary>
sealed class RandomQueue(LoadBalancerSettings settings, Matches matches, House house) : IWaitingRoom
{
    const int MostSeats = 12;

    /// <summary>Map, variant and parallel queue of a waiting player. Only players with equal wishes play together.</summary>
    readonly record struct Wish(int Map, string Setup, int Table);

    /// <summary>Variants that the random queue offers, the default first.</summary>
    readonly Lazy<string[]> setups = new(
        static () => [.. SetupInfoDisplayHud.Played.Where(static setup => setup.isForStrangers).Select(static setup => setup.Scene)], isThreadSafe: false);

    readonly List<Guest> waiting = [];

    /// <summary>Regulars who wait with the players.</summary>
    readonly Dictionary<Wish, List<Regular>> company = [];
    readonly Dictionary<string, DeckInformation[]> decks = [];

    DeckInformation[] Decks(string name)
    {
        if (!decks.TryGetValue(name, out var known)) decks[name] = known = DataFile.Read<DeckInformation[]>($"decks/{name}") ?? [];
        return known;
    }

    /// <summary>The variant's shortest deck with a role for each player, as JSON. Local matches get shorter times.</summary>
    string DeckFor(string setup, int players, bool local)
    {
        if (Array.Find(Decks(setup), deck => deck.Roles.Length >= players) is not { } deck) return "{}";
        return (local ? deck.WithTimesOf(Decks("Local")[0]) : deck).Write();
    }

    /// <summary>The variant and deck that a player waits for. An unknown variant is replaced by the default.</summary>
    Wish Of(Guest guest) => new(
        guest.Data.Int("MapId"), setups.Value.FirstOrDefault(setup => setup == guest.Data.Text(PublicDataKeys.SetupId)) ?? setups.Value[0],
        guest.Table);

    Guest[] WaitingFor(Wish wish) => [.. waiting.Where(guest => Of(guest) == wish)];

    int Count(Wish wish) => WaitingFor(wish).Length + (company.GetValueOrDefault(wish)?.Count ?? 0);

    /// <summary>
    /// Seconds until regulars have brought the number of players to this count. The first ones come quickly, so that nobody thinks he stays alone.
    /// </summary>
    double TimeUntil(int count) => settings.LongestWait * Math.Pow(Math.Clamp((count - 1d) / Math.Max(1, settings.PlayersToStart - 1d), 0, 1), 1.5);

    /// <summary>Seconds until the match will start for a player who is the next to come; 0 if nobody knows.</summary>
    float Prediction(int count)
    {
        // The match server needs some time, too. If the countdown ended before, the phone would begin another one.
        const double Start = 2;
        return settings.LongestWait > 0 ? (float)(settings.LongestWait - TimeUntil(count) + Start) : 0;
    }

    public void Enter(Guest guest)
    {
        for (guest.Table = 0; WaitingFor(Of(guest)).Any(guest.Avoids);) guest.Table++;
        var wish = Of(guest);
        var seats = Math.Min(guest.Data.Int(Regular.Seats), MostSeats);
        guest.Room = this;
        guest.Tell(new MessagePlayerAddedToMatchMakerSuccess
        {
            Time = (float)GameProcess.Current.Time, Id = wish.Map, QueuePrediction = Prediction(Count(wish) + 1),
            Deck = seats > 1 ? DeckFor(wish.Setup, seats, local: true) : DeckFor(wish.Setup, settings.PlayersToStart, local: settings.LongestWait > 0),
        });
        if (seats > 1)
        {
            var regulars = new List<Regular>();
            while (regulars.Count < seats - 1) regulars.Add(house.Invite(regulars, [guest]));
            // The player has chosen the match's length himself, so it isn't scored.
            Begin(wish, [guest], [.. regulars], MatchType.Party);
            return;
        }
        waiting.Add(guest);
        // A regular who looks like the new player is replaced.
        if (company.GetValueOrDefault(wish) is { } regularsHere)
            for (var i = 0; i < regularsHere.Count; i++)
                if (house.LookAlike(regularsHere[i], guest)) regularsHere[i] = house.Invite(regularsHere, WaitingFor(wish));
        Seat(wish);
        if (settings.LongestWait > 0 && WaitingFor(wish).Length > 0 && !company.ContainsKey(wish)) Gather(wish).Detach(this);
    }

    /// <summary>Lets regulars join one by one, until the table is full or nobody waits any more.</summary>
    async Task Gather(Wish wish)
    {
        var (regulars, greetings) = (company[wish] = [], new List<string>());
        while (true)
        {
            var count = Count(wish);
            await Wait.Seconds(TimeUntil(count + 1) - TimeUntil(count));
            if (company.GetValueOrDefault(wish) != regulars) return;
            var regular = house.Invite(regulars, WaitingFor(wish));
            regulars.Add(regular);
            if (regulars.Count % 2 == 1 && House.Greeting(greetings) is { Length: > 0 } greeting)
                Say(wish, regular.UniqId, regular.DisplayName, greeting);
            Seat(wish);
        }
    }

    /// <summary>Tells waiting players how many they are, and starts their match once there are enough.</summary>
    void Seat(Wish wish)
    {
        TellCount(wish);
        if (Count(wish) < settings.PlayersToStart) return;
        var players = WaitingFor(wish);
        waiting.RemoveAll(players.Contains);
        company.Remove(wish, out var regulars);
        Begin(wish, players, [.. regulars ?? []]);
    }

    void Begin(Wish wish, Guest[] players, Regular[] regulars, MatchType type = MatchType.Random) => matches.Begin(new()
    {
        Type = type, Setup = wish.Setup, Deck = DeckFor(wish.Setup, players.Length + regulars.Length, local: regulars.Length > 0), MapId = wish.Map,
        Players = players, Regulars = regulars,
    });

    public void Leave(Guest guest)
    {
        if (!waiting.Remove(guest)) return;
        var wish = Of(guest);
        if (WaitingFor(wish).Length == 0) company.Remove(wish);
        TellCount(wish);
    }

    void TellCount(Wish wish)
    {
        var players = WaitingFor(wish);
        string[] outfits = [.. players.Select(static player => player.Outfit), .. (company.GetValueOrDefault(wish) ?? []).Select(house.OutfitOf)];
        foreach (var player in players)
        {
            player.Tell(new MessageQueuePlayerCountChangedEvent { MapId = wish.Map, Count = outfits.Length });
            player.Tell(new MessageQueueCompany { Outfits = outfits });
        }
    }

    public void Execute(Guest guest, string command, CustomDynamicDataHandler data)
    {
        if (command != CustomCommandNames.SendMessageToRandom || !guest.MaySay(data.Text("Message"))) return;
        guest.Wrote(data.Text("Message"), WaitingFor(Of(guest)));
        Say(Of(guest), guest.UniqId, guest.DisplayName, data.Text("Message"));
    }

    void Say(Wish wish, string id, string name, string message)
    {
        foreach (var player in WaitingFor(wish))
            player.Tell(new MessageReceivedMessageFromRandomMatch { UniqId = id, DisplayName = name, MapId = wish.Map, Message = message });
    }
}
