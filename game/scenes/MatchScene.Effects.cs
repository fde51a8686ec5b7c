namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerStatusEffect statusEffects = new();
    readonly MasterWorkerLinkStatusEffect effectLink = new();
    readonly MasterWorkerPlayerStats playerStats = new();
    readonly MasterWorkerPlayersInteraction interaction = new();
    readonly MasterWorkerAFKManager idleRecords = new();
    readonly MasterWorkerAfk idleCheck;
    readonly TellSilentPlayer silentTurn = new();
    readonly MasterWorkerLinkStatusEffectNetwork effectNetwork = new();
    readonly MasterWorkerLinksPlayerStatsNetwork statsNetwork = new();
    readonly MasterWorkerLinkInterActionPlayersNetwork flightNetwork = new();

    void BindEffects()
    {
        statusEffects.Links = [effectLink];

        statusEffects.statusEffectAddedEvent.Add(effectNetwork.StatusEffectAddedCallback);
        statusEffects.statusEffectRemovedEvent.Add(effectNetwork.StatusEffectRemovedCallback);
        statusEffects.statusEffectDurableAddedEvent.Add(effectNetwork.StatusEffectDurableAddedCallback);
        statusEffects.statusEffectDurableAddedEvent.Add(silentTurn.GestureAdded);
        statusEffects.statusEffectDurableRemovedEvent.Add(effectNetwork.StatusEffectDurableRemovedCallback);
        statusEffects.statusEffectStackableAddedEvent.Add(effectNetwork.StatusEffectStackableAddedCallback);
        statusEffects.statusEffectStackableRemovedEvent.Add(effectNetwork.StatusEffectStackableRemovedCallback);
        statusEffects.statusEffectStackOwnerAddedEvent.Add(effectNetwork.StatusEffectStackOwnerAddedCallback);
        statusEffects.statusEffectStackOwnerRemovedEvent.Add(effectNetwork.StatusEffectStackOwnerRemovedCallback);
        timer.onTimerEndsEvent.Add(effectLink.OnTimerEnd);
        turns.onTurnSpeakPlayerStartEvent.Add(effectLink.OnSpeakTurnChangesCallback);
        turns.onTurnSpeakPlayerStartEvent.Add(silentTurn.TurnStarted);
        votes.onVoteChangedEvent.Add(effectLink.OnVoteChangedCallback);
        statusQuery.onStatusQueryVoteListChanged.Add(effectLink.OnStatusQueryVoteChangedCallback);
        statusQuery.onStatusQueryEnd.Add(effectLink.OnStatusQueryVoteEndedCallback);
        attributes.onAttributeChanged.Add(effectLink.AttributeChangedCallback);

        command.On(CommandNames.AddStatusEffect, From.TheLiving, effectLink.AddGesture, senderKey: "ApplierId");
        command.On(CommandNames.AddStatusEffectDurable, From.TheLiving, effectLink.AddLastingGesture, senderKey: "ApplierId");
        command.On(CommandNames.RemoveStatusEffect, From.TheLiving, effectLink.RemoveGesture, senderKey: "ApplierId");
        command.On(CommandNames.RemoveStatusDurableEffect, From.TheLiving, effectLink.RemoveLastingGesture, senderKey: "ApplierId");
    }

    void BindPlayerStats()
    {
        var statsLink = new MasterWorkerLinksPlayerStats();
        var idleLink = new MasterWorkerLinkAFKManager();
        playerStats.Links = [statsLink];
        idleRecords.Links = [idleLink];

        playerStats.onPlayerStatsChangedEvent.Add(statsNetwork.OnPlayerStatsChangedCallback);
        playerStats.onPlayerStatsChangedEvent.Add(effectLink.OnPlayerStatsChangedCallback);
        players.onPlayerUpdatedEvent.Add(statsLink.PlayerUpdatedCallback);
        players.onPlayerDeadEvent.Add(statsLink.OnPlayerDeadCallback);
        network.disconnectEvent.Add(statsLink.PlayerDisconnectedCallback);
        command.On(CommandNames.PlayerStats, From.Anybody, statsLink.Report, senderKey: "EntityId");
        timer.onTimerEndsEvent.Add(idleLink.OnTimerEnd);
        turns.onTurnSpeakPlayerEndEvent.Add(idleLink.OnPlayerSpeakingTurnEnded);
    }

    void BindInteraction()
    {
        interaction.Links = [new MasterWorkerLinkInterActionPlayers()];
        interaction.onInterActiveStartedEvent.Add(flightNetwork.InterActionStartedCallback);
        interaction.onInterActiveEndedEvent.Add(flightNetwork.InterActionEndedCallback);
        interaction.onInteractPointStartEvent.Add(flightNetwork.InterActionPointStartCallback);
        interaction.onInteractPointEndEvent.Add(flightNetwork.InterActionPointEndedCallback);
    }
}
