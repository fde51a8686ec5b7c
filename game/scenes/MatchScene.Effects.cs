namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerStatusEffect statusEffects = new();
    readonly MasterWorkerLinkStatusEffect effectLink = new();
    readonly MasterWorkerPlayerStats playerStats = new();
    readonly MasterWorkerPlayersInteraction interaction = new();
    readonly MasterWorkerAFKManager idleRecords = new();
    readonly MasterWorkerAfk idleCheck = new();

    void BindEffects()
    {
        var effectNetwork = new MasterWorkerLinkStatusEffectNetwork();
        statusEffects.Links = [effectLink];
        network.Links = [.. network.Links, effectNetwork];

        statusEffects.statusEffectAddedEvent.Add(effectNetwork.StatusEffectAddedCallback);
        statusEffects.statusEffectRemovedEvent.Add(effectNetwork.StatusEffectRemovedCallback);
        statusEffects.statusEffectDurableAddedEvent.Add(effectNetwork.StatusEffectDurableAddedCallback);
        statusEffects.statusEffectDurableRemovedEvent.Add(effectNetwork.StatusEffectDurableRemovedCallback);
        statusEffects.statusEffectStackableAddedEvent.Add(effectNetwork.StatusEffectStackableAddedCallback);
        statusEffects.statusEffectStackableRemovedEvent.Add(effectNetwork.StatusEffectStackableRemovedCallback);
        statusEffects.statusEffectStackOwnerAddedEvent.Add(effectNetwork.StatusEffectStackOwnerAddedCallback);
        statusEffects.statusEffectStackOwnerRemovedEvent.Add(effectNetwork.StatusEffectStackOwnerRemovedCallback);
        timer.onTimerEndsEvent.Add(effectLink.OnTimerEnd);
        attributes.onAttributeChanged.Add(effectLink.AttributeChangedCallback);
        command.onCommandReceivedEvent.Add(effectLink.OnCommandReceivedCallback);
    }

    void BindPlayerStats()
    {
        var statsLink = new MasterWorkerLinksPlayerStats();
        var statsNetwork = new MasterWorkerLinksPlayerStatsNetwork();
        var idleLink = new MasterWorkerLinkAFKManager();
        playerStats.Links = [statsLink];
        idleRecords.Links = [idleLink];
        network.Links = [.. network.Links, statsNetwork];

        playerStats.onPlayerStatsChangedEvent.Add(statsNetwork.OnPlayerStatsChangedCallback);
        playerStats.onPlayerStatsChangedEvent.Add(effectLink.OnPlayerStatsChangedCallback);
        players.onPlayerUpdatedEvent.Add(statsLink.PlayerUpdatedCallback);
        players.onPlayerDeadEvent.Add(statsLink.OnPlayerDeadCallback);
        network.disconnectEvent.Add(statsLink.PlayerDisconnectedCallback);
        command.onCommandReceivedEvent.Add(statsLink.CommandReceivedCallback);
        timer.onTimerEndsEvent.Add(idleLink.OnTimerEnd);
    }

    void BindInteraction()
    {
        var flightNetwork = new MasterWorkerLinkInterActionPlayersNetwork();
        interaction.Links = [new MasterWorkerLinkInterActionPlayers()];
        network.Links = [.. network.Links, flightNetwork];
        interaction.onInterActiveStartedEvent.Add(flightNetwork.InterActionStartedCallback);
        interaction.onInterActiveEndedEvent.Add(flightNetwork.InterActionEndedCallback);
        interaction.onInteractPointStartEvent.Add(flightNetwork.InterActionPointStartCallback);
        interaction.onInteractPointEndEvent.Add(flightNetwork.InterActionPointEndedCallback);
    }
}
