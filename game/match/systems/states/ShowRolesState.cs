using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Gives players time to look at their roles. Players who join meanwhile get one, too.</summary>
public sealed class ShowRolesState : MatchState
{
    Listening listening = new();

    [Range(Least, Most)] public float time { get; init; } = 10;

    public override async Task Start()
    {
        await ForEachLate(static player => DoJob(new MasterJobDealLateCharacter(player.ConnectionId)));
        await DoJob(new MasterJobInitCalculator());
        await TakeABreath(time, least: 8);
    }

    /// <summary>Players who join from now on only watch. Without a role they would otherwise vote and count as living.</summary>
    public override async Task End()
    {
        await DoJob(new MasterJobEndDeal());
        await ForEachLate(static async player =>
        {
            await SetVoices([player], speaker: true, microphone: false);
            await DoJob(new MasterJobRemovePlayer(player.ConnectionId));
            await DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
                player.ConnectionId, "نقش‌ها پخش شده‌اند و بازی راه افتاده است. این دست را تماشا کن تا دست بعد.", "کمی دیر رسیدی"));
        });
    }

    /// <summary>Applies an action to every player without a role, and to those who join until the next call.</summary>
    async Task ForEachLate(Func<Player, Task> act)
    {
        listening.End();
        MasterBroadcast.SubscripBroadcast(listening = new(), (PlayerAddedEvent late) =>
            late.PlayerType == PlayerTypeEnum.InGame ? act(late.Player) : Task.CompletedTask);
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is null) await act(player);
    }
}
