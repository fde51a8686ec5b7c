namespace Tarnwick.Match.Systems;

/// <summary>At whom an ability can be aimed. The phone offers them, and the server takes no others.</summary>
public sealed class AbilityTargetSelectionInfo
{
    /// <summary>Under which names a use says whom it is aimed at.</summary>
    public IReadOnlyList<string> playerKeys { get; init; } = [WorkerAbility.Target];

    /// <summary>Under which names it says a role, such as one that has to be guessed.</summary>
    public IReadOnlyList<string> roleKeys { get; init; } = [];

    public Getter<bool> castSelf { get; init; } = false;
    public Getter<bool> castLivingOnes { get; init; } = false;
    public Getter<bool> castDeadOnes { get; init; } = false;

    // Whether those of one's own circle are out of the question.

    public Getter<bool> IgnoreTeam { get; init; } = false;
    public Getter<bool> IgnoreGroup { get; init; } = false;

    /// <summary>So are those who have a buff of this type.</summary>
    public Getter<string> IgnoreReveal { get; init; } = "";

    // What is aimed at a role and not at a player.

    public Getter<bool> includesSelfRole { get; init; } = false;

    /// <summary>Only roles that the match's deck has.</summary>
    public Getter<bool> inGameRoles { get; init; } = false;
    public IReadOnlyList<CharacterNames> ignoreRoles { get; init; } = [];

    /// <summary>Roles of these circles are out of the question.</summary>
    public IReadOnlyList<BelongsListInfo> filterBelongs { get; init; } = [];

    /// <summary>The ids of those at whom this copy of an ability can't be aimed.</summary>
    public static ListVariables? IgnoredBy(Ability ability) => ability.Object.Names()?.Get<SceneObject?>("Ignore-List-Local").List();

    /// <summary>Those of the players at whom one of them can aim his ability.</summary>
    public IEnumerable<Player> Among(IEnumerable<Player> players, Player holder, Ability ability)
    {
        var args = new ScriptArgs(holder.Entity.TargetObject, ability.Object);
        var (self, living, dead, reveal) = (castSelf.Get(args), castLivingOnes.Get(args), castDeadOnes.Get(args), IgnoreReveal.Get(args));
        HashSet<string> ignored =
        [
            .. IgnoredBy(ability)?.OfType<string>() ?? [], .. Ids(ability.Object.Names()?.Get<SceneObject?>("Ignore-List-Global")),
            .. IgnoreTeam.Get(args) ? Mates("Team") : [], .. IgnoreGroup.Get(args) ? Mates("Group") : [],
        ];
        return players.Where(player => !ignored.Contains(player.ConnectionId)
            && (self || player.ConnectionId != holder.ConnectionId)
            && (player.Entity.FindWorker<WorkerDie>() is { IsDead: true } ? dead : living)
            && !(reveal.Length > 0 && player.Entity.FindWorker<WorkerBuff>() is { } buffs
                && Array.Exists(buffs.GetAll(), buff => buffs.TypeOf(buff) == reveal)));

        IEnumerable<string> Mates(string circle) => Ids(holder.Entity.FindWorker<WorkerBelongs>()?.Find(circle)?.BelongsData);
    }

    /// <summary>Those of the match's roles at which a player can aim his ability.</summary>
    public IEnumerable<CharacterInformationObject> Among(MasterWorkerCharacterSetup setup, Player holder, string ownRole, Ability ability)
    {
        var args = new ScriptArgs(holder.Entity.TargetObject, ability.Object);
        var (self, inGame, team, group) = (includesSelfRole.Get(args), inGameRoles.Get(args), IgnoreTeam.Get(args), IgnoreGroup.Get(args));
        string[] ignored = [.. ignoreRoles.Select(static role => role.ToString()), .. Ids(ability.Object.Names()?.Get<SceneObject?>("Role-Ignore-List"))];
        var filtered = filterBelongs.Select(circle => (circle.m_Id.Get(args), circle.m_Name.Get(args))).ToHashSet();
        var own = holder.Entity.FindWorker<WorkerBelongs>();
        return setup.allRolesInSetup.Where(role => !ignored.Contains(role.characterName.ToString())
            && (self || role.characterName.ToString() != ownRole)
            && (!inGame || setup.GetDeckRoles().Contains(role.characterName))
            && !IsOut("Group", role.belongGroup, group) && !IsOut("Team", role.belongTeam, team));

        bool IsOut(string circle, string name, bool withOwn) => filtered.Contains((circle, name)) || withOwn && own?.FindBelongs(circle, name) is not null;
    }

    static IEnumerable<string> Ids(SceneObject? list) => list.List()?.OfType<string>() ?? [];
}

/// <summary>A circle of players, as an ability names it.</summary>
public sealed record BelongsListInfo(Getter<string> m_Id, Getter<string> m_Name);
