namespace Tarnwick.Scenes;

// The players of a match: their seats, names and deaths.
public sealed partial class MatchScene
{
    readonly MasterWorkerSpawnPoint spawnPoints = new() { spawnGroups = Seats.Groups() };
    readonly MasterWorkerSpawnManager spawnManager = new();
    readonly MasterWorkerTeam teams = new();
    readonly MasterWorkerDie deaths = new();
    readonly MasterWorkerPlayers players = new() { playerObject = PlayerTemplate.Create(), m_SetInGamePlayers = Scripts.Core.Seats };
    readonly MasterWorkerLinkPlayers playersLink = new();
    readonly MasterWorkerLinkDieNetwork deathsNetwork = new();
    readonly MasterWorkerMovement movement = new() { Links = [new MasterWorkerLinkMovement()] };
    readonly MasterWorkerLinkMovementNetwork movementNetwork = new();

    void BindPlayers()
    {
        var spawnLink = new MasterWorkerLinkSpawnManager();
        var deathsLink = new MasterWorkerLinkDie();
        spawnManager.Links = [spawnLink];
        deaths.Links = [deathsLink];
        players.Links = [playersLink];

        network.connectEvent.Add(playersLink.PlayerConnectedCallback);
        spawnManager.spawnObjectEvent.Add(networkLink.SpawnObjectCallback);
        spawnManager.deSpawnObjectEvent.Add(networkLink.DeSpawnObjectCallback);
        deaths.onDieEvent.Add(deathsNetwork.OnDieCallback);
        dayNight.onGoNightSuccessEvent.Add(networkLink.GoNightCallback);
        dayNight.onGoDaySuccessEvent.Add(networkLink.GoDayCallback);
        timer.onTimerEndsEvent.Add(playersLink.OnPreGameTimerEndCallback);

        movement.EventEntityPositionChanged.Add(movementNetwork.OnEntityPositionChanged);

        players.onPlayersChangedEvent.Add(networkLink.PlayersChangedCallback);
        players.onPlayerUpdatedEvent.Add(networkLink.PlayerUpdatedCallback);
        players.onValidationFailed.Add(networkLink.PlayerValidationFailedCallback);
        players.onDeadCountChange.Add(networkLink.DeadCountChangeCallback);
        // The figure dies before phones are told of the removal, or they would show the death twice.
        players.onPlayerDeadEvent.Add(deathsLink.OnPlayerDeadCallback);
        players.onPlayerDeadEvent.Add(networkLink.PlayersDeadCallback);
        players.onPlayerRemovedEvent.Add(spawnLink.OnPlayerRemovedCallback);
    }
}
