namespace Tarnwick.Scenes;

// The roles that players hold, and what these can spend.
public sealed partial class MatchScene
{
    readonly MasterWorkerAttribute attributes = new();
    readonly MasterWorkerCharacters characters = new();
    readonly MasterWorkerAnnounceRole announceRole = new() { Links = [new MasterWorkerLinkAnnounceRole()] };

    void BindRoles()
    {
        var attributeLink = new MasterWorkerLinksAttribute();
        var attributeNetwork = new MasterWorkerLinkAttributeNetwork();
        var characterLink = new MasterWorkerLinkCharacter();
        var characterNetwork = new MasterWorkerLinkCharacterNetwork();
        var announceNetwork = new MasterWorkerLinkAnnounceRoleNetwork();
        attributes.Links = [attributeLink];
        characters.Links = [characterLink];
        network.Links = [.. network.Links, attributeNetwork, characterNetwork, announceNetwork];

        attributes.onAttributeChanged.Add(attributeNetwork.AttributeChangedCallback);
        attributes.onWorkerAttributesListChanged.Add(attributeNetwork.OnWorkerAttributeListChangedCallback);
        characters.onCharacterCreatedEvent.Add(characterNetwork.CharacterCreatedCallback);
        characters.onCharacterDestroyedEvent.Add(characterNetwork.CharacterDestroyedCallback);
        announceRole.onAnnouncedPlayerRoleEvent.Add(announceNetwork.AnnouncedPlayerCallback);
        command.onCommandReceivedEvent.Add(characterLink.CommandReceivedCallback);
        timer.onTimerEndsEvent.Add(characterLink.TimerEndsCallback);
    }
}
