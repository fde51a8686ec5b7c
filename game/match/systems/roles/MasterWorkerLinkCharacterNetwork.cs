namespace Tarnwick.Match.Systems;

/// <summary>Tells each player his own role only.</summary>
public sealed class MasterWorkerLinkCharacterNetwork : MatchNews
{
    /// <summary>Players who were away when they got their present role, and haven't seen its description.</summary>
    readonly HashSet<string> unaware = [];

    public void CharacterCreatedCallback(CharacterCreatedEvent created)
    {
        if (IsServer) NoteAbsence(created.Character.ControllerId).Detach(this);
        Tell(created.Character.ControllerId, new MessageCharacterCreated
        {
            ControllerId = created.Character.ControllerId,
            EntityId = created.Character.EntityId,
            CharacterName = created.Character.Character.characterName,
            CustomData = created.CustomData,
        });
    }

    /// <summary>Without the roles of players who haven't come, for whom nobody needs to look.</summary>
    public void CharactersDealtCallback(CharactersDealtEvent _)
    {
        if (IsServer) TellDeck(SyncInfo.Everybody).Detach(this);
    }

    async Task TellDeck(SyncInfo audience)
    {
        var deck = await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup());
        var roles = (await MasterJobManager.DoJob(new MasterJobGetDealtCharacters())).Characters;
        Tell(audience, new MessageSyncDeck { Deck = new(deck.DeckName, roles, deck.Settings, deck.Addons) });
    }

    async Task NoteAbsence(string id)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(id))).Player is { PeerId: -1 }) unaware.Add(id);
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
        var id = player.ConnectionId;
        await TellDeck(SyncInfo.Only(id));
        if (await TellRole(player, isNew: false) is not { } role) return;
        if (role.FindWorker<WorkerPlayerCharacterStatus>() is { } card)
            Tell(id, new MessageSyncPlayerCharacterStatus { EntityId = role.EntityId, RoleCardStatus = card.RoleCardStatus });
        if (!unaware.Remove(id)) return;
        // Later than whose turn it is, because that news closes the description.
        await Wait.Seconds(1);
        if (role.FindWorker<WorkerCharacterDead>() is { IsDead: false }) await TellRole(player, isNew: true);
    }

    /// <param name="isNew">Whether his phone shows him the role's description.</param>
    async Task<EntityBaseCharacter?> TellRole(Player player, bool isNew)
    {
        var id = player.ConnectionId;
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity;
        if (role is not null)
            Tell(id, new MessageCharacterCreated
            {
                ControllerId = id,
                EntityId = role.EntityId,
                CharacterName = role.Character.characterName,
                IsSyncOperation = !isNew,
                CustomData = [.. player.Entity.CustomDataHandler.data],
            });
        return role;
    }
}
