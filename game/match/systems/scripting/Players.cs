using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>Finds seated players for scripts.</summary>
static class Roster
{
    public static Player? Find(string id) => MatchSystem.Find<MasterWorkerPlayers>()?.GetPlayerByUniqId(id);
    public static Player[] All(bool alive) => MatchSystem.Find<MasterWorkerPlayers>()?.GetAllPlayers(alive) ?? [];
    public static Player[] WatchMen() => MatchSystem.Find<MasterWorkerPlayers>()?.GetAllWatchMen() ?? [];
    public static IEnumerable<string> Ids(this IEnumerable<Player> players) => players.Select(static player => player.ConnectionId);
}

// Finding players.

/// <summary>A player's figure, by his id. His role has an object of its own.</summary>
public sealed class GetGameObjectFindPlayerObjectByUniqId(Getter<string> id) : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => Roster.Find(id.Get(args))?.Entity.TargetObject;
    public override string ToString() => $"Find of {id}";
}

public sealed class GetStringGetControllerIdFromEntity(Getter<SceneObject?> entity) : Getter<string>
{
    protected override string Read(ScriptArgs args) => entity.Get<EntityObject>(args)?.ControllerId ?? "";
    public override string ToString() => $"{entity}";
}

/// <summary>The player of this phone.</summary>
public sealed class GetStringGetMyUniqId : Getter<string>
{
    protected override string Read(ScriptArgs args) => PublicData.Instance.dataHandler.Text(PublicDataKeys.OwnerId);
}

public sealed class GetStringGetPlayerDisplayNameByControllerId(Getter<string> id) : Getter<string>
{
    protected override string Read(ScriptArgs args) => Roster.Find(id.Get(args))?.DisplayName ?? "";
}

/// <summary>The number of living players.</summary>
public sealed class GetIntegerGetPlayersCount : Getter<double>
{
    protected override double Read(ScriptArgs args) => Roster.All(alive: true).Length;
}

/// <summary>How often a player may save himself: at least once, and more often the more players live.</summary>
public sealed class GetNumberAdaptiveSelfSaveFormula : Getter<double>
{
    public Getter<double> m_Max { get; init; } = 2;
    public Getter<double> m_DivideTo { get; init; } = 5;
    public Getter<bool> m_RoundUp { get; init; } = false;

    protected override double Read(ScriptArgs args)
    {
        if (MatchSystem.Find<MasterWorkerPlayers>() is not { } players) return 0;
        var share = players.GetAllPlayers(alive: true).Length / m_DivideTo.Get(args);
        return Math.Max(1, Math.Min(m_RoundUp.Get(args) ? Math.Ceiling(share) : Math.Floor(share), m_Max.GetInt(args)));
    }
}

// Lists of players.

/// <summary>Everybody at the table: players and moderators, with the dead.</summary>
public sealed class GetStringListAllPlayers : Getter<List<string>>
{
    protected override List<string> Read(ScriptArgs args) => [.. Roster.All(alive: false).Ids(), .. Roster.WatchMen().Ids()];
}

/// <summary>The living players.</summary>
public sealed class GetStringListBelongPlayers : Getter<List<string>>
{
    protected override List<string> Read(ScriptArgs args) => [.. Roster.All(alive: true).Ids()];
}

/// <summary>Fills a list with everybody at the table.</summary>
public sealed class InstructionCollectAllPlayers : ListInstruction
{
    public override string Title => "Collect All Players Id";
    protected override void Run(ListVariables list, ScriptArgs args) => list.Fill(new GetStringListAllPlayers().Get(args));
}

public sealed class InstructionCollectPlayers : ListInstruction
{
    public Getter<bool> m_OnlyAlives { get; init; } = true;
    public override string Title => $"Collect Players Id  (Alive = {m_OnlyAlives})";
    protected override void Run(ListVariables list, ScriptArgs args) => list.Fill(Roster.All(m_OnlyAlives.Get(args)).Ids());
}

/// <summary>Fills a list with the players' figures.</summary>
public sealed class InstructionCollectPlayerEntities : ListInstruction
{
    public Getter<bool> m_OnlyAlives { get; init; } = true;
    public override string Title => $"Collect Players Entities  (Alive = {m_OnlyAlives})";

    protected override void Run(ListVariables list, ScriptArgs args) =>
        list.Fill(Roster.All(m_OnlyAlives.Get(args)).Select(static player => player.Entity.TargetObject));
}

/// <summary>Takes the dead out of a list of ids.</summary>
public sealed class InstructionFilterDeadPlayers : ListInstruction
{
    public override string Title => "Filter Id List By Deads";

    protected override void Run(ListVariables list, ScriptArgs args) =>
        list.Fill([.. list.Where(static item => !(item is string id && Roster.Find(id)?.Entity.FindWorker<WorkerDie>() is { IsDead: true }))]);
}

// Life and death.

/// <summary>Kills a player and takes him out of the game, unless something saves him.</summary>
public sealed class InstructionKillPlayer : EntityInstruction<WorkerDie>
{
    /// <summary>Kills him even if something could save him, as when the city has voted him out.</summary>
    public Getter<bool> m_IsDecided { get; init; } = false;
    public override string Title => $"Kill Player = {m_Entity}";

    protected override Task Run(WorkerDie life, ScriptArgs args, ScriptRun run) => life.Die() || m_IsDecided.Get(args) && !life.IsDead
        ? MasterJobManager.DoJob(new MasterJobRemovePlayer(life.Entity.ControllerId, life.Entity.EntityId))
        : Task.CompletedTask;
}

