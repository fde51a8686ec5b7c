namespace Tarnwick.Match.Systems;

/// <summary>Tells each player his own role only.</summary>
public sealed class MasterWorkerLinkCharacterNetwork : MatchNews
{
    public void CharacterCreatedCallback(CharacterCreatedEvent created)
    {
        Tell(created.Character.ControllerId, new MessageCharacterCreated
        {
            ControllerId = created.Character.ControllerId,
            EntityId = created.Character.EntityId,
            CharacterName = created.Character.Character.characterName,
            CustomData = created.CustomData,
        });
    }

    public void CharacterDestroyedCallback(CharacterDestroyedEvent destroyed)
    {
        Tell(destroyed.ControllerId, new MessageCharacterDestroyed
        {
            EntityId = destroyed.EntityId,
            ControllerId = destroyed.ControllerId,
            CharacterName = destroyed.CharacterName,
        });
    }

    /// <summary>For developers: tells a moderator everybody's role.</summary>
    public async Task SendCharsToRuling_Test()
    {
        var roles = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters;
        if (Array.Find(roles, static role => role.Character.characterName is CharacterNames.Ruling) is { } ruling)
            Tell(ruling.ControllerId, new MessageSendCharactersToRuling
            {
                CharacterNames = roles.ToDictionary(static role => role.ControllerId, static role => role.Character.displayName),
            });
    }

    /// <summary>Sends the deck, the player's role, and whether its card was open.</summary>
    public override async Task BringUpToDate(Player player)
    {
        var (id, deck) = (player.ConnectionId, await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup()));
        Tell(id, new MessageSyncDeck { Deck = new(deck.DeckName, deck.SpawnCharacterList, deck.Settings, deck.Addons) });
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity is not { } role) return;
        Tell(id, new MessageCharacterCreated
        {
            ControllerId = id,
            EntityId = role.EntityId,
            CharacterName = role.Character.characterName,
            IsSyncOperation = true,
            CustomData = [.. player.Entity.CustomDataHandler.data],
        });
        if (role.FindWorker<WorkerPlayerCharacterStatus>() is { } card)
            Tell(id, new MessageSyncPlayerCharacterStatus { EntityId = role.EntityId, RoleCardStatus = card.RoleCardStatus });
    }
}
