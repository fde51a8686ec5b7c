namespace Tarnwick.Match.Client;

/// <summary>Who is still to speak in a round, as a phone can tell: it hears who begins and to which side the turn goes.</summary>
public sealed class SpeakingOrder
{
    readonly List<string> waiting;
    bool allowsChallenges;

    /// <param name="seats">All who live, by their numbers.</param>
    /// <param name="first">Who begins.</param>
    /// <param name="neighbour">Who sits next to him on the side where it goes on, dead or alive.</param>
    /// <param name="all">Everybody's ids by their numbers.</param>
    public SpeakingOrder(IReadOnlyCollection<string> seats, string first, string neighbour, IReadOnlyList<string> all)
    {
        var start = all.ToList().IndexOf(first);
        var backwards = start >= 0 && all.Count > 2 && all[(start + all.Count - 1) % all.Count] == neighbour;
        var step = backwards ? -1 : 1;
        waiting = start < 0 ? [] :
            [.. Enumerable.Range(0, all.Count).Select(turn => all[(start + step * turn + all.Count) % all.Count]).Where(seats.Contains)];
    }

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