public sealed class ConditionIsEntityExist(Getter<SceneObject?> entity) : Condition
{
    protected override bool Run(ScriptArgs args) => entity.Get<EntityObject>(args) is not null;
}

public sealed class ConditionIsAliveExistEntity : EntityCondition<WorkerDie>
{
    protected override bool Run(WorkerDie life, ScriptArgs args) => !life.IsDead;
}

public sealed class ConditionIsEntityDead : EntityCondition<WorkerDie>
{
    protected override bool Run(WorkerDie life, ScriptArgs args) => life.IsDead;
}

/// <summary>Whether a player is away from the table. Unknown players count as away.</summary>
public sealed class ConditionIsPlayerDisconnected : EntityCondition<WorkerPlayerStats>
{
    protected override bool WithoutWorker => true;
    protected override bool Run(WorkerPlayerStats stats, ScriptArgs args) => stats.GetStatsValues("DC") != 0;
}

// Voice.

/// <summary>Sets whether a player can speak and hear.</summary>
public sealed class InstructionSetEntityCommunications : EntityInstruction<WorkerCommunicate>
{
    public required Getter<bool> m_Microphone { get; init; }
    public required Getter<bool> m_Speaker { get; init; }
    public override string Title => $"Set Player {m_Entity} Communication: {m_Microphone}";

    protected override async Task Run(WorkerCommunicate voice, ScriptArgs args, ScriptRun run)
    {
        await MasterJobManager.DoJob(new MasterJobSetEnablePlayerSpeaker(voice.Entity.EntityId, m_Speaker.Get(args)));
        await MasterJobManager.DoJob(new MasterJobSetEnablePlayerMicrophone(voice.Entity.EntityId, m_Microphone.Get(args)));
    }
}

/// <summary>Moves a player to a voice room. Here true mutes: his microphone, or what he hears.</summary>
public sealed class InstructionSetCommunicationChannel : EntityInstruction<WorkerCommunicate>
{
    public ConditionList m_ConditionList { get; init; } = [];
    public required Getter<string> m_Channel { get; init; }
    public Getter<bool> m_Microphone { get; init; } = false;
    public Getter<bool> m_Speaker { get; init; } = false;
    public override string Title => $"Change - Communication And Channel: {m_Channel}";

    protected override void Run(WorkerCommunicate voice, ScriptArgs args)
    {
        if (m_ConditionList.Check(args)) voice.Set(m_Speaker.Get(args), m_Microphone.Get(args), m_Channel.Get(args));
    }
}

// Data on a player's entity.

/// <summary>Sets a whole number in an entity's data.</summary>
public sealed class InstructionAddIntVariableToPlayer : Instruction
{
    public required Getter<SceneObject?> m_Player { get; init; }
    public required Getter<string> m_Key { get; init; }
    public required Getter<double> m_Value { get; init; }
    public override string Title => $"Add Integer To Player = {m_Player} : Key: {m_Key}, Value: {m_Value}";

    protected override void Run(ScriptArgs args) => m_Player.Get<EntityObject>(args)?.CustomDataHandler.Add(m_Key.Get(args), m_Value.GetInt(args));
}

/// <summary>Sets a text in an entity's data.</summary>
public sealed class InstructionAddStringVariableToEntity : Instruction
{
    public required Getter<SceneObject?> m_Entity { get; init; }
    public required Getter<string> m_Key { get; init; }
    public required Getter<string> m_Value { get; init; }
    public override string Title => $"Add String To Entity = {m_Entity} : Key: {m_Key}, Value: {m_Value}";

    protected override void Run(ScriptArgs args) => m_Entity.Get<EntityObject>(args)?.CustomDataHandler.Add(m_Key.Get(args), m_Value.Get(args));
}

public sealed class GetIntegerGetPlayerIntegerVariable(Getter<SceneObject?> player, Getter<string> key) : Getter<double>
{
    protected override double Read(ScriptArgs args) => player.Get<EntityObject>(args)?.CustomDataHandler.Int(key.Get(args)) ?? 0;
}

public sealed class GetStringGetEntityStringVariable(Getter<SceneObject?> entity, Getter<string> key) : Getter<string>
{
    protected override string Read(ScriptArgs args) => entity.Get<EntityObject>(args)?.CustomDataHandler.Text(key.Get(args)) ?? "";
}

// Places.

/// <summary>Position of a named point in the scene; the origin if there is none.</summary>
public sealed class GetVector3GetSpawnPointPosition(Getter<string> group, Getter<double> index) : Getter<Vector3>
{
    protected override Vector3 Read(ScriptArgs args) => PositionOf(group.Get(args), index.GetInt(args));
    public override string ToString() => $"Get Spawn Point : {group} , {index}";

    internal static Vector3 PositionOf(string group, int index) =>
        MatchSystem.Find<MasterWorkerSpawnPoint>()?.spawnGroups.FirstOrDefault(known => known.tag == group)?
            .points.ElementAtOrDefault(index)?.point.WorldPosition ?? default;
}

/// <summary>Position of a player's seat.</summary>
public sealed class GetVector3GetPlayerSpawnPoint(Getter<SceneObject?> player) : Getter<Vector3>
{
    protected override Vector3 Read(ScriptArgs args) => player.Get<EntityPlayer>(args) is { } seated
        ? GetVector3GetSpawnPointPosition.PositionOf(seated.CustomDataHandler.Text("PointTag"), seated.PlayerNumber()) : default;
    public override string ToString() => $"Get {player} Spawn Point";
}
