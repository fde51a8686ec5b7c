/*
 * Holds the events about seated players, from being added or refused to being updated, removed or
 * dead, and declares the lookups by id, by group and by whether they live. It also keeps the
 * template and the owner's id.
 */
namespace Tarnwick.Match.Server;

/// <summary>Knows every seated player of a match.</summary>
public sealed class MasterWorkerPlayers : MasterWorkerNetworked, IMasterWorkerOwnerId
{
    public readonly MasterWorkerEvent<PlayerAddedEvent> onPlayerAddedEvent = new();
    public readonly MasterWorkerEvent<PlayerValidateFailedEvent> onValidationFailed = new();
    public readonly MasterWorkerEvent<PlayerRemovedEvent> onPlayerRemovedEvent = new();
    public readonly MasterWorkerEvent<PlayerUpdatedEvent> onPlayerUpdatedEvent = new();
    public readonly MasterWorkerEvent<PlayersChangedEvent> onPlayersChangedEvent = new();
    public readonly MasterWorkerEvent<PlayerDeadEvent> onPlayerDeadEvent = new();
    public readonly MasterWorkerEvent<DeadCountChangeEvent> onDeadCountChange = new();

    /// <summary>
    /// Whoever creates this worker has to set the template in the initializer, and it can't be
    /// exchanged afterwards.
    /// </summary>
    public required Template playerObject { get; init; }
    /// <summary>
    /// Starts empty rather than null and, unlike the template, can be set again later.
    /// </summary>
    public string OwnerId { get; set; } = "";

    /// <summary>The players of the game: the living ones, or all.</summary>
    public Player[] GetAllPlayers(bool alive) => throw new NotImplementedException();

    public Player[] GetAllWatchMen() => throw new NotImplementedException();

    public Player? GetPlayerByUniqId(string uniqId) => throw new NotImplementedException();

    public Dictionary<PlayerTypeEnum, Player[]> GetAllPlayerGroups() => throw new NotImplementedException();
}
