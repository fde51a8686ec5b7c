namespace Tarnwick.Match.Client;

/// <summary>Players who haven't spoken in a round yet. A phone works them out from the first speaker and the direction.</summary>
public sealed class SpeakingOrder
{
    readonly List<string> waiting;
    bool allowsChallenges;

    /// <param name="living">Players who can speak.</param>
    /// <param name="first">The first speaker.</param>
    /// <param name="neighbour">His neighbour in the direction of the turns, dead or alive.</param>
    /// <param name="all">All players by seat number, with the dead.</param>
    public SpeakingOrder(IReadOnlyCollection<string> living, string first, string neighbour, string[] all)
    {
        var start = Array.IndexOf(all, first);
        string[] round = start < 0 ? [] : [.. all[start..], .. all[..start]];
        if (round.Length > 2 && round[^1] == neighbour) Array.Reverse(round, 1, round.Length - 1);
        waiting = [.. round.Where(living.Contains)];
    }

    /// <summary>The rest of a round, for a phone that joins during it.</summary>
    public SpeakingOrder(IEnumerable<string> waiting, bool allowsChallenges) => (this.waiting, this.allowsChallenges) = ([.. waiting], allowsChallenges);

    public IReadOnlyList<string> Waiting => waiting;

    /// <summary>
    /// Notes who is speaking. If challenges are allowed in this round but not in this speech, the speaker is a challenger, and his own turn is still to come.
    /// </summary>
    public void Speaks(string id, bool canBeChallenged)
    {
        allowsChallenges |= canBeChallenged;
        if (allowsChallenges && !canBeChallenged) return;
        // A phone that was away has missed some turns.
        waiting.RemoveRange(0, waiting.IndexOf(id) + 1);
    }

    public void Dies(string id) => waiting.Remove(id);
}
