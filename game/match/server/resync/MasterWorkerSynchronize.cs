/*
 * Answers MasterJobSynchronizePlayer by starting Synchronize in the background, which fetches the
 * LinesHandler, waits a second and then begins the steps in a fixed order for that one player. The
 * steps read the present state through jobs or from the workers of an entity. The turn is left to
 * SyncTurnModule, reached through ModulesHandler, which has to be set before the first job comes.
 */
namespace Tarnwick.Match.Server;

/// <summary>
/// Brings a joining phone up to date. It knows nothing itself: each step asks a system, and tells that one phone the answer in the
/// messages by which the phone would have heard of it.
/// </summary>
public sealed class MasterWorkerSynchronize : MasterWorkerNetworked
{
    public override Task ActiveMasterWorker()
    {
        // Set before the job is subscribed, because SyncTurn relies on it not being null.
        ModulesHandler = new(new SyncTurnModule());
        MasterJobManager.SubscriptJob(this, (MasterJobSynchronizePlayer job) =>
        {
            // The job is answered before the steps have begun, so its callback doesn't mean that
            // the phone is up to date. On a phone the job is answered too, but nothing is started.
            if (IsServer) Synchronize(job.Player).Detach(this);
            return new MasterJobSynchronizePlayerCallback();
        });
        return Task.CompletedTask;
    }

    async Task Synchronize(Player player)
    {
        var lines = (await MasterJobManager.DoJob(new MasterJobGetLineHandler())).LinesHandler;
        // The steps ask only after this second, so they tell the state as it is then, not as it
        // was when the job came.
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
        Begin(SyncGameStatus);
        Begin(SyncVote);
        Begin(SyncPlayerRequests);

        // Each step needs this same signature. The label names step and player, so that a failure
        // can be traced to both.
        void Begin(Func<Player, LinesHandler, Task> step) => step(player, lines).Detach($"{step.Method.Name} for {player.ConnectionId}");
    }

    /// <summary>
    /// Null when the job finds no character for the player, so each caller has to handle that case.
    /// </summary>
    static async Task<EntityBaseCharacter?> RoleOf(Player player) =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;

    /// <summary>Lets him hear, and be heard by, those who are awake with him.</summary>
    static async Task SyncLine(Player player, LinesHandler lines)
    {
        var role = await RoleOf(player);
        var isNight = (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight;
        var isMafia = role?.Character.team == TeamNames.Mafia;
        // Done by day as well, since it depends on the role alone; the line he is on now is chosen
        // below.
        if (isMafia) await MasterJobManager.DoJob(new MasterJobSetLineForPlayer(player.ConnectionId));
        // Whoever has no role yet stays where he is: the day brings back only those who have one.
        if (isNight && role is null) return;
        // By day everybody goes to Global, even without a role. By night a role of the Mafia goes
        // to Mafia, and any other role to Self.
        lines.ChangePlayerLine(player.ConnectionId, !isNight ? LineName.Global : isMafia ? LineName.Mafia : LineName.Self);
    }

    static async Task SyncPlayers(Player player, LinesHandler lines)
    {
        // The groups are sent whole, not as single changes, because a returning phone may have
        // missed any number of them.
        var groups = await MasterJobManager.DoJob(new MasterJobGetPlayerGroups());
        lines.SendToPlayer(player.ConnectionId, new MessagePlayersChanged { Players = groups.Players });
    }

    static async Task SyncDeck(Player player, LinesHandler lines)
    {
        var deck = await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup());
        lines.SendToPlayer(player.ConnectionId, new MessageSyncDeck
        {
            Deck = new(deck.DeckName, deck.SpawnCharacterList, deck.Settings, deck.Addons),
        });
    }

    static async Task SyncCharacter(Player player, LinesHandler lines)
    {
        // Without a role there is nothing to tell: neither character, ammunition nor card status.
        if (await RoleOf(player) is not { } role) return;
        // The custom data is copied into a new collection, so entries added to the player's own
        // later don't get into this message.
        lines.SendToPlayer(player.ConnectionId, new MessageCharacterCreated
        {
            ControllerId = player.ConnectionId,
            EntityId = role.EntityId,
            CharacterName = role.Character.characterName,
            IsSyncOperation = true,
            CustomData = [.. player.Entity.CustomDataHandler.data],
        });
        // Set to what it is, the ammunition is announced again.
        if (role.FindWorker<WorkerAttribute>()?.FindAttribute(AttributesData.ATTRIBUTE_AMO) is { Current: >= 0 } ammunition)
            ammunition.Set(ammunition.Current);
        // Follows the MessageCharacterCreated with the same EntityId; a role without this worker
        // gets no card status.
        if (role.FindWorker<WorkerPlayerCharacterStatus>() is { } card)
            lines.SendToPlayer(player.ConnectionId, new MessageSyncPlayerCharacterStatus
            {
                EntityId = role.EntityId, RoleCardStatus = card.RoleCardStatus,
            });
    }

