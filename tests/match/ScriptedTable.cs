namespace Tarnwick.Tests.Match;

/// <summary>A table with small scripts, which records who is told what about them.</summary>
sealed class ScriptedTable
{
    static readonly Getter<SceneObject?> core = new GetGameObjectGetCoreVariables();

    public static readonly Setter<string> Failed = core.Variable<string>("Failed");

    /// <summary>Records the ability use for which it runs.</summary>
    sealed class Note(Getter<ListVariables?> list) : Instruction
    {
        protected override void Run(ScriptArgs args) => list.Get(args)!.Add(args.Target);
    }

    public static readonly Stat Shots = new() { Name = "Shots", max = 3, initializeValue = 2, type = "Night" };

    public static readonly Template<Buff> Mark = Buff("Mark", static () => new() { Stackable = true, Type = "Day" });
    public static readonly Template<Buff> Gag = Buff("Gag", static () => new()
    {
        HasTime = true, Time = 5, VisualType = "Silenced", Point = "Primary", m_Icon = "icons/microphone-off",
        m_MicOnCondition = [new No()], m_OnTurnedSpeak = [new No()],
    });
    public static readonly Template<Buff> Mask = Buff("Mask", static () => new() { VisualType = "Mark", Point = "Secondary", m_Icon = "icons/mask" });
    public static readonly Template<Buff> Shield = Buff("Shield", static () => new()
    {
        m_BeforeDieCondition = [new No()], m_DieInteraction = [Failed.Becomes("death")],
        m_UseAbilityCondition = [new No()], m_UseAbilityInteraction = [Failed.Becomes("use")],
    });

    /// <summary>Gives a stat, and keeps a list of players whom it can't hit again.</summary>
    public static readonly Template<Ability> Shot = new("Shot", static () =>
    {
        var names = new NameVariables();
        var ignored = new SceneObject("Ignored")
        {
            Components =
            [
                new LocalListVariables(),
                new NetworkLocalListVariables { m_Id = names.Variable<string>("Instance-Id"), m_Audience = new Just(names.Variable<string>("Controller-Id")) },
            ],
        };
        names["Ignore-List-Local"] = ignored;
        var shot = new Ability
        {
            type = "Night", displayName = "شلیک", point = "Primary", hasCoolDown = true, coolDown = 10,
            targetSelection = new() { castLivingOnes = true, IgnoreTeam = true },
            OnEnquipInstructions = [new GiveShots()],
            trigger = new("Use", static () => new() { Components = [new LocalNameVariables()] }),
            triggerBranch = [new Note(core.List())],
        };
        return new() { Children = [ignored], Components = [new LocalNameVariables { Values = names }, shot] };
    });

    /// <summary>Targets a player, together with the role that he may have.</summary>
    public static readonly Template<Ability> Guess = new("Guess", static () => new()
    {
        Components =
        [
            new LocalNameVariables(),
            new Ability
            {
                targetSelection = new() { castLivingOnes = true, inGameRoles = true, roleKeys = ["Role-Id"] },
                trigger = new("Use", static () => new() { Components = [new LocalNameVariables()] }),
                triggerBranch = [new Note(core.List())],
            },
        ],
    });

    sealed class Just(Getter<string> id) : Getter<List<string>>
    {
        protected override List<string> Read(ScriptArgs args) => [id.Get(args)];
    }

    sealed class GiveShots : Instruction
    {
        protected override void Run(ScriptArgs args)
        {
            var holder = args.Self!.Get<EntityObject>()!;
            holder.FindWorker<WorkerStat>()!.Add(Shots, [holder.ControllerId]);
        }
    }

    sealed class No : Condition
    {
        protected override bool Run(ScriptArgs args) => false;
    }

    static Template<Buff> Buff(string name, Func<Buff> buff) => new(name, () => new() { Components = [new LocalNameVariables(), buff()] });

    static readonly MatchScripts scripts = new()
    {
        Objects =
        [
            new("Core", static () => new("Core")
            {
                Components =
                [
                    new TagGameObject { Tag = GetGameObjectGetCoreVariables.Tag },
                    new LocalNameVariables { Values = { ["IgnoreParameters"] = new List<string> { "Secret" }, ["Day"] = 1 } },
                    new LocalListVariables(),
                    new NetworkLocalNameVariables { Id = "Core" },
                ],
            }),
        ],
        Stats = [Shots],
        Buffs = [Mark, Gag, Mask, Shield],
        Abilities = [Shot, Guess],
        Belongs = new Dictionary<BelongsCreateInfo, Template>
        {
            [new("Team", "Night")] = new("Night", static () => new()
            {
                Components = [new LocalNameVariables { Values = { ["Sync-Local-List"] = true } }, new LocalListVariables()],
            }),
        },
        Addons =
        [
            new("Extra", static () => new()
            {
                Components =
                [
                    new LocalNameVariables(), new LocalListVariables(),
                    new Addon
                    {
                        InitAudience = [new Add("player-2")], Execute = [Script.Self.Variable<double>("Runs").Becomes(1)],
                        ReceiveCommand = [Failed.Becomes(Script.Target.Variable<string>("Says"))],
                    },
                ],
            }),
        ],
    };

    sealed class Add(string id) : Instruction
    {
        protected override void Run(ScriptArgs args) => args.Self.List()!.Add(id);
    }

    /// <param name="watched">Number of a phone that is drawn.</param>
    public ScriptedTable(int players = 4, int? watched = null)
    {
        Table = new(players, scripts: scripts);
        if (watched is { } seen) Table.Phones[seen].Process.Run(static () => GameProcess.Current.The<Screen>());
        Table.JoinAll();
        Table.Ask(new MasterJobStartTimer(1, TimerTag.PreGame));
        Table.Clock.Run(2);
        Table.Network.Sent.Add(sent =>
        {
            if (sent.From != Table.Server) return;
            foreach (var message in SentMessages.Read(sent.Bytes))
                if (message is HoldingMessage or BelongsMessage or AddonMessage or VariablesMessage or MessageHyBirdScoreAdded or MessageHyBirdScoreRemoved)
                    Told.Add(sent.To.Name);
        });
    }

    public Table Table { get; }

    /// <summary>Phones to which the server has sent anything that scripts gave or changed.</summary>
    public List<string> Told { get; } = [];

    public IEntity Player(string id) => Table.Ask(new MasterJobGetPlayer(id)).Player!.Entity;
    public IEntity Role(string id) => Table.Ask(new MasterJobFindEntityCharacter(id)).Entity!;

    public void Do(Action act)
    {
        Table.Server.Do(act);
        Table.Clock.Run(.5);
    }

    /// <summary>The worker of the same entity on a phone.</summary>
    public T? WorkerOn<T>(int phone, IEntity entity) where T : BaseEntityWorker =>
        Table.Phones[phone].Process.Scenes.All<EntityObject>().FirstOrDefault(other => other.EntityId == entity.EntityId)?.FindWorker<T>();

    public static SceneObject Core(GameProcess process) =>
        process.Scenes.All<TagGameObject>().First(static tag => tag.Tag == GetGameObjectGetCoreVariables.Tag).Object;
}
