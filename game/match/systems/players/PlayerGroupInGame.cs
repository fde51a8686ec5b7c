using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>Players at the table, with the dead.</summary>
public sealed class PlayerGroupInGame(MasterWorkerPlayers roster, int seats) : BasePlayerGroup(PlayerTypeEnum.InGame, roster)
{
    readonly IntSequence freeNumbers = new(0, 1, seats, "PlayersNumber");
    readonly Dictionary<string, int> numbers = [];

    public override async Task<bool> ValidatePlayer(string uniqId, string deviceId)
    {
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        return match is not null && match.UniqIds.Contains(uniqId) && NumberOf(uniqId) >= 0;
    }

    protected override (string PointTag, int Number) AssignPlace(string uniqId) =>
        (string.Create(CultureInfo.InvariantCulture, $"Players_{seats}"), NumberOf(uniqId));

    /// <summary>The player's seat number, drawn when he first joins; -1 when no seat is left.</summary>
    int NumberOf(string uniqId)
    {
        if (!numbers.TryGetValue(uniqId, out var number) && freeNumbers.PickRandom(out number, remove: true)) numbers[uniqId] = number;
        return number;
    }

    public Player[] GetAlivePlayers() => [.. Players.Where(static player => !player.Entity.FindWorker<WorkerDie>()!.IsDead)];
}
