using System.Text;

namespace Tarnwick.Match.Systems;

/// <summary>Takes players who have left for good out of the game, and announces them.</summary>
public sealed class CheckingPlayersWhoLeftTheGame : MatchState
{
    public override async Task Start()
    {
        if (!(await RemoveLeavers()).Told) return;
        await DoJob(new MasterJobSetStatusQueryPermision(true));
        await TakeABreath(5);
    }

    /// <summary>Returns everybody who has left for good, and whether anybody was announced.</summary>
    /// <param name="always">Marks all leavers as handled even if nobody was taken out this time.</param>
    internal static async Task<(PlayerDisconnectInfo[] Leavers, bool Told)> RemoveLeavers(bool always = true)
    {
        var leavers = (await DoJob(new MasterJobGetLeavedGames())).LeavedPlayers ?? [];
        var names = new StringBuilder();
        foreach (var leaver in leavers)
        {
            // Players who died before are already out of the game.
            if (leaver.Kicked || leaver.Freeze) continue;
            var player = (await DoJob(new MasterJobGetPlayer(leaver.UniqId))).Player;
            if (player is null || !(await DoJob(new MasterJobRemovePlayer(leaver.UniqId))).Success) continue;
            if (await RoleOf(player) is { } role) await DoJob(new MasterJobAddDeadPlayer(role.Character.team));
            names.Append($"{NameOf(player)} ({leaver.ReasonTitle})\n");
        }
        if (always || names.Length > 0) await DoJob(new MasterJobLeftPlayersKicked());
        if (names.Length > 0) await ShowPopup($"بازیکنانی که اخراج انضباطی شدند: \n{names}");
        return (leavers, names.Length > 0);
    }
}
