using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Gives everybody time to look at his role. The rules learn now how many play.</summary>
public sealed class ShowRolesState : MatchState
{
    [Range(Least, Most)] public float time { get; init; } = 10;

    public override async Task Start()
    {
        await DoJob(new MasterJobInitCalculator());
        await TakeABreath(time);
    }

    /// <summary>From now on, whoever comes too late for a role only watches: he would vote, and count as one of the living.</summary>
    public override async Task End()
    {
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent late) =>
            late.PlayerType == PlayerTypeEnum.InGame ? Exclude(late.Player) : Task.CompletedTask);
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is null) await Exclude(player);
    }

    static async Task Exclude(Player player)
    {
        await SetVoices([player], speaker: true, microphone: false);
        await DoJob(new MasterJobRemovePlayer(player.ConnectionId));
    }
}
