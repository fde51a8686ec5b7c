using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>The seated players of one kind, and who may join them.</summary>
public abstract class BasePlayerGroup(PlayerTypeEnum playerType, MasterWorkerPlayers roster)
{
    /// <summary>Phones are always in order: one that comes back hasn't seen when the others were sorted.</summary>
    bool inOrder = !roster.IsServer;

    public PlayerTypeEnum PlayerType => playerType;

    /// <summary>In the order in which they came, until they are sorted.</summary>
    public List<Player> Players { get; private set; } = [];

    /// <summary>Whether the match has a place here for a phone.</summary>
    public abstract Task<bool> ValidatePlayer(string uniqId, string deviceId);

    /// <summary>The spawn point that the server gives to a player.</summary>
    protected abstract (string PointTag, int Number) GivePlace(string uniqId);

    /// <summary>Seats a player. Whoever has a seat keeps it and his entity: only what his phone tells is new.</summary>
    public async Task<(Player Player, bool Added)> AddPlayer(Player joining)
    {
        var data = await StartingData(joining);
        // Copies: everybody is sent the record, and what changes on the entity at night is nobody's business.
        CustomDynamicData[] told =
        [
            .. joining.CustomData.data,
            .. data.Where(entry => joining.CustomData.Find(entry.key) is null)
                .Select(static entry => new CustomDynamicData(entry.key, entry.value)),
        ];
        var player = GetPlayer(joining.ConnectionId);
        var added = player is null;
        if (player is null)
        {
            var entity = await Spawn(joining, data);
            player = new(joining.ConnectionId, entity, joining.UniqId, joining.DisplayName, told, joining.PeerId);
            Players.Add(player);
            if (inOrder) SortPlayerListBaseOnNumber();
        }
        else player.Update(joining.ConnectionId, joining.UniqId, joining.DisplayName, told, joining.PeerId);
        await MasterJobManager.DoJob(new MasterJobSynchronizePlayer(player));
        return (player, added);
    }

    /// <summary>What only players of this kind have.</summary>
    protected virtual CustomDynamicData[] OwnData(Player joining) => [];

    /// <summary>What an entity knows from the start. The server gives out the places, a phone has been told them.</summary>
    async Task<CustomDynamicData[]> StartingData(Player joining)
    {
        var (pointTag, number) = roster.IsServer
            ? GivePlace(joining.ConnectionId)
            : (joining.CustomData.Text("PointTag"), joining.CustomData.Int("Number"));
        var place = await MasterJobManager.DoJob(new MasterJobGetSpawnPoint(pointTag, number));
        return
        [
            new("IsServer", roster.IsServer),
            new("IsMine", roster.OwnerId == joining.ConnectionId),
            new("DefenseHistory", 0),
            new("Number", number),
            new("PointTag", pointTag),
            .. OwnData(joining),
            new("Position", place.Position),
            new("Rotation", Vector3.Zero),
            new("Scale", Vector3.One),
            new("Sleep", false),
        ];
    }

    async Task<IEntity> Spawn(Player joining, CustomDynamicData[] data)
    {
        var spawned = await MasterJobManager.DoJob(new MasterJobSpawn(new()
        {
            SceneObject = roster.playerObject,
            WithPointAddress = true,
            GroupPoint = data.GetData("PointTag")!.value.stringValue,
            PointIndex = data.GetData("Number")!.value.intValue,
            IsEntity = true,
            ControllerId = joining.ConnectionId,
            EntityId = joining.EntityId,
            Name = joining.DisplayName,
            CustomStringDatas = data,
        }));
        var centre = await MasterJobManager.DoJob(new MasterJobGetSpawnPoint("Center", 0));
        var (figure, entity) = (spawned.SceneObject!, spawned.Entity!);
        figure.Get<PlayerContentPlaces>()!.Init().Detach(roster);
        // A figure is drawn as it sits to the left of the table.
        figure.Child("Model")!.Scale = new(figure.WorldPosition.X < centre.Position.X ? 1 : -1, 1, 1);
        return entity;
    }

    /// <summary>A player is dead or has left for good.</summary>
    public virtual Player? RemovePlayer(string connectionId) => GetPlayer(connectionId);

    /// <summary>His phone is gone; his seat stays his.</summary>
    public bool PlayerDisconnected(int peerId)
    {
        var player = GetPlayer(peerId);
        player?.PeerId = -1;
        return player is not null;
    }

    public Player? GetPlayer(string connectionId) => Players.Find(player => player.ConnectionId == connectionId);
    public Player? GetPlayer(int peerId) => Players.Find(player => player.PeerId == peerId);

    /// <summary>Puts them in the order of their seats, in which whoever comes later takes his place.</summary>
    public void SortPlayerListBaseOnNumber()
    {
        Players = [.. Players.OrderBy(static player => player.Entity.PlayerNumber())];
        inOrder = true;
    }
}
