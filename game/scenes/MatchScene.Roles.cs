namespace Tarnwick.Scenes;

// The players' roles, with their attributes.
public sealed partial class MatchScene
{
    readonly MasterWorkerAttribute attributes = new();
    readonly MasterWorkerLinksAttribute attributeLink = new();
    readonly MasterWorkerCharacters characters = new();
    readonly MasterWorkerAnnounceRole announceRole = new() { Links = [new MasterWorkerLinkAnnounceRole()] };
    readonly MasterWorkerRoleStatus roleStatus = new() { Links = [new MasterWorkerLinkRoleStatus()] };
    readonly MasterWorkerLinkAttributeNetwork attributeNetwork = new();
    readonly MasterWorkerLinkCharacterNetwork characterNetwork = new();
    readonly MasterWorkerLinkAnnounceRoleNetwork announceNetwork = new();
    readonly MasterWorkerLinkRoleStatusNetwork roleStatusNetwork = new();

    void BindRoles()
    {
        var characterLink = new MasterWorkerLinkCharacter();
        attributes.Links = [attributeLink];
        characters.Links = [characterLink];

        attributes.onAttributeChanged.Add(attributeNetwork.AttributeChangedCallback);
        attributes.onWorkerAttributesListChanged.Add(attributeNetwork.OnWorkerAttributeListChangedCallback);
        characters.onCharactersDealtEvent.Add(characterNetwork.CharactersDealtCallback);
        characters.onCharacterCreatedEvent.Add(characterNetwork.CharacterCreatedCallback);
        characters.onCharacterCreatedEvent.Add(networkLink.CharacterCreatedCallback);
        characters.onCharacterDestroyedEvent.Add(characterNetwork.CharacterDestroyedCallback);
        announceRole.onAnnouncedPlayerRoleEvent.Add(announceNetwork.AnnouncedPlayerCallback);
        roleStatus.OnChangeRoleStatus.Add(roleStatusNetwork.ChangeRoleStatusCallback);
        command.On(CommandNames.ChangePlayerCharacterStatus, From.Anybody, characterLink.ShowCard);
        timer.onTimerEndsEvent.Add(characterLink.TimerEndsCallback);
    }
}
