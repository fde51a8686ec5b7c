namespace Tarnwick.Scenes.Scripts;

/// <summary>
/// An ability for the night. Its owner chooses a player, and at dawn all uses are weighed against each other. Each use carries instructions for every possible
/// outcome, which run with the use as self.
/// </summary>
sealed class NightPower
{
    /// <summary>Limits each player to one ability a night.</summary>
    static readonly Stat nightUse = new() { Name = "Night-Use", type = "Night" };

    /// <summary>Marks the chosen player until dawn, for the one who chose him, and for his whole group if its members see each other's targets.</summary>
    public static readonly Template<Buff> Chosen = new("Buff-Chosen", static () => new()
    {
        Components =
        [
            new LocalNameVariables(),
            new Buff { Type = "Until-Dawn", VisualType = Script.Target.Variable<string>("Source-Id"), Point = "Primary", Stackable = true },
        ],
    });

    public required string Id { get; init; }
    public required string DisplayName { get; init; }
    public required string Icon { get; init; }

    /// <summary>Place of the button.</summary>
    public string Point { get; init; } = "Primary";

    /// <summary>Players who can be chosen; null for an ability without target.</summary>
    public AbilityTargetSelectionInfo? Targets { get; init; }

    /// <summary>A stat that each use lowers by one, in addition to the night's one use.</summary>
    public Stat? Costs { get; init; }

    /// <summary>Further stats that the owner gets with the ability.</summary>
    public Stat[] Gives { get; init; } = [];

    /// <summary>Runs at once when the ability is used.</summary>
    public InstructionList OnUse { get; init; } = [];

    // Run at dawn, depending on the outcome. Even empty lists must exist, because a missing one stops the dawn.

    public InstructionList Execute { get; init; } = [];

    /// <summary>The target had a buff that blocked the ability.</summary>
    public InstructionList BuffFailed { get; init; } = [];

    /// <summary>Another ability used tonight blocked it.</summary>
    public InstructionList GlobalFailed { get; init; } = [];

    /// <summary>This use has cancelled another one, which is the target.</summary>
    public InstructionList InteractionSuccess { get; init; } = [];

    public InstructionList InteractionFailed { get; init; } = [];

    // Shared by the instructions for each outcome.

    public static readonly Getter<string> UserId = Script.Self.Variable<string>("Self-Controller-Id"), TargetId = Script.Self.Variable<string>("Target-Id");
    public static readonly Getter<SceneObject?> User = MatchWords.Player(UserId), Target = MatchWords.Player(TargetId);

    /// <summary>The user's role entity, which holds his abilities and stats.</summary>
    public static readonly Getter<SceneObject?> UsersRole = Script.Self.Variable<SceneObject?>("Self");

    /// <summary>Adds a score for the user, who is told at the end of the match.</summary>
    public static Instruction Earns(string ability, string what, double score, double limit) => new InstructionAddScoreToEntity
    {
        m_Entity = User, m_AbilityId = ability, m_ScoreId = what, m_ScoreValue = score, m_LimitScore = limit,
    };

    public static Instruction TellsUser(string popup) =>
        new InstructionAddNetworkPopupRequest { m_Group = "Ability", m_Name = popup, m_Audience = new GetSingleString(UserId) };

    /// <summary>The value of a stat, read with the role as self.</summary>
    public static Getter<double> Left(Stat stat) => new GetGameObjectGetStatValueFromEntity(Script.Self, stat.Name);

    public Template<Ability> Build() => new(Id, () =>
    {
        var names = new NameVariables();
        var ignored = new SceneObject("Ignored")
        {
            Components =
            [
                new LocalListVariables(),
                new NetworkLocalListVariables { m_Id = names.Variable<string>("Instance-Id"),
                    m_Audience = new GetSingleString(names.Variable<string>("Controller-Id")) },
            ],
        };
        names["Ignore-List-Local"] = ignored;
        return new() { Children = [ignored], Components = [new LocalNameVariables { Values = names }, Ability()] };
    });

    Ability Ability()
    {
        Stat[] spent = Costs is null ? [nightUse] : [nightUse, Costs];
        var owner = new GetStringGetControllerIdFromEntity(Script.Self);
        ConditionList canUse =
        [
            new ConditionIsStateEqualTo("Night"), MatchWords.Plays(owner), .. spent.Select(static stat => Left(stat).IsMoreThan(0)),
        ];
        return new()
        {
            type = "Night", displayName = DisplayName, icon = Icon, point = Point, primaryStat = Costs ?? nightUse, targetSelection = Targets,
            OnEnquipInstructions =
                [.. spent.Concat(Gives).Select(stat =>
                    new InstructorAddStatEntity { m_Entity = Script.Self, Stat = stat, m_Audience = new GetSingleString(owner) })],
            enablingCondition = canUse, conditionUse = canUse,
            trigger = new("Use", Use),
            triggerBranch =
            [
                .. spent.Select(static stat => new InstructorDecreaseValueStatEntity { m_Entity = Script.Self, m_StatId = stat.Name, m_From = 1 }),
                new InstructionAddBuffToEntity
                {
                    m_Entity = MatchWords.Player(Script.Target.Variable<string>("Target-Id")), m_Buff = Chosen, m_SourceId = Id,
                    m_Audience = new GetStringListBelongsPlayersByFilter(new GetGameObjectGetBelongsByIdFromEntity(MatchWords.Player(owner), "Group"), owner),
                },
                new InstructionListVariableInsertGameObject { m_List = Core.Uses, m_GameObject = Script.Target },
                new InstructionListVariableInsertGameObject { m_List = Core.AllUses, m_GameObject = Script.Target },
                new InstructorRunTriggerAbilityAction(Script.Target, "Use"),
            ],
        };
    }

    SceneObject Use()
    {
        var names = new NameVariables();
        SceneObject[] lists =
        [
            List("Use", OnUse), List("Execute", Execute), List("Buff-Failed", BuffFailed), List("Global-Failed", GlobalFailed),
            List("Interaction-Success", InteractionSuccess), List("Interaction-Failed", InteractionFailed),
        ];
        foreach (var list in lists) names[list.Name] = list;
        return new() { Children = lists, Components = [new LocalNameVariables { Values = names }] };

        static SceneObject List(string name, InstructionList instructions) => new(name) { Components = [new Actions { Instructions = instructions }] };
    }
}
