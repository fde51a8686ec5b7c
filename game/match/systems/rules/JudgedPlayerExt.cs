namespace Tarnwick.Match.Systems;

/// <summary>Facts about a player that the rules need.</summary>
static class JudgedPlayerExt
{
    const string DefenseHistoryKey = "DefenseHistory";

    /// <summary>Number of votes for the player.</summary>
    public static int Votes(this Player player) => player.Entity.FindWorker<WorkerPlayerVote>()?.VoterList.Count ?? 0;

    /// <summary>Days on which the player had to defend himself. Stored on his entity, because his seat's data is reset when he returns.</summary>
    public static int DefenseHistory(this Player player) => player.Entity.CustomDataHandler.Int(DefenseHistoryKey);

    public static void AddDefense(this Player player)
    {
        player.Entity.CustomDataHandler.Add(DefenseHistoryKey, player.DefenseHistory() + 1);
        player.CustomData.Add(DefenseHistoryKey, player.DefenseHistory());
    }

    /// <summary>The team of the player's role; unknown before the deal.</summary>
    public static async Task<TeamNames> Team(this Player player)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.Entity.ControllerId))).Entity;
        return role?.Character.team ?? TeamNames.Unknown;
    }
}
