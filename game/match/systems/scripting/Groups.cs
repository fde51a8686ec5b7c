namespace Tarnwick.Match.Systems;

/// <summary>Creates the groups and teams of the roles that were dealt, and adds each player to his own. Only he is told.</summary>
public sealed class InstructorCreateBelongs : WorkerInstruction<MasterWorkerBelongs>
{
    public const string GROUP_ID = "Group", TEAM_ID = "Team";

    // The new circles, in the order of their "Sort" variable.

    public Getter<ListVariables?>? m_CollectGroup { get; init; }
    public Getter<ListVariables?>? m_CollectTeam { get; init; }
    public override string Title => "Create an Add Belongs To Entities";

    protected override void Run(MasterWorkerBelongs belongs, ScriptArgs args)
    {
        var roles = MatchSystem.Find<MasterWorkerCharacters>()?.GetCharacterEntities() ?? [];
        var known = belongs.GetAllBelongs();
        // Sorted, because phones are told of them in this order. In that of the seats, the side of player 1 would come first.
        belongs.CreateBelongs(roles.SelectMany(static role => CirclesOf(role.Character))
            .OrderBy(static circle => RuntimeBelongs.KeyOf(circle.Id, circle.Name), StringComparer.Ordinal));
        var created = belongs.GetAllBelongs().Except(known).Select(static circle => circle.BelongsData)
            .OrderBy(static circle => Math.Round(circle.Names()?.Get<double>("Sort") ?? 0)).ToLookup(static circle => circle.Names()?.Get<string>("Id"));
        m_CollectGroup?.Get(args)?.Fill(created[GROUP_ID]);
        m_CollectTeam?.Get(args)?.Fill(created[TEAM_ID]);

        foreach (var role in roles)
        {
            if (Roster.Find(role.ControllerId)?.Entity is not { } player) continue;
            foreach (var (id, name) in CirclesOf(role.Character))
                if (belongs.FindBelongs(id, name) is { } circle) player.FindWorker<WorkerBelongs>()?.Add(circle, [player.ControllerId]);
            foreach (var (id, name) in Circles(role.Character.belongGroupOnlyAudience, role.Character.belongTeamOnlyAudience))
                belongs.FindBelongs(id, name)?.BelongsData.List()?.Add(player.ControllerId);
        }
    }

    static IEnumerable<BelongsCreateInfo> CirclesOf(CharacterInformationObject role) =>
        Circles([role.belongGroup], role.belongTeamAdditive.Append(role.belongTeam));

    static IEnumerable<BelongsCreateInfo> Circles(IEnumerable<string> groups, IEnumerable<string> teams) =>
        groups.Select(static name => new BelongsCreateInfo(GROUP_ID, name)).Concat(teams.Select(static name => new BelongsCreateInfo(TEAM_ID, name)))
            .Where(static circle => circle.Name.Length > 0);
}

public sealed class InstructorAddBelongsEntity : EntityInstruction<WorkerBelongs>
{
    public required Getter<string> m_BelongsId { get; init; }
    public required Getter<string> m_BelongsName { get; init; }
    public Getter<List<string>> m_Audience { get; init; } = new List<string>();
    public override string Title => $"Add Belongs: {m_BelongsId} , {m_BelongsName} To Entity: {m_Entity}";

    protected override void Run(WorkerBelongs circles, ScriptArgs args)
    {
        if (MatchSystem.Find<MasterWorkerBelongs>()?.FindBelongs(m_BelongsId.Get(args), m_BelongsName.Get(args)) is { } circle)
            circles.Add(circle, m_Audience.Ids(args));
    }
}

public sealed class InstructionRemoveBelongsEntity : EntityInstruction<WorkerBelongs>
{
    public required Getter<string> m_BelongsId { get; init; }
    public required Getter<string> m_BelongsName { get; init; }
    public override string Title => $"Remove Belongs: {m_BelongsId} , {m_BelongsName} To Entity: {m_Entity}";
    protected override void Run(WorkerBelongs circles, ScriptArgs args) => circles.Remove(m_BelongsId.Get(args), m_BelongsName.Get(args));
}

public sealed class InstructorRemoveAllBelongs : EntityInstruction<WorkerBelongs>
{
    public override string Title => $"Remove All Belongs From Entity: {m_Entity}";

