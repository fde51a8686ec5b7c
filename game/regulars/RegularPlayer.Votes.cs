namespace Tarnwick.Regulars;

// How a regular votes.
public sealed partial class RegularPlayer
{
    /// <summary>Seconds after which he no longer votes.</summary>
    const double VoteTime = 3.4;

    StartVotingEvent vote = new([], VotingTag.None, 0);

    /// <summary>Votes for each player in the day's first vote, and in the present one.</summary>
    readonly Dictionary<string, int> first = [], now = [];

    /// <summary>Players for whom he has voted in the present vote.</summary>
    readonly HashSet<string> mine = [];

    /// <summary>The present candidate; empty between two of them.</summary>
    string votedOn = "";

    /// <summary>Makes him vote more readily, because the match is getting late or the last day's vote sent nobody out.</summary>
    bool votesReadily, hasSomebodyGone;

    void ListenToVotes()
    {
        MasterBroadcast.SubscripBroadcast(this, (StartVotingEvent told) =>
        {
            vote = told;
            now.Clear();
            mine.Clear();
            if (told.Tag == VotingTag.First) first.Clear();
        });
        MasterBroadcast.SubscripBroadcast(this,
            (PlayerDeadEvent dead) => { hasSomebodyGone |= vote.Tag == VotingTag.Second && vote.TargetControllerIds.Contains(dead.ControllerID); });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) =>
        {
            (votesReadily, hasSomebodyGone) = (night > 1 && (!hasSomebodyGone || night > 2), false);
            vote = new([], VotingTag.None, 0);
        });
        MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent told) =>
        {
            now[told.Entity.ControllerId] = told.Count;
            if (vote.Tag == VotingTag.First) first[told.Entity.ControllerId] = told.Count;
        });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent told) =>
        {
            votedOn = told.ControllerId;
            if (told.ControllerId != Me) Run(me => Vote(me, told.ControllerId));
        });
        MasterBroadcast.SubscripBroadcast(this, (EndVotingForSpecificPlayerEvent _) => { votedOn = ""; });
        MasterBroadcast.SubscripBroadcast(this, (VotersResetEvent told) =>
        {
            now.Remove(told.Entity.ControllerId);
            // A moderator lets everybody vote once more, and little time is left.
            if (told.Entity.ControllerId == votedOn && mine.Contains(votedOn)) Run(VoteAgain);
        });
    }

    async Task VoteAgain(Routine me)
    {
        var candidate = votedOn;
        await me.Seconds(Patience.Least + Process.Random.NextDouble());
        if (candidate == votedOn && await Self() is { } self) await RaiseHand(self);
    }

    static Task RaiseHand(Player self) => Send(CommandNames.PlayerAddVote, new("EntityId", self.EntityId), new("ControllerId", Me));

    async Task Vote(Routine me, string candidate)
    {
        if (await Self() is not { } self) return;
        // The surer he is, the earlier he votes. Doubters wait to see how many others vote.
        var (living, mood) = ((await Living()).Length, Process.Random.Next(100));
        // A moderator has sent everybody away.
        if (living == 0) return;
        var hesitation = Math.Clamp(100 - VoteChance(candidate, MatesOf(self), living), 0, 100) / 100.0;
        await me.Seconds(Math.Min(VoteTime, Patience.Least + 2 * hesitation + 1.6 * Process.Random.NextDouble()));
        if (mood >= VoteChance(candidate, MatesOf(self), living)) return;
        mine.Add(candidate);
        await RaiseHand(self);
    }

    /// <summary>Chance in percent that he votes for the candidate now.</summary>
    int VoteChance(string candidate, string[] mates, int living)
    {
        var hands = now.GetValueOrDefault(candidate);
        // He joins a vote against a mate only when that one is lost: defending him would give both away.
        if (mates.Contains(candidate)) return 2 * hands >= living ? 60 : 0;
        if (opinions.Found(candidate) is { } known) return known ? 97 : 1;
        // The fewer players are left, the more each vote influences the others.
        return (vote.Tag == VotingTag.First ? FirstVoteChance(candidate) : SecondVoteChance(candidate, living)) + (votesReadily ? 100 : 50) * hands / living;
    }

    /// <summary>Chance in percent in the first vote. Players whom nobody has accused get hardly any votes.</summary>
    int FirstVoteChance(string candidate)
    {
        if (opinions.AccusersToday(candidate) == 0) return 2;
        string[] accused = [.. opinions.Ranked(vote.TargetControllerIds.Where(id => id != Me && opinions.AccusersToday(id) > 0))];
        return Array.IndexOf(accused, candidate) switch
        {
            0 when opinions.HasAccused(candidate) => 92,
            0 => 62 + temper.Nerve / 3,
            1 when votesReadily || opinions.Of(candidate) > 50 => temper.Nerve / 2,
            // He has accused this player, but others may have changed his mind.
            _ => opinions.HasAccused(candidate) ? 40 : 5,
        };
    }

    /// <summary>Chance in percent in the second vote. Somebody should go before the night, so if his own suspect gets away he votes for the next.</summary>
    int SecondVoteChance(string candidate, int living)
    {
        var candidates = vote.TargetControllerIds;
        var isWorst = candidates.Where(id => id != Me).MaxBy(id => opinions.Of(id) + 10 * first.GetValueOrDefault(id)) == candidate;
        var condemned = candidates.Where(id => id != candidate && 2 * now.GetValueOrDefault(id) >= living).ToArray();
        // If two players have enough votes, none may have to go.
        if (condemned.Any(mine.Contains)) return 0;
        var isLastChance = candidates.LastOrDefault() == candidate && condemned.Length == 0;
        return !isWorst && !isLastChance ? 10 : !votesReadily && opinions.IsConvincedBy(candidate) ? 50 : isWorst ? 95 : 90;
    }
}
