using System.Globalization;
using Tarnwick.Regulars;

namespace Tarnwick.Devtools;

/// <summary>Plays matches between regulars as fast as possible, and prints the results: both sides should win equally often.</summary>
public static class RegularsBench
{
    const int Port = 9100;

    sealed record Evening(int Seed) : IOwner
    {
        public bool IsDestroyed => false;
        public TeamNames Winner { get; set; }
        public double Minutes { get; set; }
        public int Days { get; set; }

        /// <summary>The players voted out by day, and the number of them who were accused on that day.</summary>
        public List<(int Day, TeamNames Side)> Out { get; } = [];
        public int Defended { get; set; }
        public int Accused { get; set; }

        /// <summary>Seconds between the first and the last vote for each candidate.</summary>
        public List<double> Spans { get; } = [];
        public int Signs { get; set; }

        /// <summary>Days on which somebody had to defend himself.</summary>
        public int Trials { get; set; }
    }

    public static int Run(string setup, int matches, int seats = 10)
    {
        var decks = DataFile.ReadFolder<DeckInformation[]>("decks").GetValueOrDefault(setup) ?? [];
        if (matches < 1 || Array.Find(decks, deck => deck.Roles.Length == seats) is not { } deck)
        {
            Console.Error.WriteLine($"Nothing to play: content/decks has no deck of {seats} roles for \"{setup}\", or no match was asked for.");
            return 2;
        }
        var evenings = new Evening[matches];
        Parallel.For(0, matches, new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, i => evenings[i] = Play(setup, deck, i + 1));
        Console.WriteLine("seed  winner       min  days  sent out");
        foreach (var evening in evenings)
        {
            var sentOut = string.Join(", ", evening.Out.Select(static one => $"{one.Day}: {one.Side}"));
            Print($"{evening.Seed,4}  {evening.Winner,-11} {evening.Minutes,4:0.0} {evening.Days,5}  {sentOut}");
        }
        foreach (var side in evenings.GroupBy(static evening => evening.Winner)) Print($"{side.Key} won {side.Count()}");
        var first = evenings.Select(static evening => evening.Out.FirstOrDefault(static one => one.Day == 1)).ToArray();
        Print($"first day: {first.Count(static one => one.Side == TeamNames.Mafia)} of the Mafia, {first.Count(static one => one.Day == 1)} in all");
        Print($"minutes: {evenings.Average(static evening => evening.Minutes):0.0}, at most {evenings.Max(static evening => evening.Minutes):0.0}");
        var (days, sent) = (evenings.Sum(static evening => evening.Days), evenings.Sum(static evening => evening.Out.Count));
        var (trials, defended) = (evenings.Sum(static evening => evening.Trials), evenings.Sum(static evening => evening.Defended));
        Print($"days on which nobody went: {days - sent} of {days}, on {trials - sent} of them somebody had to defend himself");
        Print($"accused before they had to defend themselves: {evenings.Sum(static evening => evening.Accused)} of {defended}");
        Print($"seconds from the first hand to the last: {evenings.SelectMany(static evening => evening.Spans).DefaultIfEmpty().Average():0.0}");
        Print($"signs a minute: {evenings.Sum(static evening => evening.Signs) / evenings.Sum(static evening => evening.Minutes):0}");
        return 0;
    }

    static void Print(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));

    static Evening Play(string setup, DeckInformation deck, int seed)
    {
        var (clock, evening, seats) = (new HandClock(), new Evening(seed), deck.Roles.Length);
        var network = new MemoryNetwork(clock, seed) { Delay = .02, Jitter = .03 };
        GameProcess Make(string name)
        {
            var process = new GameProcess(name, new(2026, 1, 1, 20, 0, 0), (int)(MessageManager.WireId($"{seed} {name}") % int.MaxValue));
            process.Use<INetwork>(network);
            return process;
        }

        var server = Make("server");
        MatchData match = null!;
        Regular[] regulars = [];
        server.Run(() =>
        {
            var people = new AssetBundle(Content.Root).People.Select(static person => person.displayName).ToArray();
            new Random(seed).Shuffle(people);
            regulars = [.. people.Take(seats).Select(static (name, seat) => new Regular($"regular-{seat}", $"device {seat}", name))];
            var pace = DataFile.Read<DeckInformation[]>("decks/Local")!.Single();
            match = new()
            {
                MatchId = $"evening {seed}", SetupName = setup, Deck = deck.WithTimesOf(pace).Write(), Port = Port, PlayersCount = seats, MaxPlayer = seats,
                UniqIds = [.. regulars.Select(static regular => regular.UniqId)], deviceIds = [.. regulars.Select(static regular => regular.DeviceId)],
                DisplayNames = people[..seats],
            };
        });
        MatchServer.Begin(server, match);
        clock.Add(server);
        var company = new Company(match, regulars, Make);
        company.Sit();
        foreach (var phone in company.Phones) clock.Add(phone);
        server.Run(() => Watch(evening));
        company.Phones[0].Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(evening, (PostGameProcessEvent over) => { evening.Winner = over.WinnerTeam; });
            MasterBroadcast.SubscripBroadcast(evening,
                (EventGameOverHyBirdSynced over) => { evening.Winner = Enum.Parse<TeamNames>(over.GameOverHyBirdData.WinnerGroup); });
        });
        clock.Until(() => evening.Winner != TeamNames.Unknown, 3600);
        evening.Minutes = clock.Time / 60;
        return evening;
    }

    static void Watch(Evening evening)
    {
        var (process, first, last, defendants) = (GameProcess.Current, 0d, 0d, Array.Empty<string>());
        var accused = new HashSet<string>();
        MasterBroadcast.SubscripBroadcast(evening, (GoNightSuccessEvent _) => { defendants = []; });
        MasterBroadcast.SubscripBroadcast(evening, (GoDaySuccessEvent _) =>
        {
            evening.Days++;
            accused.Clear();
        });
        MasterBroadcast.SubscripBroadcast(evening, (StatusEffectDurableAddedEvent told) =>
        {
            evening.Signs++;
            if (told.Status.StatusName == StatusEffectsData.TARGET) accused.Add(told.Entity.ControllerId);
        });
        MasterBroadcast.SubscripBroadcast(evening, (StartVotingForSpecificPlayerEvent _) => { first = 0; });
        MasterBroadcast.SubscripBroadcast(evening, (VoterAddedEvent _) => { (first, last) = (first > 0 ? first : process.Time, process.Time); });
        MasterBroadcast.SubscripBroadcast(evening, (EndVotingForSpecificPlayerEvent _) =>
        {
            if (last > first && first > 0) evening.Spans.Add(last - first);
        });
        MasterBroadcast.SubscripBroadcast(evening, (StartVotingEvent vote) =>
        {
            if (vote.Tag != VotingTag.Second) return;
            defendants = vote.TargetControllerIds;
            evening.Trials++;
            evening.Defended += defendants.Length;
            evening.Accused += defendants.Count(accused.Contains);
        });
        MasterBroadcast.SubscripBroadcast(evening, async (PlayerDeadEvent dead) =>
        {
            if (!defendants.Contains(dead.ControllerID)) return;
            var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(dead.ControllerID))).Entity;
            if (role is not null) evening.Out.Add((evening.Days, role.Character.team));
        });
    }
}
