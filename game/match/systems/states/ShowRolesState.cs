using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Gives everybody time to look at his role; whoever sits down meanwhile gets one too. The rules learn now how many play.</summary>
public sealed class ShowRolesState : MatchState
{
    Listening door = new();

    [Range(Least, Most)] public float time { get; init; } = 10;

    public override async Task Start()
    {
        await ForEachLate(static player => DoJob(new MasterJobDealLateCharacter(player.ConnectionId)));
        await DoJob(new MasterJobInitCalculator());
        await TakeABreath(time, least: 8);
    }

    /// <summary>From now on, whoever comes too late for a role only watches: he would vote, and count as one of the living.</summary>
    public override Task End() => ForEachLate(static async player =>
    {
        await SetVoices([player], speaker: true, microphone: false);
        await DoJob(new MasterJobRemovePlayer(player.ConnectionId));
        await DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
            player.ConnectionId, "نقش‌ها پخش شده‌اند و بازی راه افتاده است. این دست را تماشا کن تا دست بعد.", "کمی دیر رسیدی"));
    });

    /// <summary>Does it with everybody who has no role, and with whoever comes until something else is done with them.</summary>
    async Task ForEachLate(Func<Player, Task> act)
    {
        door.End();
        MasterBroadcast.SubscripBroadcast(door = new(), (PlayerAddedEvent late) =>
            late.PlayerType == PlayerTypeEnum.InGame ? act(late.Player) : Task.CompletedTask);
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is null) await act(player);
    }
}
