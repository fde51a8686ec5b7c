namespace Tarnwick.Match.Systems;

/// <summary>Takes those who died tonight out of the game, and announces their names.</summary>
public sealed class ShowAndApplyNightResultsState : MatchState
{
    public override async Task Start()
    {
        var night = await DoJob(new MasterJobGetPlayersWhoDieInNight());
        foreach (var player in night.Players)
        {
            if (await RoleOf(player) is { } role) await DoJob(new MasterJobAddDeadPlayer(role.Character.team));
            await DoJob(new MasterJobRemovePlayer(player.ConnectionId, player.EntityId));
        }
        await SetVoices(night.Players, speaker: true, microphone: false);
        if (night.Players is [])
        {
            await ShowPopup("در شب گذشته هیچکس از بازی خارج نشد");
            return;
        }
        var names = string.Concat(night.Players.Select(static player => NameOf(player) + "\n"));
        await ShowPopup($"بازیکنانی که در شب گذشته از بازی خارج شدند:\n{names}{await MafiaHitText(night)}");
    }

    /// <summary>Praise for the city if its shot has hit one of the Mafia.</summary>
    static async Task<string> MafiaHitText(MasterJobGetPlayersWhoDieInNightCallback night)
    {
        if (!night.SuccessSniperShot || !Array.Exists(night.Players, player => player.ConnectionId == night.SniperShotTargetCID)
            || night.SniperShotTargetTurn != (await DoJob(new MasterJobGetDayNumber())).DayNumber) return "";
        return (await DoJob(new MasterJobSetupDetail())).SetupId switch
        {
            "Classic" or "Sniper" => "\n<color=green>آفرین به این شهر با چنین تک‌تیراندازی!</color>",
            "GunSlinger" => "\n<color=green>آفرین به این شهر با چنین تکاوری!</color>",
            _ => "",
        };
    }
}
