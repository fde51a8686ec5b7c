namespace Tarnwick.Scenes.Scripts;

/// <summary>Variables in which scripts keep the state of the match. Phones mirror them, except the secret ones.</summary>
static class Core
{
    const string Secrets = "Secrets";

    static readonly string[] lists = ["All-Uses", "Uses", "Counting", "Exposed", "Everybody", "Speakers", "Accused", "Condemned", "Fallen",
        "Duellists", "Addons"];
    static readonly Getter<SceneObject?> variables = new GetGameObjectGetCoreVariables(), secrets = variables.Child(Secrets);

    public static readonly Setter<double>
        NightCount = variables.Variable<double>("Night-Count"),
        SpeakingHeadType = variables.Variable<double>(nameof(DeckInformationSettings.SpeakingHeadType)),
        SpeakTime = variables.Variable<double>(nameof(DeckInformationSettings.SpeakTime)),
        NightTime = variables.Variable<double>(nameof(DeckInformationSettings.NighPhaseTime)),
        DefenceShare = variables.Variable<double>(nameof(DeckInformationSettings.DefenceVotePercent)),
        ExitShare = variables.Variable<double>(nameof(DeckInformationSettings.ExitVotePercent)),
        Seats = variables.Variable<double>("Seats");

    /// <summary>Names of the add-ons with which the match starts. A deck that has some replaces them.</summary>
    public static readonly Setter<List<string>> DeckAddons = variables.Variable<List<string>>(nameof(DeckInformation.Addons));

    /// <summary>The winning group; empty until the match is won. Phones get it only with the result.</summary>
    public static readonly Setter<string> Winner = variables.Variable<string>("Winner-Group");

    /// <summary>The player who may speak after the speaker.</summary>
    public static readonly Setter<string> Challenger = variables.Variable<string>("Challenger");

    public static readonly Condition IsWon = !Winner.Is("");

    // Secret variables, never sent to phones.

    /// <summary>The player who leaves the game by the city's vote; empty for nobody.</summary>
    public static readonly Setter<string> Out = secrets.Variable<string>("Out");

    /// <summary>The first speaker of the last round.</summary>
    public static readonly Setter<string> LastHead = secrets.Variable<string>("Last-Head");
    public static readonly Setter<double> Turn = secrets.Variable<double>("Turn");

    /// <summary>The player whose turn it is in the list that a script works through.</summary>
    public static readonly Setter<string> Next = secrets.Variable<string>("Next");

    /// <summary>Uses of abilities this night: all, those still to be judged, and those that take effect.</summary>
    public static readonly Getter<ListVariables?> AllUses = List("All-Uses"), Uses = List("Uses"), Counting = List("Counting");

    /// <summary>Players of the Mafia whom the detective has found.</summary>
    public static readonly Getter<ListVariables?> Exposed = List("Exposed");
    public static readonly Getter<ListVariables?> Everybody = List("Everybody"), Speakers = List("Speakers"), Accused = List("Accused"),
        Condemned = List("Condemned");

    /// <summary>Players who have died since nightfall.</summary>
    public static readonly Getter<ListVariables?> Fallen = List("Fallen");

    /// <summary>Players who have to defend themselves today regardless of votes.</summary>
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

    /// <summary>Stores the deck's settings for the scripts.</summary>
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

/// <summary>Seconds, shortened as the deck says.</summary>
sealed class Paced(float seconds, float least = 1) : Getter<double>
{
    protected override double Read(ScriptArgs args) => Pace.Of(seconds, least);
    public override string ToString() => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{seconds}");
}
