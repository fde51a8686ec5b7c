namespace Tarnwick.Match.Systems;

/// <summary>Deals the roles and knows who has which. A phone knows only its own player's.</summary>
public sealed class MasterWorkerCharacters : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<CharacterCreatedEvent> onCharacterCreatedEvent = new();
    public readonly MasterWorkerEvent<CharacterDestroyedEvent> onCharacterDestroyedEvent = new();
    public readonly MasterWorkerEvent<PlayerCharacterStatusChangedEvent> onPlayerCharacterStatusChangedEvent = new();

    /// <summary>Raised at the end of the deal, when no late player can get a role any more.</summary>
    public readonly MasterWorkerEvent<CharactersDealtEvent> onCharactersDealtEvent = new();

    readonly List<EntityBaseCharacter> characters = [];
    CharacterNames[]? inMatch;
    List<CharacterNames> pool = [];
    List<CharacterInformationObject> setAside = [];

    // The role for players for whom the deck has none, and how often it stands at the end of the pool.

    CharacterNames filler;
    int fillers;

    /// <summary>Below zero, roles are dealt in the pool's order; otherwise at random.</summary>
    public int ratioPower { get; init; } = 10;

    // For tests: fixed roles for the first two players.

    public bool forceFirstPlayerCharacter { get; set; }
    public CharacterNames forceCharacterName { get; set; }
    public bool forceSecondPlayerCharacter { get; set; }
    public CharacterNames forceSecondCharacterName { get; set; }

    public override Task ActiveMasterWorker()
    {
        ModulesHandler = new(new CreateCharacterModule());
        MasterJobManager.SubscriptJob(this, (MasterJobSetCharacters job) =>
        {
            pool = [.. job.CharacterInformationObjects];
        });
        MasterJobManager.SubscriptJob(this, (MasterJobFindEntityCharacter job) =>
            new MasterJobFindEntityCharacterCallback(GetCharacterByUniqueId(job.ControllerId)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllCharacterEntities job) => new MasterJobGetAllCharacterEntitiesCallback(
            [.. characters.Where(character => job.TeamNames is TeamNames.Unknown || character.Character.team == job.TeamNames)]));
        MasterJobManager.SubscriptJob(this, async (MasterJobGetDealtCharacters _) => new MasterJobGetDealtCharactersCallback(
            inMatch ?? (await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).SpawnCharacterList ?? []));
        MasterJobManager.SubscriptJob(this, async (MasterJobCreateCharacter job) =>
        {
            await CreateRandomCharacter(job.ControllerId, job.EntityId, job.InformationObject is not null, []);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobDealLateCharacter job) =>
        {
            await DealLateCharacter(job.ControllerId);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobEndDeal _) =>
        {
            await EndDeal();
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobChangeCharacter job) =>
        {
            await ChangeCharacter(job.ControllerId, job.NewCharacterName, job.Data);
        });
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (entity is not EntityBaseCharacter character) return;
        characters.Add(character);
        character.FindWorker<WorkerPlayerCharacterStatus>()?.OnStatusChanged.Add(OnPlayerCharacterStatusChangedEvent);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (entity is not EntityBaseCharacter character) return;
        characters.Remove(character);
        character.FindWorker<WorkerPlayerCharacterStatus>()?.OnStatusChanged.Remove(OnPlayerCharacterStatusChangedEvent);
    }

    // Dealing.

    /// <summary>Deals a role to every player and moderator.</summary>
    public async Task DealCharacters()
    {
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players ?? [];
        var watchMen = (await MasterJobManager.DoJob(new MasterJobGetGroupPlayers(PlayerTypeEnum.WatchMan))).Players ?? [];
        await SetSpawnCharacters();
        // A deck can have fewer roles than there are players.
        while (pool.Count < players.Length) pool.Add(filler);
        await SetSurplusAside(players.Length);
        foreach (var player in players) await Deal(player, id => CreateRandomCharacter(id, -1, false, []));
        foreach (var player in watchMen) await Appoint(player);
    }

    /// <summary>
    /// Notes which roles are in the match, in the deck's order, so that nobody learns who has which. Not before the last late player has his: it would be the
    /// one that is added.
    /// </summary>
    async Task EndDeal()
    {
        var roles = characters.Where(static role => role.Character.team is not TeamNames.WatchMan).Select(static role => role.Character.characterName).ToList();
        inMatch = [.. (await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).SpawnCharacterList.Where(roles.Remove), .. roles.Order()];
        onCharactersDealtEvent.Raise(new());
    }

    /// <summary>Gives a moderator who comes after the deal his role, on which his actions depend.</summary>
    public Task AppointWatchMan(Player watchMan) => characters is [] ? Task.CompletedTask : Appoint(watchMan);

    Task Appoint(Player watchMan) => Deal(watchMan, id => CreateDirectCharacter(id, -1, CharacterNames.WatchMan, false, []));

    /// <summary>
    /// With fewer players than roles, sets the surplus aside, first the roles that only filled up the deck. Of the others each side gives up its share, but the
    /// Mafia keeps at least one role, and never so many that it would win by the first death, unless the whole deck has it so.
    /// </summary>
    async Task SetSurplusAside(int players)
    {
        setAside = [];
        if (pool.Count <= players) return;
        var roles = new List<CharacterInformationObject>();
        foreach (var role in pool.SkipLast(fillers)) roles.Add(await InformationOf(role));
        var sides = roles.GroupBy(static role => role.team)
            .Select(side => new Side(side.Key, [.. side], (double)side.Count() * players / roles.Count)).ToArray();
        // How many are left when the Mafia must still be in the minority.
        var rest = Array.Exists(sides, side => side.IsTooStrong(roles.Count - 1)) ? players : players - 1;
        for (var surplus = pool.Count - Math.Max(players, 1); surplus > 0; surplus--)
        {
            if (fillers > 0 && !Array.Exists(sides, side => side.MayGive && side.IsTooStrong(rest)))
            {
                pool.RemoveAt(pool.LastIndexOf(filler));
                fillers--;
                continue;
            }
            var side = sides.Where(static side => side.MayGive).MaxBy(side => side.IsTooStrong(rest) ? double.MaxValue : side.Roles.Count - side.Share)!;
            var role = side.Roles[Process.Random.Next(side.Roles.Count)];
            side.Roles.Remove(role);
            setAside.Add(role);
            pool.Remove(role.characterName);
        }
    }

    /// <param name="Share">How many of the present players the deck would put on this side.</param>
    sealed record Side(TeamNames Team, List<CharacterInformationObject> Roles, double Share)
    {
        public bool MayGive => Roles.Count > (Team is TeamNames.Mafia ? 1 : 0);
        public bool IsTooStrong(int players) => Team is TeamNames.Mafia && Roles.Count * 2 >= players;
    }

    async Task DealLateCharacter(string controllerId)
    {
        if (GetCharacterByUniqueId(controllerId) is not null) return;
        var players = characters.Where(static role => role.Character.team is not TeamNames.WatchMan).ToArray();
        var mafia = players.Count(static role => role.Character.team is TeamNames.Mafia);
        var open = setAside.FindAll(role => role.team is not TeamNames.Mafia || (mafia + 1) * 2 < players.Length);
        var dealt = open is [] ? null : open[Process.Random.Next(open.Count)];
        if (dealt is not null) setAside.Remove(dealt);
        await CreateDirectCharacter(controllerId, -1, dealt?.characterName ?? filler, false, []);
    }

    /// <summary>Logs a failure, so that the other players still get their roles.</summary>
    static async Task Deal(Player player, Func<string, Task> deal)
    {
        try { await deal(player.ConnectionId); }
        catch (Exception e) { Process.Log.Error($"Dealing a role to {player.ConnectionId}", e); }
    }

    /// <summary>Fills the pool from the match's deck.</summary>
    public async Task SetSpawnCharacters()
    {
        var deck = await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup());
        pool = [.. deck.SpawnCharacterList ?? []];
        filler = deck.Filler;
        fillers = deck.Fillers;
    }

    /// <summary>Deals a player a role from the pool.</summary>
    public async Task CreateRandomCharacter(string controllerId, int entityId, bool isSyncOperation, CustomDynamicData[] customData)
    {
        var role = GetRandomCharacters();
        if (role != CharacterNames.Unknown) await CreateDirectCharacter(controllerId, entityId, role, isSyncOperation, customData);
    }

    CharacterNames GetRandomCharacters()
    {
        var at = -1;
        if (forceFirstPlayerCharacter)
        {
            forceFirstPlayerCharacter = false;
            at = pool.IndexOf(forceCharacterName);
        }
        else if (forceSecondPlayerCharacter)
        {
            forceSecondPlayerCharacter = false;
            at = pool.IndexOf(forceSecondCharacterName);
        }
        if (at < 0) at = ratioPower < 0 ? 0 : Process.Random.Next(pool.Count);
        var role = pool[at];
        pool.RemoveAt(at);
        return role;
    }

    /// <summary>Gives a player a certain role and leaves the pool as it is. A player who has a role keeps it.</summary>
    public async Task CreateDirectCharacter(
        string controllerId, int entityId, CharacterNames role, bool isSyncOperation, CustomDynamicData[] customData)
    {
        var character = GetCharacterByUniqueId(controllerId);
        if (character is null)
        {
            var created = await ModulesHandler!.ModuleRequest(
                new CreateCharacterModuleArgs(IsServer, controllerId, entityId, await InformationOf(role), customData));
            character = created.Character;
        }
        await onCharacterCreatedEvent.RaiseAndBroadcast(new(character, role, isSyncOperation, customData));
    }

    static async Task<CharacterInformationObject> InformationOf(CharacterNames role) =>
        (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(role))).InformationObject
        ?? throw new InvalidOperationException($"Nobody can be {role} in this match.");

    /// <summary>Replaces a player's role. Fails without changes if this match doesn't know the new one.</summary>
    public async Task ChangeCharacter(string controllerId, CharacterNames role, CustomDynamicData[] customData)
    {
        await InformationOf(role);
        await DestroyCharacter(controllerId);
        await CreateDirectCharacter(controllerId, -1, role, true, customData);
    }

    public async Task DestroyCharacter(string controllerId)
    {
        if (GetCharacterByUniqueId(controllerId) is not { } character) return;
        await MasterJobManager.DoJob(new MasterJobDeSpawn(character.TargetObject, character));
        onCharacterDestroyedEvent.Raise(new(character.EntityId, controllerId, character.Character.characterName));
    }

    // Finding roles.

    public EntityBaseCharacter[] GetCharacterEntities() => [.. characters];

    public EntityBaseCharacter? GetCharacterByRole(CharacterNames role) =>
        characters.Find(character => character.Character.characterName == role);

    public EntityBaseCharacter? GetCharacterByUniqueId(string controllerId) =>
        characters.Find(character => character.ControllerId == controllerId);

    // Role cards.

    /// <summary>Remembers whether a player's role card is open.</summary>
    public void ChangePlayerCharacterStatus(int entityId, ShowStatus status) =>
        characters.Find(character => character.EntityId == entityId)?
            .FindWorker<WorkerPlayerCharacterStatus>()?.ChangeRoleCardStatus(status);

    void OnPlayerCharacterStatusChangedEvent(PlayerCharacterStatusChangedEvent changed) =>
        onPlayerCharacterStatusChangedEvent.RaiseAndBroadcast(changed).Detach(this);
}
