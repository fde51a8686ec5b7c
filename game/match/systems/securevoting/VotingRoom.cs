namespace Tarnwick.Match.Systems;

/// <summary>The votes of a hidden vote. Nobody can tell from them who has voted.</summary>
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

    /// <summary>Who has the most votes, at least -1; of several the lot decides.</summary>
    public int GetResult(string key, Random random)
    {
        if (!IsOwnedWith(key) || votes.Count == 0 || votes.Values.Max() is var most && most < -1) return -1;
        int[] leading = [.. votes.Where(target => target.Value == most).Select(static target => target.Key)];
        return leading[random.Next(leading.Length)];
    }
}
