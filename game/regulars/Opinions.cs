namespace Tarnwick.Regulars;

/// <summary>A regular's opinions of the others. They depend on his discoveries, on the others' words, and on first impressions.</summary>
sealed class Opinions(Faces faces, Temper temper, string me)
{
    /// <summary>Weight of one accusation, beside first impressions.</summary>
    const int Word = 34;

    /// <summary>Each speaker's last judgement: about whom, and whether he suspects him.</summary>
    readonly Dictionary<string, (string Whom, bool IsSuspect)> said = [];
    readonly Dictionary<string, bool> found = [];

    /// <summary>Today's accusations.</summary>
    readonly HashSet<(string Speaker, string Whom)> today = [];
    int day;

    public void BeginDay()
    {
        day++;
        today.Clear();
    }

    public void Hear(string speaker, string whom, string judgement)
    {
        if (speaker == whom || judgement is not (StatusEffectsData.TARGET or StatusEffectsData.COVER)) return;
        said[speaker] = (whom, judgement == StatusEffectsData.TARGET);
        if (judgement == StatusEffectsData.TARGET) today.Add((speaker, whom));
    }

    public void Find(string whom, bool isOfTheMafia) => found[whom] = isOfTheMafia;

    /// <summary>Whether a player was found to belong to the Mafia; null if unknown.</summary>
    public bool? Found(string whom) => found.TryGetValue(whom, out var isOfTheMafia) ? isOfTheMafia : null;

    public int AccusersToday(string whom) => today.Count(word => word.Whom == whom);
    public bool HasAccused(string whom) => today.Contains((me, whom));

    /// <summary>Players who have accused one of these, or with null anybody.</summary>
    public IEnumerable<string> AccusersOf(string[]? accused) =>
        said.Where(word => word.Value.IsSuspect && accused?.Contains(word.Value.Whom) != false).Select(static word => word.Key);

    /// <summary>The most suspicious first.</summary>
    public IEnumerable<string> Ranked(IEnumerable<string> people) => people.Order(StringComparer.Ordinal).OrderByDescending(Of);

    /// <summary>How suspicious a player is; fifty is neutral. First impressions count more with each day.</summary>
    public int Of(string whom) => Found(whom) switch
    {
        true => 1000,
        false => -1000,
        _ => Faces.Chance($"{day} {me} on {whom}") + faces.Tell(whom) * temper.Eye * (100 * day) / 10000 + Words(whom) + Contradiction(whom),
    };

    /// <summary>Suspicion from others' words about a player. The more of them agree, the less each one counts.</summary>
    int Words(string whom)
    {
        int[] words = [.. said.Where(word => word.Value.Whom == whom && word.Key != me).Select(word => (word.Value.IsSuspect ? 1 : -1) * Weight(word.Key))];
        return words.Length < 2 ? words.Sum() : (int)(words.Sum() / Math.Sqrt(words.Length));
    }

    /// <summary>How much a speaker's judgement counts, which differs for each pair of players.</summary>
    int Weight(string speaker) => Found(speaker) == true ? 0 : Word * temper.Trust * (20 + Faces.Chance($"{me} believes {speaker}")) / 10000;

    /// <summary>Suspicion against a player who accuses this one, or whose judgement is known to be wrong.</summary>
    int Contradiction(string whom) => !said.TryGetValue(whom, out var word) ? 0
        : word.Whom == me ? word.IsSuspect ? 15 : 0
        : Found(word.Whom) is { } known && known != word.IsSuspect ? 40 : 0;

    /// <summary>Whether the defendant talks his way out. This gets less likely as the match goes on.</summary>
    public bool IsConvincedBy(string defendant) =>
        Found(defendant) is null && Faces.Chance($"{me} hears {day} {defendant}") < 35 - 8 * day - (Of(defendant) - 60) / 4;
}
