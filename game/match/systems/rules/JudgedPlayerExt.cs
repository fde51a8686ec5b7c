namespace Tarnwick.Match.Systems;

/// <summary>What the rules look at when they judge a player.</summary>
static class JudgedPlayerExt
{
    const string DefenseHistoryKey = "DefenseHistory";

    /// <summary>The number of players who vote for him.</summary>
    public static int Votes(this Player player) => player.Entity.FindWorker<WorkerPlayerVote>()?.VoterList.Count ?? 0;

    /// <summary>The days on which he had to defend himself. His entity knows them: his seat's data begins anew when he comes back.</summary>
    public static int DefenseHistory(this Player player) => player.Entity.CustomDataHandler.Int(DefenseHistoryKey);

    public static void AddDefense(this Player player) =>
        player.Entity.CustomDataHandler.Add(DefenseHistoryKey, player.DefenseHistory() + 1);

    /// <summary>The team of his role; unknown before the deal.</summary>
    public static async Task<TeamNames> Team(this Player player)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.Entity.ControllerId))).Entity;
        return role?.Character.team ?? TeamNames.Unknown;
    }
}
