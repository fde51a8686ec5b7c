namespace Tarnwick.Regulars;

/// <summary>What one of the regulars makes of the others: whom he has found out, what was said at the table, and how they look to him.</summary>
sealed class Opinions(Faces faces, Temper temper, string me)
{
    /// <summary>What one word weighs against how somebody looks.</summary>
    const int Word = 34;

    /// <summary>Who said last of whom whether he is one of the Mafia.</summary>
    readonly Dictionary<string, (string Whom, bool IsSuspect)> said = [];
    readonly Dictionary<string, bool> found = [];

    /// <summary>Who was pointed at since the morning, and by whom.</summary>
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

    /// <summary>Whether he has found somebody out, and as what.</summary>
    public bool? Found(string whom) => found.TryGetValue(whom, out var isOfTheMafia) ? isOfTheMafia : null;

    public int AccusersToday(string whom) => today.Count(word => word.Whom == whom);
    public bool HasAccused(string whom) => today.Contains((me, whom));

    /// <summary>Those who have accused one of these, or anybody.</summary>
    public IEnumerable<string> AccusersOf(string[]? accused) =>
        said.Where(word => word.Value.IsSuspect && accused?.Contains(word.Value.Whom) != false).Select(static word => word.Key);

    /// <summary>The worst first.</summary>
    public IEnumerable<string> Ranked(IEnumerable<string> people) => people.Order(StringComparer.Ordinal).OrderByDescending(Of);

    /// <summary>How suspicious somebody is to him; fifty says nothing. The longer people are watched, the more they show.</summary>
    public int Of(string whom) => Found(whom) switch
    {
        true => 1000,
        false => -1000,
        _ => Faces.Chance($"{day} {me} on {whom}") + faces.Tell(whom) * temper.Eye * (100 * day) / 10000 + Words(whom) + Contradiction(whom),
    };

    /// <summary>The more say the same, the less each of them tells.</summary>
    int Words(string whom)
    {
        int[] words = [.. said.Where(word => word.Value.Whom == whom && word.Key != me).Select(word => (word.Value.IsSuspect ? 1 : -1) * Weight(word.Key))];
        return words.Length < 2 ? words.Sum() : (int)(words.Sum() / Math.Sqrt(words.Length));
    }

    /// <summary>Nobody believes everybody.</summary>
    int Weight(string speaker) => Found(speaker) == true ? 0 : Word * temper.Trust * (20 + Faces.Chance($"{me} believes {speaker}")) / 10000;

    /// <summary>Whoever accuses those whom he trusts, or stands up for those whom he doesn't, is suspicious himself.</summary>
    int Contradiction(string whom) => !said.TryGetValue(whom, out var word) ? 0
        : word.Whom == me ? word.IsSuspect ? 15 : 0
        : Found(word.Whom) is { } known && known != word.IsSuspect ? 40 : 0;

    /// <summary>Some talk their way out, while there is still time to find better ones.</summary>
    public bool IsConvincedBy(string defendant) =>
        Found(defendant) is null && Faces.Chance($"{me} hears {day} {defendant}") < 35 - 8 * day - (Of(defendant) - 60) / 4;
}
