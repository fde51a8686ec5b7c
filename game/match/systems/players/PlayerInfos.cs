namespace Tarnwick.Match.Systems;

public enum PlayerTypeEnum { InGame, WatchMan, None }

/// <summary>A seat and its player. When he returns, the record changes but not the seat.</summary>
public sealed class Player(
    string connectionId, int entityId, string uniqId, string displayName, IEnumerable<CustomDynamicData> customData, int peerId)
{
    public Player(string connectionId, IEntity entity, string uniqId, string displayName, IEnumerable<CustomDynamicData> customData, int peerId)
        : this(connectionId, entity.EntityId, uniqId, displayName, customData, peerId) => Entity = entity;

    /// <summary>The unique id by which the player was seated, and the controller id of his entities.</summary>
    public string ConnectionId { get; private set; } = connectionId;
    public int EntityId { get; } = entityId;

    /// <summary>Null in a record that has just come over the network: its player isn't seated yet.</summary>
    public IEntity Entity { get; } = null!;
    public string UniqId { get; private set; } = uniqId;
    public string DisplayName { get; private set; } = displayName;
    public CustomDynamicDataHandler CustomData { get; private set; } = new(customData);

    /// <summary>The connection of the player's phone; -1 while it is away.</summary>
    public int PeerId { get; set; } = peerId;

    public void Update(string connectionId, string uniqId, string displayName, IEnumerable<CustomDynamicData> customData, int peerId)
    {
        ConnectionId = connectionId;
        UniqId = uniqId;
        DisplayName = displayName;
        PeerId = peerId;
        CustomData = new(customData);
    }
}

/// <summary>How many players of a team are dead, and the day on which the last one died.</summary>
public sealed record PlayerDeadRelatedInfo(int Count, int DayToDie);

/// <summary>Data about a user from outside of this match.</summary>
public sealed record UserGameData(string DeviceId, string UniqueId, PlayerTypeEnum PlayerType, Dictionary<string, string> Data);
