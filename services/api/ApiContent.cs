using System.IO.Compression;
using Tarnwick.Characters;

namespace Tarnwick.Services.Api;

/// <summary>Something that a player gets: gold, gems or an item, by its id.</summary>
public sealed record Prize(string Item, int Amount = 1);

public sealed record ScoreLine(string Name, string Description);
public sealed record Medal(string Name, int[] Starts);

/// <param name="Rated">Stores in which the program is sold; its players may be asked to rate it there.</param>
public sealed record StoreData(
    StartData Start, int RandomMatch, int CustomMatch, int Rename, string[] Rated, Dictionary<string, int> Outfits, DealData Deals, Good[] Goods);
public sealed record StartData(int Gold, int Gems, string[] Items);
public sealed record DealData(int Count, int PercentOff);

/// <summary>Something that is always for sale, in one currency.</summary>
/// <param name="Gives">What the buyer gets, if not the item itself.</param>
/// <param name="Days">Days for which he owns it; 0 for ever.</param>
public sealed record Good(string Item, int Gems = 0, int Gold = 0, int Money = 0, Prize? Gives = null, int Days = 0, string Shop = "");

public sealed record Wheel(int Id, string Name, string Ticket, WheelSlot[] Slots);
public sealed record WheelSlot(string Item, int Amount, int Weight);
public sealed record DailyReward(string Description, string Item, int Amount);

/// <summary>A free reward that can be taken again after a pause.</summary>
public sealed record Cooldown(int Id, string Name, int Hours, Prize Prize);

/// <summary>Deeds that achievements count: matches, wins, right guesses as a citizen, and staying undetected in the Mafia.</summary>
public enum Deed { Matches, Wins, Guesses, Secrets }

/// <summary>A long-term goal with its rewards.</summary>
public sealed record Achievement(string Id, string Title, string Description, Deed Deed, int MaxPoints, Prize[] Rewards);

/// <summary>A package at a special price, for real money.</summary>
/// <param name="After">Matches that a player must have played first.</param>
/// <param name="Hours">Hours for which the offer is valid.</param>
/// <param name="Every">Days after which it is offered again; 0 for never.</param>
public sealed record Offer(string Id, string Picture, int Money, int Before, int After, int Hours, Prize[] Gives, int Every = 0);

public sealed record ReferralData(int Friends, int Days, ReferralStep[] Steps, Prize Final);
public sealed record ReferralStep(int Matches, Prize Prize);

public enum BoardKind { Week, Season, Lifetime }
public sealed record Board(int Id, string Name, BoardKind Kind, int[] Gems);

/// <summary>Something that players may do once they meet conditions.</summary>
/// <param name="Perk">An item whose owner may do it without meeting the conditions.</param>
public sealed record Feature(string Name, string Title, Condition[] Conditions, string Perk = "") : IChecked
{
    public IEnumerable<Fault> Faults()
    {
        if (!KnownNames.Features.Contains(Name)) yield return new($"no feature is called \"{Name}\"", nameof(Name));
    }
}
public enum Fact { Matches, Behaviour, Phone, BirthDate }
public sealed record Condition(Fact Fact, string Title, int Least);

public sealed record ConductData(int[] Bands, int PointsLost, int ReportsADay, Penalty[] Penalties);

/// <param name="Limits">What a punished player may not do, by the names that phones know.</param>
/// <param name="Minutes">Duration of the first penalty, the second, and all later ones.</param>
/// <param name="Text">What the player goes without, as the host reads it.</param>
public sealed record Penalty(int[] Reasons, string[] Limits, int[] Minutes, string Text = "") : IChecked
{
    public IEnumerable<Fault> Faults()
    {
        foreach (var (at, limit) in Limits.Index())
            if (!KnownNames.Limits.Contains(limit)) yield return new($"no limit is called \"{limit}\"", nameof(Limits), at);
    }
}
public sealed record ReviewData(int CasesADay, int Gold, int Protests);
public sealed record GroupData(int Price, int Rename, int Upgrade, int Levels, int MembersALevel, int TablesFrom);
public sealed record Reason(int Id, string Title);

public sealed record Subject(int Id, string Title, string Answer);
public sealed record TipData(int Seconds, string[] Tips);
public sealed record News(int Id, string Picture, string Behaviour, string Type);
public sealed record WarningData(string[] Lights, string Violations, string Impact);
public sealed record FilterData(string[] Words);

/// <param name="Version">Raised with each change to outfits, emojis, items and pictures, so that phones notice that theirs are old.</param>
public sealed record BundleData(int Version);
public sealed record GiftCode(string Code, Prize Prize);

/// <param name="Version">What players get for updating to a new version of the program.</param>
/// <param name="Bought">What players get for the codes that they buy for each other.</param>
public sealed record CodeData(GiftCode[] Codes, Prize? Version = null, Prize? Bought = null);
public sealed record Link(string Tag, string Url);
public sealed record Hint(int Id, string Tag, string Scene, string Version = "");
public sealed record Flag(string Name, int Status, Dictionary<string, string> Content);

/// <param name="Id">Id of the figure and of its item.</param>
/// <param name="Worn">The clothes, in the format in which a player's are stored.</param>
public sealed record Newcomer(string Id, string Gender, string Worn);

