/*
 * Runs small scripts in a simulated match to check the hooks of buffs and triggers: vetoing a
 * death, a vote or a defence, and reacting to night events. xUnit constructs the class anew for
 * each test, so each has its own Night, whose scripts include the four buffs declared here. Tests
 * give a buff or run an instruction on a role's player, move the match on with Reach or the clock,
 * and compare the living, the states or the text that Notes gathers.
 */
using Tarnwick.Scenes.Scripts;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>Features for future scripted roles, tested by small scripts that no present role has.</summary>
public class NextRoleTests
{
    /// <summary>
    /// Static initialisers run in textual order, so core must stay above the fields built from it.
    /// </summary>
    static readonly Getter<SceneObject?> core = new GetGameObjectGetCoreVariables();
    static readonly Setter<string> noted = core.Variable<string>("Noted");
    static readonly Getter<string> target = new GetStringGetControllerIdFromEntity(Script.Target);

    sealed class No : Condition
    {
        protected override bool Run(ScriptArgs args) => false;
    }

    /// <summary>
    /// The components are made inside the delegate, so each call of it gives new ones that share no
    /// state with an earlier copy.
    /// </summary>
    static Template<Buff> Buff(string name, Func<Buff> buff) => new(name, () => new() { Components = [new LocalNameVariables(), buff()] });

    /// <summary>
    /// Reads the variable when the instruction runs, then appends a space and the word. The first
    /// note turns an empty text into " defended", which is why expected texts begin with a space.
    /// </summary>
    static Instruction Notes(string what) => noted.Becomes(Script.Text($"{noted} {what}"));

    static readonly Template<Buff>
        shield = Buff("Buff-Shield", static () => new() { m_BeforeDieCondition = [new No()] }),
        amulet = Buff("Buff-Amulet", static () => new() { m_OnTurnedVote = [new No()] }),
        advocate = Buff("Buff-Advocate", static () => new() { m_DefenceCondition = [new No()], m_DefenceInteraction = [Notes("defended")] }),
        diary = Buff("Buff-Diary", static () => new()
        {
            m_BeforeCallTriggerInteraction = [Notes("before")], m_ImpactAbility = [Notes("hit")], m_UseImpactInteractionAbility = [Notes("used")],
            m_OnNightPhaseCompleteInstrcution = [Notes("morning")],
        });

    static readonly MatchScripts scripts = ScriptedMatches.Find("Hybird")!;

    /// <summary>
    /// The with expression copies the record, so the shared scripts stay without the test buffs.
    /// </summary>
    readonly Night night = new(scripts with { Buffs = [.. scripts.Buffs, shield, amulet, advocate, diary] });

    void Give(string role, Template<Buff> buff) => night.Run(role, new InstructionAddBuffToEntity { m_Entity = Script.Target, m_Buff = buff });

    string Noted()
    {
        var text = "";
        night.Evening.Table.Server.Do(() => text = noted.Get(new()));
        return text;
    }

