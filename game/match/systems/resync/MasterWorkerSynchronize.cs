namespace Tarnwick.Match.Systems;

/// <summary>
/// Brings a joining phone up to date. It knows nothing itself: each step asks a system, and tells that one phone the answer in the
/// messages by which the phone would have heard of it.
/// </summary>
public sealed class MasterWorkerSynchronize : MasterWorkerNetworked
{
    public override Task ActiveMasterWorker()
    {
        ModulesHandler = new(new SyncTurnModule());
        MasterJobManager.SubscriptJob(this, (MasterJobSynchronizePlayer job) =>
        {
            if (IsServer) Synchronize(job.Player).Detach(this);
        });
        return Task.CompletedTask;
    }

    async Task Synchronize(Player player)
    {
        var phone = new JoiningPhone(player, (await MasterJobManager.DoJob(new MasterJobGetLineHandler())).LinesHandler);
        await Wait.Seconds(1);

        // The order counts: what comes later may need, or clear, what came before. A step that has to wait lets the next begin,
        // and one that fails harms no other.
        Begin(SyncLine);
        Begin(SyncPlayers);
        Begin(SyncDeck);
        Begin(SyncCharacter);
        Begin(SyncAttributes);
        Begin(SyncDeads);
        Begin(SyncDayNight);
        Begin(SyncTurn);
        Begin(SyncState);
        Begin(SyncStatusEffects);
        Begin(SyncGameStatus);
        Begin(SyncVote);
        Begin(SyncPlayerRequests);

        void Begin(Func<JoiningPhone, Task> step) => step(phone).Detach($"{step.Method.Name} for {phone.Id}");
    }

    readonly record struct JoiningPhone(Player Player, LinesHandler LinesHandler)
    {
        public string Id => Player.ConnectionId;

        public void Tell(Message message) => LinesHandler.SendToPlayer(Id, message);

        public async Task<EntityBaseCharacter?> FindRole() => (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Id))).Entity;
    }

    /// <summary>Lets him hear, and be heard by, those who are awake with him.</summary>
    static async Task SyncLine(JoiningPhone phone)
    {
        var role = await phone.FindRole();
        var isNight = (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight;
        var isMafia = role?.Character.team == TeamNames.Mafia;
        if (isMafia) await MasterJobManager.DoJob(new MasterJobSetLineForPlayer(phone.Id));
        // Whoever has no role yet stays where he is: the day brings back only those who have one.
        if (isNight && role is null) return;
        phone.LinesHandler.ChangePlayerLine(phone.Id, !isNight ? LineName.Global : isMafia ? LineName.Mafia : LineName.Self);
    }

    static async Task SyncPlayers(JoiningPhone phone)
    {
        var groups = await MasterJobManager.DoJob(new MasterJobGetPlayerGroups());
        phone.Tell(new MessagePlayersChanged { Players = groups.Players });
    }

    static async Task SyncDeck(JoiningPhone phone)
    {
        var deck = await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup());
        phone.Tell(new MessageSyncDeck { Deck = new(deck.DeckName, deck.SpawnCharacterList, deck.Settings, deck.Addons) });
    }

    static async Task SyncCharacter(JoiningPhone phone)
    {
        if (await phone.FindRole() is not { } role) return;
        phone.Tell(new MessageCharacterCreated
        {
            ControllerId = phone.Id,
            EntityId = role.EntityId,
            CharacterName = role.Character.characterName,
            IsSyncOperation = true,
            CustomData = [.. phone.Player.Entity.CustomDataHandler.data],
        });
        if (role.FindWorker<WorkerPlayerCharacterStatus>() is { } card)
            phone.Tell(new MessageSyncPlayerCharacterStatus { EntityId = role.EntityId, RoleCardStatus = card.RoleCardStatus });
    }

    /// <summary>Those of his role, and his health.</summary>
    static async Task SyncAttributes(JoiningPhone phone)
    {
        (await phone.FindRole())?.FindWorker<WorkerAttribute>()?.SyncAttributes();
        phone.Player.Entity.FindWorker<WorkerAttribute>()?.SyncAttributes();
    }

    static async Task SyncDeads(JoiningPhone phone)
    {
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players;
        var dead = players.Where(static other => other.Entity.FindWorker<WorkerDie>()!.IsDead);
        phone.Tell(new MessageSyncRemovedPlayers { DeadIds = [.. dead.Select(static other => other.ConnectionId)] });
        // Only the Mafia knows how many of each team are dead.
        if (await phone.Player.Team() != TeamNames.Mafia) return;
        phone.Tell(new MessageDeacCountChange { DeadNumber = (await MasterJobManager.DoJob(new MasterJobGetRelatedData())).DeadNumber });
    }

    /// <summary>By day, too, a phone has to know how many nights have passed.</summary>
    static async Task SyncDayNight(JoiningPhone phone)
    {
        var (isNight, nights, actions) = await MasterJobManager.DoJob(new MasterJobIsNight());
        if (isNight) phone.Tell(new MessageGoNightSuccess { NightCount = nights, ActiveActions = actions });
        else if (nights > 0) phone.Tell(new MessageGoDaySuccess { NightCount = nights });
    }

    Task SyncTurn(JoiningPhone phone) => ModulesHandler!.ModuleRequest(new SyncTurnModuleArgs(phone.Player, phone.LinesHandler));

    static async Task SyncState(JoiningPhone phone)
    {
        var (lastId, lastName, id, name) = await MasterJobManager.DoJob(new MasterJobGetStateMachineCoreStatus());
        if (string.IsNullOrEmpty(name)) return;
        phone.Tell(new MessageStateChanged { FromId = lastId, FromName = lastName, ToId = id, ToName = name });
    }

    static Task SyncStatusEffects(JoiningPhone phone) => MasterJobManager.DoJob(new MasterJobStatusEffectsSyncForPlayer(phone.Id));

    static async Task SyncGameStatus(JoiningPhone phone)
    {
        var (tag, message) = await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus());
        phone.Tell(new MessageGameStatusChanged { Tag = tag, Message = message });
    }

    static async Task SyncVote(JoiningPhone phone)
    {
        await Wait.Seconds(1);
        var vote = await MasterJobManager.DoJob(new MasterJobIsVoteTime());
        if (!vote.VoteTime) return;
        phone.Tell(new MessageSyncVotes
        {
            Data = vote.Voters.ToDictionary(
                static candidate => candidate.Entity.EntityId,
                static candidate => candidate.VoterList.Select(static voter => voter.EntityId).ToArray()),
            TargetsControllerIds = vote.Targets,
            Tag = vote.Tag,
            Offset = vote.Offset,
        });
    }

    static async Task SyncPlayerRequests(JoiningPhone phone)
    {
        foreach (var other in (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players)
        {
            if (other.Entity.FindWorker<WorkerPlayerRequest>() is not { Request: { } request, CurrentSync: var told }) continue;
            if (told.SyncTarget == SyncTargetType.Player && !told.TargetIds.Contains(phone.Id)) continue;
            phone.Tell(new MessageSetPlayerRequest
            {
                EntityId = request.RequestTargetEntityId,
                ControllerId = request.RequestMakerControllerId,
                RequestId = request.RequestId,
                RequestAcceptor = request.RequestAcceptor,
                Data = [.. request.Handler.data],
            });
        }
    }
}
