namespace Tarnwick.Regulars;

// Whom it votes for, and when it raises its hand.
public sealed partial class RegularPlayer
{
    /// <summary>The seconds in which all hands go up that do.</summary>
    const double LongestThought = 3.4;

    StartVotingEvent vote = new([], VotingTag.None, 0);

    /// <summary>How many hands there were for whom, in the day's first vote and in the one that goes on.</summary>
    readonly Dictionary<string, int> first = [], now = [];

    /// <summary>For whom it has raised its own in this one.</summary>
    readonly HashSet<string> mine = [];

    /// <summary>The last day's vote sent nobody out, or it is getting late: somebody has to go.</summary>
    bool isRestless, hasSomebodyGone;

    void ListenToVotes()
    {
        MasterBroadcast.SubscripBroadcast(this, (StartVotingEvent told) =>
        {
            vote = told;
            now.Clear();
            mine.Clear();
            if (told.Tag == VotingTag.First) first.Clear();
        });
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) => { hasSomebodyGone |= vote.Tag == VotingTag.Second && vote.TargetControllerIds.Contains(dead.ControllerID); });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) =>
        {
            (isRestless, hasSomebodyGone) = (night > 1 && (!hasSomebodyGone || night > 2), false);
            vote = new([], VotingTag.None, 0);
        });
        MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent told) =>
        {
            now[told.Entity.ControllerId] = told.Count;
            if (vote.Tag == VotingTag.First) first[told.Entity.ControllerId] = told.Count;
        });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent told) =>
        {
            if (told.ControllerId != Me) Run(me => Vote(me, told.ControllerId));
        });
    }

    async Task Vote(Routine me, string candidate)
    {
        if (await Self() is not { } self) return;
        // Whoever is sure of it is the first. The others look around, and some go with them.
        var (living, mood) = ((await Living()).Length, Process.Random.Next(100));
        var hesitation = Math.Clamp(100 - Conviction(candidate, MatesOf(self), living), 0, 100) / 100.0;
        await me.Seconds(Math.Min(LongestThought, Patience.Least + 2 * hesitation + 1.6 * Process.Random.NextDouble()));
        if (mood >= Conviction(candidate, MatesOf(self), living)) return;
        mine.Add(candidate);
        await Send(CommandNames.PlayerAddVote, new("EntityId", self.EntityId), new("ControllerId", Me));
    }

    /// <summary>Of a hundred times, how often it wants its hand up by now.</summary>
    int Conviction(string candidate, string[] mates, int living)
    {
        var hands = now.GetValueOrDefault(candidate);
        // Nobody saves a mate who is lost: it would only show who else belongs to him.
        if (mates.Contains(candidate)) return 2 * hands >= living ? 60 : 0;
        if (opinions.Found(candidate) is { } known) return known ? 97 : 1;
        // The fewer there are, the more each hand moves the others.
        return (vote.Tag == VotingTag.First ? Doubt(candidate) : Verdict(candidate, living)) + (isRestless ? 100 : 50) * hands / living;
    }

    /// <summary>Without a word against somebody nobody votes for him.</summary>
    int Doubt(string candidate)
    {
        if (opinions.AccusersToday(candidate) == 0) return 2;
        string[] accused = [.. opinions.Ranked(vote.TargetControllerIds.Where(id => id != Me && opinions.AccusersToday(id) > 0))];
        return Array.IndexOf(accused, candidate) switch
        {
            0 when opinions.HasAccused(candidate) => 92,
            0 => 62 + temper.Nerve / 3,
            1 when isRestless || opinions.Of(candidate) > 50 => temper.Nerve / 2,
            // The others may have changed his mind.
            _ => opinions.HasAccused(candidate) ? 40 : 5,
        };
    }

    /// <summary>Somebody has to go, or the night comes for nothing: whoever saw his own suspect get away takes the next.</summary>
    int Verdict(string candidate, int living)
    {
        var candidates = vote.TargetControllerIds;
        var isWorst = candidates.Where(id => id != Me).MaxBy(id => opinions.Of(id) + 10 * first.GetValueOrDefault(id)) == candidate;
        var condemned = candidates.Where(id => id != candidate && 2 * now.GetValueOrDefault(id) >= living).ToArray();
        // Two who go are none.
        if (condemned.Any(mine.Contains)) return 0;
        var isLastChance = candidates.LastOrDefault() == candidate && condemned.Length == 0;
        return !isWorst && !isLastChance ? 10 : !isRestless && opinions.IsConvincedBy(candidate) ? 50 : isWorst ? 95 : 90;
    }
}