    protected override void Run(WorkerBelongs circles, ScriptArgs args)
    {
        foreach (var circle in circles.GetAll().Reverse()) circles.Remove(circle.Id, circle.Name);
    }
}

/// <summary>Fills a list with the match's groups, and on request its teams.</summary>
public sealed class InstructionCollectBelongs : ListInstruction
{
    public Getter<bool> m_Consolidation_Teams { get; init; } = false;

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        var withTeams = m_Consolidation_Teams.Get(args);
        list.Fill((MatchSystem.Find<MasterWorkerBelongs>()?.GetAllBelongs() ?? [])
            .Where(circle => withTeams || circle.Id != InstructorCreateBelongs.TEAM_ID).Select(static circle => circle.BelongsData));
    }
}

// A circle's object carries its variables, and the list of those who follow it.

public sealed class GetGameObjectGetBelongs(Getter<string> id, Getter<string> name) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => MatchSystem.Find<MasterWorkerBelongs>()?.FindBelongs(id.Get(args), name.Get(args))?.BelongsData;
    public override string ToString() => $"Get Belongs {name}";
}

/// <summary>The first circle of a kind to which an entity belongs.</summary>
public sealed class GetGameObjectGetBelongsByIdFromEntity(Getter<SceneObject?> entity, Getter<string> id) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => entity.Worker<WorkerBelongs>(args)?.Find(id.Get(args))?.BelongsData;
    public override string ToString() => $"Get Belongs {id}";
}

public sealed class GetGameObjectGetBelongsFromEntity(Getter<SceneObject?> entity, Getter<string> id, Getter<string> name) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => entity.Worker<WorkerBelongs>(args)?.FindBelongs(id.Get(args), name.Get(args))?.BelongsData;
    public override string ToString() => $"Get Belongs {name}";
}

public sealed class ConditionEntityExistBelongs : EntityCondition<WorkerBelongs>
{
    public required Getter<string> m_BelongsId { get; init; }
    public required Getter<string> m_BelongsName { get; init; }
    public override string Summary => $"Is Belong Exist: => : {m_BelongsId} - {m_BelongsName}";
    protected override bool Run(WorkerBelongs circles, ScriptArgs args) => circles.FindBelongs(m_BelongsId.Get(args), m_BelongsName.Get(args)) is not null;
}

/// <summary>Whether an entity shares a circle of this kind with another one.</summary>
public sealed class ConditionContainEntityBelongs : EntityCondition<WorkerBelongs>
{
    public required Getter<SceneObject?> m_EntityContain { get; init; }
    public required Getter<string> m_BelongsId { get; init; }
    public override string Summary => $"Is Belong Contain: => : {m_Entity}";

    protected override bool Run(WorkerBelongs circles, ScriptArgs args) => m_EntityContain.Worker<WorkerBelongs>(args) is { } others
        && Array.Exists(circles.GetAll(), circle => circle.Id == m_BelongsId.Get(args) && others.FindBelongs(circle.Id, circle.Name) is not null);
}

/// <summary>Chooses the players who are told of a member's actions in a circle: everybody in it if its "Show-Ability" is true, otherwise only he.</summary>
public class GetStringListBelongsPlayersByFilter(Getter<SceneObject?> belongs, Getter<string> id) : Getter<List<string>>
{
    protected override List<string> Read(ScriptArgs args)
    {
        if (belongs.Get(args) is not { } circle || circle.Names() is not { } names || circle.List() is null) return [];
        return names.Get<bool>("Show-Ability") && IsShown(args) ? [.. belongs.List().Texts(args)] : [id.Get(args)];
    }

    protected virtual bool IsShown(ScriptArgs args) => true;
}

/// <summary>Tells the circle only about abilities of these types.</summary>
public sealed class GetStringListBelongsPlayersByAbilityFilter(
    Getter<SceneObject?> belongs, Getter<string> id, Getter<string> abilityType, params string[] includeAbilityType)
    : GetStringListBelongsPlayersByFilter(belongs, id)
{
    protected override bool IsShown(ScriptArgs args) => includeAbilityType.Contains(abilityType.Get(args));
}
