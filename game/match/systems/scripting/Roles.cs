namespace Tarnwick.Match.Systems;

/// <summary>A player's role entity. The player himself has another one.</summary>
public sealed class GetGameObjectGetCharacterByControllerId(Getter<string> id) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => MatchSystem.Find<MasterWorkerCharacters>()?.GetCharacterByUniqueId(id.Get(args))?.TargetObject;
    public override string ToString() => $"Find Character By{id}";
}

/// <summary>The first entity with a role.</summary>
public sealed class GetGameObjectGetCharacterByRole(CharacterNames role) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => MatchSystem.Find<MasterWorkerCharacters>()?.GetCharacterByRole(role)?.TargetObject;
    public override string ToString() => $"Find {role} Character";
}

/// <summary>The name of a role entity's role.</summary>
public sealed class GetStringGetRoleFromCharacter(Getter<SceneObject?> character) : Getter<string>
{
    protected override string Read(ScriptArgs args) => character.Get<EntityBaseCharacter>(args)?.Character.characterName.ToString() ?? "";
}

static class RoleBook
{
    /// <summary>Information about a role, if this match has it.</summary>
    public static CharacterInformationObject? Find(string role) =>
        MatchSystem.Find<MasterWorkerCharacterSetup>()?.allRolesInSetup.FirstOrDefault(known => known.characterName.ToString() == role);

    public static Picture? Icon(string? name) => name is { Length: > 0 } ? GameProcess.Current.The<Resources>().Get<Picture>(name) : null;
}

public sealed class GetSpriteGetCharacterIconByScriptableObject(Getter<string> role) : Getter<Picture?>
{
    protected override Picture? Read(ScriptArgs args) => RoleBook.Icon(RoleBook.Find(role.Get(args))?.icon);
}

public sealed class GetStringGetCharacterDisplayNameByRoleIdFromScriptableObject(Getter<string> role) : Getter<string>
{
    protected override string Read(ScriptArgs args) => RoleBook.Find(role.Get(args))?.displayName ?? "";
}

/// <summary>The "Group" or "Team" of a role.</summary>
public sealed class GetStringGetCharacterBelongsNameByRoleIdFromScriptableObject(Getter<string> role, Getter<string> belongsId) : Getter<string>
{
    protected override string Read(ScriptArgs args) => (belongsId.Get(args), RoleBook.Find(role.Get(args))) switch
    {
        ("Group", { } known) => known.belongGroup,
        ("Team", { } known) => known.belongTeam,
        _ => "",
    };
}

/// <summary>Stores what is known about a role.</summary>
public sealed class CollectRoleInformationFromScriptableObject : Instruction
{
    public required Getter<string> m_Role { get; init; }
    public Setter<string>? m_SetName { get; init; }
    public Setter<string>? m_SetDisplayName { get; init; }
    public Setter<string>? m_SetGroup { get; init; }
    public Setter<string>? m_SetTeam { get; init; }

    protected override void Run(ScriptArgs args)
    {
        if (RoleBook.Find(m_Role.Get(args)) is not { } role) return;
        m_SetName?.Set(role.characterName.ToString(), args);
        m_SetDisplayName?.Set(role.displayName, args);
        m_SetGroup?.Set(role.belongGroup, args);
        m_SetTeam?.Set(role.belongTeam, args);
    }
}

// Counting roles.

/// <summary>How many players were given a role, at the deal or later, with the dead.</summary>
public sealed class GetIntegerGetCharacterCountByRole(Getter<string> role) : Getter<double>
{
    protected override double Read(ScriptArgs args) =>
        MatchSystem.Find<MasterWorkerCharacters>()?.GetCharacterEntities().Count(entity => entity.Character.characterName.ToString() == role.Get(args)) ?? 0;
}

/// <summary>How many of the living players, or of the deck's roles, belong to a group; divided and rounded.</summary>
public sealed class GetNumberGetCharacterCountByFilter : Getter<double>
{
    public enum RoundingType { Up, Down }