    /// <summary>
    /// WorkerAttribute does the announcing itself, and a missing role or worker ends the step
    /// quietly. The parameter lines is there for the signature that Begin wants.
    /// </summary>
    static async Task SyncAttributes(Player player, LinesHandler lines) =>
        (await RoleOf(player))?.FindWorker<WorkerAttribute>()?.SyncAttributes();

    static async Task SyncDeads(Player player, LinesHandler lines)
    {
        // Each player's entity must have a WorkerDie: without one, the step ends before either
        // message is sent. With nobody dead, an empty list is sent.
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players;
        lines.SendToPlayer(player.ConnectionId, new MessageSyncRemovedPlayers
        {
            DeadIds =
            [
                .. players.Where(static other => other.Entity.FindWorker<WorkerDie>()!.IsDead).Select(static dead => dead.ConnectionId),
            ],
        });
        // Only the Mafia knows how many of each team are dead.
        if (await player.Team() != TeamNames.Mafia) return;
        var dead = await MasterJobManager.DoJob(new MasterJobGetRelatedData());
        lines.SendToPlayer(player.ConnectionId, new MessageDeacCountChange { DeadNumber = dead.DeadNumber });
    }

    /// <summary>By day, too, a phone has to know how many nights have passed.</summary>
    static async Task SyncDayNight(Player player, LinesHandler lines)
    {
        // With nights at 2, the phone hears of night 2 and its actions while it is night, and of
        // day 2 without actions while it is day. By day with nights at 0 nothing is sent, as no
        // night has passed.
        var (isNight, nights, actions) = await MasterJobManager.DoJob(new MasterJobIsNight());
        if (isNight) lines.SendToPlayer(player.ConnectionId, new MessageGoNightSuccess { NightCount = nights, ActiveActions = actions });
        else if (nights > 0) lines.SendToPlayer(player.ConnectionId, new MessageGoDaySuccess { NightCount = nights });
    }

    Task SyncTurn(Player player, LinesHandler lines) => ModulesHandler!.ModuleRequest(new SyncTurnModuleArgs(player, lines));

    static async Task SyncState(Player player, LinesHandler lines)
    {
        var (lastId, lastName, id, name) = await MasterJobManager.DoJob(new MasterJobGetStateMachineCoreStatus());
        // An id or a name is enough to go on. The last state isn't checked, so a match still in
        // its first state is told as well.
        if (string.IsNullOrEmpty(id) && string.IsNullOrEmpty(name)) return;
        lines.SendToPlayer(player.ConnectionId, new MessageStateChanged { FromId = lastId, FromName = lastName, ToId = id, ToName = name });
    }

    static async Task SyncGameStatus(Player player, LinesHandler lines)
    {
        var (tag, message) = await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus());
        lines.SendToPlayer(player.ConnectionId, new MessageGameStatusChanged { Tag = tag, Message = message });
    }

    static async Task SyncVote(Player player, LinesHandler lines)
    {
        // Comes on top of the second in Synchronize, so the later steps don't wait for it. Whether
        // there is a vote is asked afterwards: one that ends meanwhile is not told.
        await Wait.Seconds(1);
        var vote = await MasterJobManager.DoJob(new MasterJobIsVoteTime());
        if (!vote.VoteTime) return;
        // Data leads from each candidate's EntityId to those of his voters: if 3 and 5 voted for
        // 7, the entry is 7 with [3, 5], and a candidate without votes has an empty array. A
        // candidate may stand in Voters only once, since ToDictionary throws on a repeated key.
        lines.SendToPlayer(player.ConnectionId, new MessageSyncVotes
        {
            Data = vote.Voters.ToDictionary(
                static candidate => candidate.Entity.EntityId,
                static candidate => candidate.VoterList.Select(static voter => voter.EntityId).ToArray()),
            TargetsControllerIds = vote.Targets,
            Tag = vote.Tag,
            Offset = vote.Offset,
        });
    }

    static async Task SyncPlayerRequests(Player player, LinesHandler lines)
    {
        foreach (var other in (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players)
        {
            // Passes over players who have no request at present; told is the audience kept with
            // the request.
            if (other.Entity.FindWorker<WorkerPlayerRequest>() is not { Request: { } request, CurrentSync: var told }) continue;
            // A request for certain players stays among them: with A and B as targets, a joining B
            // gets it and a joining C doesn't. Any other kind of audience lets it through.
            if (told.SyncTarget == SyncTargetType.Player && !told.TargetIds.Contains(player.ConnectionId)) continue;
            lines.SendToPlayer(player.ConnectionId, new MessageSetPlayerRequest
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
