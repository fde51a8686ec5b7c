namespace Tarnwick.Scenes;

public sealed partial class MatchScene
{
    readonly MasterWorkerStatusEffect statusEffects = new();

    void BindEffects()
    {
        var link = new MasterWorkerLinkStatusEffect();
        var effectNetwork = new MasterWorkerLinkStatusEffectNetwork();
        statusEffects.Links = [link];
        network.Links = [.. network.Links, effectNetwork];

        statusEffects.statusEffectAddedEvent.Add(effectNetwork.StatusEffectAddedCallback);
        statusEffects.statusEffectRemovedEvent.Add(effectNetwork.StatusEffectRemovedCallback);
        statusEffects.statusEffectDurableAddedEvent.Add(effectNetwork.StatusEffectDurableAddedCallback);
        statusEffects.statusEffectDurableRemovedEvent.Add(effectNetwork.StatusEffectDurableRemovedCallback);
        statusEffects.statusEffectStackableAddedEvent.Add(effectNetwork.StatusEffectStackableAddedCallback);
        statusEffects.statusEffectStackableRemovedEvent.Add(effectNetwork.StatusEffectStackableRemovedCallback);
        statusEffects.statusEffectStackOwnerAddedEvent.Add(effectNetwork.StatusEffectStackOwnerAddedCallback);
        statusEffects.statusEffectStackOwnerRemovedEvent.Add(effectNetwork.StatusEffectStackOwnerRemovedCallback);
        timer.onTimerEndsEvent.Add(link.OnTimerEnd);
        attributes.onAttributeChanged.Add(link.AttributeChangedCallback);
        command.onCommandReceivedEvent.Add(link.OnCommandReceivedCallback);
    }
}
