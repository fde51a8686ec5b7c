namespace Tarnwick.Match.Client;

/// <summary>Who is still to speak in a round, as a phone can tell: it hears who begins and to which side the turn goes.</summary>
public sealed class SpeakingOrder
{
    readonly List<string> waiting;
    bool allowsChallenges;

    /// <param name="living">Who can speak.</param>
    /// <param name="first">Who begins.</param>
    /// <param name="neighbour">Who sits next to him on the side where it goes on, dead or alive.</param>
    /// <param name="all">Everybody by the numbers of their seats, the dead too.</param>
    public SpeakingOrder(IReadOnlyCollection<string> living, string first, string neighbour, string[] all)
    {
        var start = Array.IndexOf(all, first);
        string[] round = start < 0 ? [] : [.. all[start..], .. all[..start]];
        if (round.Length > 2 && round[^1] == neighbour) Array.Reverse(round, 1, round.Length - 1);
        waiting = [.. round.Where(living.Contains)];
    }

    /// <summary>The rest of a round, as it is told to a phone that comes to it late.</summary>
    public SpeakingOrder(IEnumerable<string> waiting, bool allowsChallenges) => (this.waiting, this.allowsChallenges) = ([.. waiting], allowsChallenges);

    public IReadOnlyList<string> Waiting => waiting;

    public string? Next => waiting.FirstOrDefault();

    /// <summary>Somebody speaks. Where challenges are allowed, one who can't be challenged himself is a challenger: his own turn is yet to come.</summary>
    public void Speaks(string id, bool canBeChallenged)
    {
        allowsChallenges |= canBeChallenged;
        if (allowsChallenges && !canBeChallenged) return;
        // A phone that was away has missed some turns.
        waiting.RemoveRange(0, waiting.IndexOf(id) + 1);
    }

    public void Dies(string id) => waiting.Remove(id);
}