    /// <summary>The smallest result, even when nobody is left.</summary>
    public Getter<double> m_Min { get; init; } = 1;
    public Getter<double> m_DivideTo { get; init; } = 1;

    /// <summary>Name of a <see cref="RoundingType"/>. With another one, the result is 0.</summary>
    public Getter<string> m_TypeRoundingOff { get; init; } = nameof(RoundingType.Down);

    /// <summary>The group's name.</summary>
    public required Getter<string> m_FilterByBelongsName { get; init; }

    /// <summary>Counts the deck's roles instead of the living players.</summary>
    public Getter<bool> m_StartupRole { get; init; } = false;

    public override string ToString() => $"Count of {m_FilterByBelongsName}";

    protected override double Read(ScriptArgs args)
    {
        if (MatchSystem.Find<MasterWorkerCharacterSetup>() is not { } setup || MatchSystem.Find<MasterWorkerCharacters>() is not { } characters)
        {
            GameProcess.Current.Log.Warning(ToString(), "Cant Find Master Worker Character Setup");
            return 0;
        }
        var (divisor, group) = (m_DivideTo.Get(args), m_FilterByBelongsName.Get(args));
        if (divisor is 0 or double.NaN || group is not { Length: > 0 } || !Enum.TryParse<RoundingType>(m_TypeRoundingOff.Get(args), true, out var rounding)) return 0;
        var count = m_StartupRole.Get(args)
            ? setup.GetDeckRoles().Count(role => RoleBook.Find(role.ToString())?.belongGroup == group)
            : Roster.All(alive: true).Count(player => characters.GetCharacterByUniqueId(player.ConnectionId)?.Character.belongGroup == group);
        var share = count / divisor;
        return Math.Max(rounding is RoundingType.Up ? Math.Ceiling(share) : Math.Floor(share), m_Min.Get(args));
    }
}

/// <summary>Whether a living player has this role.</summary>
public sealed class ConditionIsExistAndAliveExistAnyEntityCharacter(CharacterNames role) : Condition
{
    public override string Summary => "Is Exist And Alive Exist Any Entity Character";

    protected override bool Run(ScriptArgs args) => MatchSystem.Find<MasterWorkerCharacters>()?.GetCharacterEntities().Any(entity =>
        entity.Character.characterName == role && Roster.Find(entity.ControllerId)?.Entity.FindWorker<WorkerDie>() is { IsDead: false }) == true;
}

/// <summary>Whether everybody in a list of ids has this role. Players without a role are ignored.</summary>
public sealed class ConditionOnlyRoleExistInBelong(Getter<ListVariables?> belong, CharacterNames role) : Condition
{
    protected override bool Run(ScriptArgs args) => belong.Get(args) is { } ids && MatchSystem.Find<MasterWorkerCharacters>() is { } characters
        && ids.All(item => item is string id && (characters.GetCharacterByUniqueId(id) is not { } entity || entity.Character.characterName == role));
}

// Dealing roles.

public sealed class InstructionDealRoles : WorkerInstruction<MasterWorkerCharacters>
{
    public override string Title => "Dead Roles";
    protected override Task Run(MasterWorkerCharacters characters, ScriptArgs args, ScriptRun run) => characters.DealCharacters();
}

/// <summary>Gives a player another role; does nothing for an unknown one.</summary>
public sealed class InstructorChangeCharacter : WorkerInstruction<MasterWorkerCharacters>
{
    public required Getter<string> m_RoleId { get; init; }
    public required Getter<string> m_ControllerId { get; init; }
    public override string Title => "Change Role";

    protected override Task Run(MasterWorkerCharacters characters, ScriptArgs args, ScriptRun run) =>
        m_ControllerId.Get(args) is { } id && characters.GetCharacterByUniqueId(id) is not null && RoleBook.Find(m_RoleId.Get(args)) is { } role
            ? characters.ChangeCharacter(id, role.characterName, []) : Task.CompletedTask;
}
