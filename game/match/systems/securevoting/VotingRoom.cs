namespace Tarnwick.Match.Systems;

/// <summary>The counts of a hidden vote, without who voted.</summary>
sealed class VotingRoom(string roomKey, string votingBoxKey)
{
    readonly Dictionary<int, int> votes = [];

    public bool IsOwnedWith(string key) => key == votingBoxKey;

    public bool AddVotePlayer(string key, int target, int value)
    {
        if (key != roomKey) return false;
        votes[target] = votes.GetValueOrDefault(target) + value;
        return true;
    }

    /// <summary>The candidate with the highest sum, drawn by lot in a tie; -1 without votes, or if every sum is below -1.</summary>
    public int GetResult(string key, Random random)
    {
        if (!IsOwnedWith(key) || votes.Count == 0 || votes.Values.Max() is var most && most < -1) return -1;
        int[] leading = [.. votes.Where(target => target.Value == most).Select(static target => target.Key)];
        return leading[random.Next(leading.Length)];
    }
}
