namespace Tarnwick.Match.Systems;

public enum PlayerTypeEnum { InGame, WatchMan, None }

/// <summary>A seat and who sits there. Coming back changes the record, not the seat.</summary>
public sealed class Player(
    string connectionId, int entityId, string uniqId, string displayName, IEnumerable<CustomDynamicData> customData, int peerId)
{
    public Player(string connectionId, IEntity entity, string uniqId, string displayName, IEnumerable<CustomDynamicData> customData, int peerId)
        : this(connectionId, entity.EntityId, uniqId, displayName, customData, peerId) => Entity = entity;

    /// <summary>The unique id by which he was seated; his entities have it as their controller id.</summary>
    public string ConnectionId { get; private set; } = connectionId;
    public int EntityId { get; } = entityId;

    /// <summary>Every seated player has one. A record that has just come over the wire has none: its player is yet to be seated.</summary>
    public IEntity Entity { get; } = null!;
    public string UniqId { get; private set; } = uniqId;
    public string DisplayName { get; private set; } = displayName;
    public CustomDynamicDataHandler CustomData { get; private set; } = new(customData);

    /// <summary>His phone's connection; -1 while it is away.</summary>
    public int PeerId { get; set; } = peerId;

    public void Update(string connectionId, string uniqId, string displayName, IEnumerable<CustomDynamicData> customData, int peerId)
    {
        (ConnectionId, UniqId, DisplayName, PeerId) = (connectionId, uniqId, displayName, peerId);
        CustomData = new(customData);
    }
}

/// <summary>How many of a team are dead, and the day on which the last of them died.</summary>
public sealed record PlayerDeadRelatedInfo(int Count, int DayToDie);

/// <summary>What is known of a user beyond this match.</summary>
public sealed record UserGameData(string DeviceId, string UniqueId, PlayerTypeEnum PlayerType, Dictionary<string, string> Data);
