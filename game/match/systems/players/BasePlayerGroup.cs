using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>The seated players of one kind, and who may join them.</summary>
public abstract class BasePlayerGroup(PlayerTypeEnum playerType, MasterWorkerPlayers roster)
{
    /// <summary>Whether the list is kept in the order of the seats. Always on a phone: a returning one has missed when it was sorted.</summary>
    bool inOrder = !roster.IsServer;

    public PlayerTypeEnum PlayerType => playerType;

    /// <summary>In order of arrival until they are sorted by seat.</summary>
    public List<Player> Players { get; private set; } = [];

    /// <summary>Whether the match has a place in this group for a player.</summary>
    public abstract Task<bool> ValidatePlayer(string uniqId, string deviceId);

    /// <summary>The spawn point that the server assigns to a player.</summary>
    protected abstract (string PointTag, int Number) AssignPlace(string uniqId);

    /// <summary>Seats a player. If he has a seat already he keeps it with his entity, and only what his phone sends is updated.</summary>
    public async Task<(Player Player, bool Added)> AddPlayer(Player joining)
    {
        var player = GetPlayer(joining.ConnectionId);
        var data = await StartingData(joining, player?.DefenseHistory() ?? 0);
        // Copies, because everybody is sent this record, and nobody may learn what changes on the entity at night.
        CustomDynamicData[] told =
        [
            .. joining.CustomData.data,
            .. data.Where(entry => joining.CustomData.Find(entry.key) is null)
                .Select(static entry => new CustomDynamicData(entry.key, entry.value)),
        ];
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

    /// <summary>Data that only players of this kind have.</summary>
    protected virtual CustomDynamicData[] OwnData(Player joining) => [];

    /// <summary>The entity's first data. The server assigns the places; a phone has been told them.</summary>
    async Task<CustomDynamicData[]> StartingData(Player joining, int defenseHistory)
    {
        var (pointTag, number) = roster.IsServer
            ? AssignPlace(joining.ConnectionId)
            : (joining.CustomData.Text("PointTag"), joining.CustomData.Int("Number"));
        var place = await MasterJobManager.DoJob(new MasterJobGetSpawnPoint(pointTag, number));
        return
        [
            new("IsServer", roster.IsServer),
            new("IsMine", roster.OwnerId == joining.ConnectionId),
            new("DefenseHistory", defenseHistory),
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
        // Figures are drawn as seen on the left of the table.
        figure.Child("Model")!.Scale = new(figure.WorldPosition.X < centre.Position.X ? 1 : -1, 1, 1);
        return entity;
    }

    /// <summary>Called when a player is dead or has left for good.</summary>
    public virtual Player? RemovePlayer(string connectionId) => GetPlayer(connectionId);

    /// <summary>Notes that a player's phone is gone. He keeps his seat.</summary>
    public bool PlayerDisconnected(int peerId)
    {
        var player = GetPlayer(peerId);
        player?.PeerId = -1;
        return player is not null;
    }

    public Player? GetPlayer(string connectionId) => Players.Find(player => player.ConnectionId == connectionId);
    public Player? GetPlayer(int peerId) => Players.Find(player => player.PeerId == peerId);

    /// <summary>Sorts the players by seat, and from now on inserts new ones in that order.</summary>
    public void SortPlayerListBaseOnNumber()
    {
        Players = [.. Players.OrderBy(static player => player.Entity.PlayerNumber())];
        inOrder = true;
    }
}
