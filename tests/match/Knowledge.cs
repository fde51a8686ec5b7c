namespace Tarnwick.Tests.Match;

/// <summary>What a process knows of a match, as text that can be compared with what another one knows.</summary>
static class Knowledge
{
    /// <summary>Who sits where, and whether he lives.</summary>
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

    /// <summary>All that everybody at the table knows.</summary>
    public static string[] OfTheMatch(this Table table, GameProcess process)
    {
        TCallback Ask<TCallback>(IMasterJobArgs<TCallback> job) where TCallback : IMasterJobCallback =>
            table.Clock.Await(process, () => MasterJobManager.DoJob(job));

        var deck = Ask(new MasterJobGetCharactersFromCharacterSetup());
        var (nights, _, isNight) = Ask(new MasterJobDayDetail());
        var (status, message) = Ask(new MasterJobGetCurrentGameSatus());
        return
        [
            .. process.Seats(),
            $"order: {string.Join(' ', Players(process).Select(static player => player.ConnectionId))}",
            $"away: {string.Join(' ', Players(process).Where(static player => player.PeerId == -1).Select(static player => player.ConnectionId))}",
            $"deck: {deck.DeckName} {string.Join(' ', deck.SpawnCharacterList)} {deck.Settings}",
            isNight ? $"night {nights}, {process.Scenes.Find<MasterWorkerDayNight>()!.NightTimer} left" : $"day {nights}",
            // A phone that has never heard of a countdown shows a hundred seconds in place of none.
            $"countdown: {process.Scenes.Find<MasterWorkerTimer>()!.Timer % 100}",
            $"status: {status} {message}",
            $"over: {Ask(new MasterJobGameIsOver()).GameIsOver}",
        ];
    }

    static Player[] Players(GameProcess process) => process.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: false);
}