/// <summary>The API's content from files. It is read within a game process, before the first request.</summary>
public sealed class ApiContent
{
    public IReadOnlyDictionary<string, string> Paths { get; }
    public string SupportKey { get; }

    /// <summary>All items that players can own, by id.</summary>
    public IReadOnlyDictionary<string, ItemObject> Items { get; }

    /// <summary>Names of the regulars, by the ids of their figures.</summary>
    public IReadOnlyDictionary<string, string> Regulars { get; }

    /// <summary>Figures that new players are given.</summary>
    public IReadOnlyList<Newcomer> Newcomers { get; }

    public string Version { get; } = GameProcess.Current.The<Device>().AppVersion;
    public int BuildNumber { get; } = VellApi.BuildNumber;

    public ScoreLine[] Scores { get; } = Read<ScoreLine[]>("scores");
    public Medal[] Medals { get; } = Read<Medal[]>("medals");
    public StoreData Store { get; init; } = Read<StoreData>("store");
    public Wheel[] Wheels { get; } = Read<Wheel[]>("wheel");
    public DailyReward[] Daily { get; } = Read<DailyReward[]>("daily");
    public Cooldown[] Cooldowns { get; init; } = Read<Cooldown[]>("cooldowns");
    public Achievement[] Achievements { get; } = Read<Achievement[]>("achievements");
    public Offer[] Offers { get; init; } = Read<Offer[]>("offers");
    public ReferralData Referrals { get; } = Read<ReferralData>("referrals");
    public Board[] Boards { get; } = Read<Board[]>("boards");
    public Feature[] Features { get; init; } = Read<Feature[]>("features");
    public ConductData Conduct { get; } = Read<ConductData>("penalties");
    public ReviewData Reviews { get; } = Read<ReviewData>("reviews");
    public GroupData Groups { get; init; } = Read<GroupData>("groups");
    public GroupSymbols Symbols { get; } = new();
    public Reason[] Reasons { get; } = Read<Reason[]>("reasons");
    public Subject[] Subjects { get; } = Read<Subject[]>("tickets");
    public TipData Tips { get; } = Read<TipData>("tips");
    public News[] News { get; } = Read<News[]>("news");
    public WarningData Warnings { get; } = Read<WarningData>("warnings");
    public FilterData Filters { get; init; } = Read<FilterData>("filters");

    /// <summary>Changes with the words, so that phones notice that theirs are old.</summary>
    public string FilterVersion => field ??= Secret.Hash(string.Join('/', Filters.Words))[..8];

    public BundleData BundleData { get; init; } = Read<BundleData>("bundle");
    public string BundleVersion => $"{Version}.{BundleData.Version}";
    public CodeData Codes { get; init; } = Read<CodeData>("codes");
    public Link[] Links { get; } = Read<Link[]>("links");
    public Hint[] Hints { get; } = Read<Hint[]>("hints");
    public Flag[] Flags { get; } = Read<Flag[]>("flags");

    public ApiContent()
    {
        var urls = DataFile.Read<DataBaseUrls>("backend") ?? throw Missing("backend");
        (Paths, SupportKey) = (urls.Urls, urls.SupportKey);
        Items = DataFile.ReadFolder<ItemObject>("items").Values.ToDictionary(static item => item.ItemId);
        var people = new AssetBundle(Content.Root).People;
        Newcomers =
        [
            .. people.Where(person => Items[person.id].ItemClass is "Normal" or "Rare")
                .Select(static person => new Newcomer(person.id, person.gender, person.ToJson())),
        ];
        Regulars = people.ToDictionary(static person => person.id, static person => person.displayName);
    }

    static T Read<T>(string name) where T : class => DataFile.Read<T>($"services/{name}") ?? throw Missing(name);

    static InvalidDataException Missing(string name) => new($"Without \"{name}\" there is no API.");

    public string TitleOf(int reason) => Array.Find(Reasons, known => known.Id == reason)?.Title ?? "";

    /// <summary>The levels of all medals, lowest first, each with the score at which it begins.</summary>
    public IReadOnlyList<(int Medal, int Level, int Start)> Levels => field ??=
        [.. Medals.SelectMany(static (medal, at) => medal.Starts.Select((start, level) => (at + 1, level, start)))];

    public (int Medal, int Level, int Start) LevelOf(int score) => Levels.Last(level => level.Start <= score);

    /// <summary>The definitions of outfits, emojis and items in one file, with all pictures.</summary>
    public byte[] Bundle => bundle.Value;

    readonly Lazy<byte[]> bundle = new(Pack);

    static readonly (string Folder, string Ending)[] packed =
        [("items", ".json"), ("outfits", ".json"), ("emojis", ".json"), ("pictures", ".svg"), ("pictures", ".png")];

    static byte[] Pack()
    {
        using var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create))
            foreach (var (folder, ending) in packed)
                foreach (var name in Content.Names(folder, ending))
                    zip.CreateEntryFromFile(Content.PathOf($"{folder}/{name}{ending}"), $"{folder}/{name}{ending}");
        return memory.ToArray();
    }
}