    [Fact]
    public void AWaitingScriptKeepsItsTarget()
    {
        var server = night.Evening.Table.Server;
        // Night.Run moves the clock by 0.5 seconds, so the second death comes while the first run
        // still waits its one second. MayOverlap lets both go on, and each must append its own
        // victim; with a shared target the second ID would appear twice.
        server.Do(() => server.Scenes.Active!.Add(new SceneObject("Mourning")
        {
            Components = [new Trigger { Event = new EventOnPlayerDie(), MayOverlap = true,
                Instructions = [new WaitSeconds(1), noted.Becomes(Script.Text($"{noted} {target}"))] }],
        }));
        night.Evening.Table.Clock.Run(.1);
        foreach (var role in new[] { "Doctor", "Detective" }) night.Run(role, new InstructionKillPlayer { m_Entity = Script.Target });
        night.Evening.Table.Clock.Run(2);
        Assert.Equal($" {night.Roles["Doctor"]} {night.Roles["Detective"]}", Noted());

        // In the morning, both are announced.
        var told = new List<string>();
        var phone = night.Phone("Joker").Process;
        phone.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest popup) => told.AddRange(popup.RTexts)));
        Assert.True(night.Evening.Reach("Talk"));
        var names = new[] { "Doctor", "Detective" }.Select(role => night.Evening.Table.Ask(new MasterJobGetPlayer(night.Roles[role])).Player!.DisplayName);
        Assert.Contains($"دیشب {string.Join(" و ", names)} از میان ما رفتند.", told);
        Assert.Empty(night.Evening.Table.Errors);
    }

    [Fact]
    public void ABuffAgainstDeathDoesNotPreventAVoteOut()
    {
        Give("Doctor", shield);
        Give("Detective", shield);
        night.Do("Godfather Shot Doctor");
        Assert.True(night.Evening.Reach("Talk"));
        Assert.Contains(night.Roles["Doctor"], night.Evening.Living);

        night.Evening.Votes = new() { [night.Roles["Doctor"]] = 6 };
        // The shield stopped the shot, but this job and the vote kill in spite of
        // m_BeforeDieCondition, as both IsDead checks show.
        night.Evening.Table.Ask(new MasterJobRemovePlayer(night.Roles["Detective"], night.Evening.Entity(night.Roles["Detective"])));
        Assert.True(night.Player("Detective").FindWorker<WorkerDie>()!.IsDead);
        Assert.True(night.Evening.Reach("Night"));
        Assert.DoesNotContain(night.Roles["Doctor"], night.Evening.Living);
        Assert.True(night.Player("Doctor").FindWorker<WorkerDie>()!.IsDead);
    }

    [Fact]
    public void BuffsCanDecideWhoIsVotedOnAndDefendsHimself()
    {
        Give("Doctor", amulet);
        Give("Detective", advocate);
        night.Evening.Votes = new() { [night.Roles["Doctor"]] = 6, [night.Roles["Detective"]] = 6 };
        Assert.True(night.Evening.Reach("Vote"));
        Assert.True(night.Evening.Reach("Night"));
        // Both players had six votes, yet neither gets a defence: the amulet's condition refuses
        // the vote on Doctor, and the advocate's refuses the defence and runs its note once.
        Assert.DoesNotContain("Defence", night.Evening.States);
        Assert.Equal(" defended", Noted());
        Assert.Empty(night.Evening.Table.Errors);
    }

    [Fact]
    public void BuffsAreNotifiedOfNightEvents()
    {
        Give("Detective", diary);
        Give("Silencer", diary);
        night.Do("Detective Inquiry Silencer");
        Assert.True(night.Evening.Reach("Talk"));
        // Both players hold the diary, yet the three hooks of the ability write once each, while
        // the morning hook writes once per holder.
        Assert.Equal(" before hit used morning morning", Noted());
    }

    [Fact]
    public void ADeathByDayEndsTheSpeechAndCanEndTheMatch()
    {
        var evening = night.Evening;
        Assert.True(evening.Reach("Talk"));
        evening.Table.Clock.Run(10);
        var speaker = evening.Speaker!;
        // Roles holds just the roles that a single player has. If a simple citizen speaks,
        // FirstOrDefault yields a pair with a null key, and Name then enters the ID as its own key
        // so that Run can look it up.
        night.Run(night.Roles.FirstOrDefault(role => role.Value == speaker).Key ?? Name(speaker), new InstructionKillPlayer { m_Entity = Script.Target });
        evening.Table.Clock.Run(1);
        Assert.NotEqual(speaker, evening.Speaker);

        // The speaker killed above may have been one of these two, so the living are checked
        // first.
        foreach (var role in new[] { "Godfather", "Silencer" })
            if (evening.Living.Contains(night.Roles[role])) night.Run(role, new InstructionKillPlayer { m_Entity = Script.Target });
        Assert.True(evening.Table.Clock.Until(() => evening.IsOver, 30));
        Assert.All(evening.Winners.Values, static winner => Assert.Equal(TeamNames.Citizen, winner));
        Assert.Empty(evening.Table.Errors);

        string Name(string id)
        {
            night.Roles[id] = id;
            return id;
        }
    }

    [Fact]
    public void MissingScriptPartsAreReportedAtTheStart()
    {
        var server = night.Evening.Table.Server;
        var spell = new Template<Ability>("Ability-Spell", static () => new() { Components = [new Ability()] });
        // The table Nights exists but lacks this row and column, which gives two messages; Days
        // does not exist and gives one.
        var next = scripts with { Tables = [new("Nights", [spell], [shield]), new("Days", [], [])] };
        server.Do(() => Assert.Empty(scripts.MissingNames()));
        server.Do(() => Assert.Equal(
            ["The table \"Nights\" has no row Ability-Spell.", "The table \"Nights\" has no column Buff-Shield.",
                "There is no table \"Days\"."], next.MissingNames()));
        Assert.Equal(["Duel", "Night-Use", "Self-Save", "Smoke"], scripts.AllStats().Select(static stat => stat.Name).Order());

        // The character object has no WorkerDie, so here the instruction must log an error instead
        // of quietly doing nothing.
        night.Run("Doctor", new InstructionKillPlayer { m_Entity = new GetGameObjectGetCharacterByControllerId(target) });
        Assert.Contains(night.Evening.Table.Errors, static error => error.Contains("needs a WorkerDie"));
    }
}
