namespace Tarnwick.Tests.Match;

/// <summary>What a process knows about a match, as text that can be compared with another's.</summary>
static class Knowledge
{
    /// <summary>Each seat with its player, and whether he lives.</summary>
    public static string[] Seats(this GameProcess process) =>
    [
        .. Players(process).Select(static player =>
        {
            var figure = player.Entity.TargetObject;
            var state = (figure.Child("Model")!.IsActive, figure.Child("Dead")!.IsActive) switch
            {
                (true, false) => "alive",
                (false, true) => "dead",
                _ => "undecided",
            };
            return $"{player.ConnectionId} {player.DisplayName} {player.CustomData.Int("Number")} {player.Entity.PlayerNumber()} "
                + $"{player.Entity.EntityId} {figure.WorldPosition} {state}";
        }).Order(),
    ];

    /// <summary>What everybody at the table knows.</summary>
    public static string[] OfTheMatch(this Table table, GameProcess process)
    {
        var deck = table.Clock.Ask(process, new MasterJobGetCharactersFromCharacterSetup());
        var (nights, _, isNight) = table.Clock.Ask(process, new MasterJobDayDetail());
        var (status, message) = table.Clock.Ask(process, new MasterJobGetCurrentGameSatus());
        var turn = table.Clock.Ask(process, new MasterJobGetTurnedPlayerData());
        var vote = table.Clock.Ask(process, new MasterJobIsVoteTime());
        return
        [
            .. process.Seats(),
            $"order: {Names(Players(process))}",
            $"away: {Names(Players(process).Where(static player => player.PeerId == -1))}",
            $"deck: {deck.DeckName} {string.Join(' ', deck.SpawnCharacterList)} {deck.Settings}",
            isNight ? $"night {nights}, {process.Scenes.Find<MasterWorkerDayNight>()!.NightTimer} left" : $"day {nights}",
            // Without a countdown, a phone that has never heard of one shows 100 instead of 0.
            $"countdown: {process.Scenes.Find<MasterWorkerTimer>()!.Timer % 100}",
            $"status: {status} {message}",
            $"state: {table.Clock.Ask(process, new MasterJobGetStateMachineCoreStatus())}",
            $"turn: {turn.TurnTag} {(turn.TurnTag == TurnTag.Speaking ? turn.Player?.ConnectionId : "")}",
            $"vote: {(vote.VoteTime ? $"{vote.Tag} {string.Join(' ', vote.Targets)}" : "closed")}",
            .. vote.Voters.Select(static candidate => $"for {candidate.Entity.ControllerId}: "
                + string.Join(' ', candidate.VoterList.Select(static voter => voter.ControllerId))).Order(),
            .. Players(process).Select(static player => player.Entity.FindWorker<WorkerPlayerRequest>()!.Request).OfType<IPlayerRequest>()
                .Select(static asked => $"{asked.RequestMakerControllerId} asks {asked.RequestId} of {asked.RequestAcceptor}"),
            .. table.Clock.Ask(process, new MasterJobGetPlayersDisconnectInfo()).PlayersDisconnectInfo.Select(static player =>
                $"{player.UniqId} is {(player.Connected ? "here" : "away")}, left: {player.Left} {player.ReasonTitle}, out: {player.Kicked}, dead: {player.Freeze}"),
            $"over: {table.Clock.Ask(process, new MasterJobGameIsOver()).GameIsOver}",
        ];
    }

    /// <summary>
    /// What others may not know: a player's marks, his role and its uses; for a commando whether he was hit, for the Mafia how many of them are dead.
    /// </summary>
    public static string[] OfThePlayer(this Table table, GameProcess process, string id)
    {
        var player = table.Clock.Ask(process, new MasterJobGetPlayer(id)).Player!.Entity;
        var role = table.Clock.Ask(process, new MasterJobFindEntityCharacter(id)).Entity;
        string[] marks = [];
        process.Do(() => marks =
        [
            .. Players(process).SelectMany(marked => marked.Entity.FindWorker<WorkerStatusEffect>()!.All
                .Where(held => held.Told.SyncTarget == SyncTargetType.Global || held.Told.TargetIds.Contains(id))
                .Select(held => $"{marked.ConnectionId} is marked: {held.Effect.StatusName} by {held.Effect.ApplierId}")).Order(),
        ]);
        if (role is null || table.Clock.Ask(process, new MasterJobIsPlayerDead(id)).IsDead) return marks;
        return
        [
            .. marks,
            $"{role.Character.characterName} {role.EntityId} {role.FindWorker<WorkerPlayerCharacterStatus>()?.RoleCardStatus}",
            .. (role.Character.characterName == CharacterNames.Commando ? new IEntity[] { role, player } : [role])
                .SelectMany(static entity => entity.FindWorker<WorkerAttribute>()?.GetAllAtts() ?? [])
                .Select(static attribute => $"{attribute.AttributeName} {attribute.Current} of {attribute.Max}"),
            .. role.Character.team == TeamNames.Mafia
                ? table.Clock.Ask(process, new MasterJobGetRelatedData()).DeadNumber.Select(static dead => $"{dead}")
                : [],
        ];
    }

    static string Names(IEnumerable<Player> players) => string.Join(' ', players.Select(static player => player.ConnectionId));

    static Player[] Players(GameProcess process) => process.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: false);
}
