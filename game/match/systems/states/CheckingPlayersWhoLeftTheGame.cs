using System.Text;

namespace Tarnwick.Match.Systems;

/// <summary>Takes those who have left for good from the game, and says who they were.</summary>
public sealed class CheckingPlayersWhoLeftTheGame : MatchState
{
    public override async Task Start()
    {
        if (!(await Expel()).Told) return;
        await DoJob(new MasterJobSetStatusQueryPermision(true));
        await TakeABreath(5);
    }

    /// <summary>Everybody who has left for good, and whether there was something to tell of them.</summary>
    /// <param name="always">Closes the book on leavers also when nobody was taken out now.</param>
    internal static async Task<(PlayerDisconnectInfo[] Leavers, bool Told)> Expel(bool always = true)
    {
        var leavers = (await DoJob(new MasterJobGetLeavedGames())).LeavedPlayers ?? [];
        var names = new StringBuilder();
        foreach (var leaver in leavers)
        {
            // Whoever had died before is out of the game already.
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
