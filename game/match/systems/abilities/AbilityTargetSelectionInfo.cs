namespace Tarnwick.Match.Systems;

/// <summary>Players who can be chosen as an ability's target. The phone offers them, and the server accepts no others.</summary>
public sealed class AbilityTargetSelectionInfo
{
    /// <summary>Keys under which a use names the chosen players.</summary>
    public IReadOnlyList<string> playerKeys { get; init; } = [WorkerAbility.Target];

    /// <summary>Keys under which a use names the chosen roles, as when a role is to be guessed.</summary>
    public IReadOnlyList<string> roleKeys { get; init; } = [];

    public Getter<bool> castSelf { get; init; } = false;
    public Getter<bool> castLivingOnes { get; init; } = false;
    public Getter<bool> castDeadOnes { get; init; } = false;

    // Whether players of the holder's own team or group are left out.

    public Getter<bool> IgnoreTeam { get; init; } = false;
    public Getter<bool> IgnoreGroup { get; init; } = false;

    /// <summary>Players with a buff of this type can't be chosen.</summary>
    public Getter<string> IgnoreReveal { get; init; } = "";

    // For abilities whose target is a role, not a player.

    public Getter<bool> includesSelfRole { get; init; } = false;

    /// <summary>Offers only roles of the match's deck.</summary>
    public Getter<bool> inGameRoles { get; init; } = false;
    public IReadOnlyList<CharacterNames> ignoreRoles { get; init; } = [];

    /// <summary>Roles of these teams and groups can't be chosen.</summary>
    public IReadOnlyList<BelongsListInfo> filterBelongs { get; init; } = [];

    /// <summary>Ids of the players who can't be chosen for this copy of an ability.</summary>
    public static ListVariables? IgnoredBy(Ability ability) => ability.Object.Names()?.Get<SceneObject?>("Ignore-List-Local").List();

    /// <summary>Players whom the holder can choose as target.</summary>
    public IEnumerable<Player> AllowedAmong(IEnumerable<Player> players, Player holder, Ability ability)
    {
        var args = new ScriptArgs(holder.Entity.TargetObject, ability.Object);
        var self = castSelf.Get(args);
        var living = castLivingOnes.Get(args);
        var dead = castDeadOnes.Get(args);
        var reveal = IgnoreReveal.Get(args);
        var leavers = MatchSystem.Find<MasterWorkerPlayers>()?.Leavers ?? [];
        HashSet<string> ignored =
        [
            .. IgnoredBy(ability)?.OfType<string>() ?? [], .. Ids(ability.Object.Names()?.Get<SceneObject?>("Ignore-List-Global")),
            .. IgnoreTeam.Get(args) ? GroupMembers("Team") : [], .. IgnoreGroup.Get(args) ? GroupMembers("Group") : [],
        ];
        return players.Where(player => !ignored.Contains(player.ConnectionId)
            && (self || player.ConnectionId != holder.ConnectionId)
            && (player.Entity.FindWorker<WorkerDie>() is { IsDead: true } ? dead : living && !leavers.Contains(player.UniqId))
            && !(reveal.Length > 0 && player.Entity.FindWorker<WorkerBuff>() is { } buffs
                && Array.Exists(buffs.GetAll(), buff => buffs.TypeOf(buff) == reveal)));

        IEnumerable<string> GroupMembers(string circle) => Ids(holder.Entity.FindWorker<WorkerBelongs>()?.Find(circle)?.BelongsData);
    }

    /// <summary>Roles that the holder can choose as target.</summary>
    public IEnumerable<CharacterInformationObject> AllowedAmong(MasterWorkerCharacterSetup setup, Player holder, string ownRole, Ability ability)
    {
        var args = new ScriptArgs(holder.Entity.TargetObject, ability.Object);
        var self = includesSelfRole.Get(args);
        var inGame = inGameRoles.Get(args);
        var team = IgnoreTeam.Get(args);
        var group = IgnoreGroup.Get(args);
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

/// <summary>A team or group, as an ability names it.</summary>
public sealed record BelongsListInfo(Getter<string> m_Id, Getter<string> m_Name);
