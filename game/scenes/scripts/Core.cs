namespace Tarnwick.Scenes.Scripts;

/// <summary>The variables by which the scripts of the match know how it stands. All phones mirror them, but for the secrets.</summary>
static class Core
{
    const string Secrets = "Secrets";

    static readonly string[] lists = ["All-Uses", "Uses", "Counting", "Exposed", "Everybody", "Speakers", "Accused", "Condemned", "Fallen", "Duellists", "Addons"];
    static readonly Getter<SceneObject?> thing = new GetGameObjectGetCoreVariables(), secrets = thing.Child(Secrets);

    public static readonly Setter<double>
        NightCount = thing.Variable<double>("Night-Count"),
        SpeakingHeadType = thing.Variable<double>(nameof(DeckInformationSettings.SpeakingHeadType)),
        SpeakTime = thing.Variable<double>(nameof(DeckInformationSettings.SpeakTime)),
        NightTime = thing.Variable<double>(nameof(DeckInformationSettings.NighPhaseTime)),
        DefenceShare = thing.Variable<double>(nameof(DeckInformationSettings.DefenceVotePercent)),
        ExitShare = thing.Variable<double>(nameof(DeckInformationSettings.ExitVotePercent)),
        Seats = thing.Variable<double>("Seats");

    /// <summary>The ids of the extra rules that the deck switches on.</summary>
    public static readonly Setter<List<string>> DeckAddons = thing.Variable<List<string>>(nameof(DeckInformation.Addons));

    /// <summary>The group that has won; empty while the match goes on. Phones hear of it with the result.</summary>
    public static readonly Setter<string> Winner = thing.Variable<string>("Winner-Group");

    /// <summary>Whoever may speak after the speaker.</summary>
    public static readonly Setter<string> Challenger = thing.Variable<string>("Challenger");

    public static readonly Condition IsWon = !Winner.Is("");

    // What no phone may know.

    /// <summary>Whoever is leaving the game by the city's vote; empty if nobody is.</summary>
    public static readonly Setter<string> Out = secrets.Variable<string>("Out");

    /// <summary>Who began to speak last.</summary>
    public static readonly Setter<string> LastHead = secrets.Variable<string>("Last-Head");
    public static readonly Setter<double> Turn = secrets.Variable<double>("Turn");

    /// <summary>Whose turn it is in the list that the script goes through.</summary>
    public static readonly Setter<string> Next = secrets.Variable<string>("Next");

    /// <summary>The uses of abilities this night: all of them, those that are still to be judged, and those that take effect.</summary>
    public static readonly Getter<ListVariables?> AllUses = List("All-Uses"), Uses = List("Uses"), Counting = List("Counting");

    /// <summary>The Mafia's people whom the detective has found.</summary>
    public static readonly Getter<ListVariables?> Exposed = List("Exposed");
    public static readonly Getter<ListVariables?> Everybody = List("Everybody"), Speakers = List("Speakers"), Accused = List("Accused"), Condemned = List("Condemned");

    /// <summary>Who has died since nightfall.</summary>
    public static readonly Getter<ListVariables?> Fallen = List("Fallen");

    /// <summary>Who has to defend himself today whatever the votes say.</summary>
    public static readonly Getter<ListVariables?> Duellists = List("Duellists");
    public static readonly Getter<ListVariables?> Addons = List("Addons");

    static Getter<ListVariables?> List(string name) => secrets.Child(name).List();

    public static SceneObject Make() => new("Variables-Core")
    {
        Components =
        [
            new TagGameObject { Tag = GetGameObjectGetCoreVariables.Tag },
            new LocalNameVariables { Values = { ["Night-Count"] = 0, [NetworkVariables.IgnoreParameters] = new List<string> { "Winner-Group" } } },
            new NetworkLocalNameVariables { Id = "Core" },
            new DeckSettingsVariables(),
        ],
        Children =
        [
            new(Secrets)
            {
                Components = [new LocalNameVariables()],
                Children = [.. lists.Select(static name => new SceneObject(name) { Components = [new LocalListVariables()] })],
            },
        ],
    };

    /// <summary>Writes what the match's deck sets, for the scripts to read.</summary>
    sealed class DeckSettingsVariables : Component
    {
        protected override void OnCreated() => MasterBroadcast.SubscripBroadcast(this, (DeckSettingsEvent told) =>
        {
            var (head, speak, night, defence, exit) = told.Settings;
            var args = new ScriptArgs();
            SpeakingHeadType.Set(head, args);
            SpeakTime.Set(speak, args);
            NightTime.Set(night, args);
            DefenceShare.Set(defence, args);
            ExitShare.Set(exit, args);
            if (told.Addons is [_, ..]) DeckAddons.Set([.. told.Addons], args);
        });

        protected override void OnDestroyed() => MasterBroadcast.RemoveListeners(this);
    }
}

/// <summary>Seconds as the match's deck would have them.</summary>
sealed class Paced(float seconds, float least = 1) : Getter<double>
{
    protected override double Read(ScriptArgs args) => Pace.Of(seconds, least);
    public override string ToString() => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{seconds}");
}
