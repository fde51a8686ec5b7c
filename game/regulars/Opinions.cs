namespace Tarnwick.Regulars;

/// <summary>
/// What a scripted guest makes of the others: whom he has found out, who was called suspicious or trustworthy at the table, and besides how
/// they look to him.
/// </summary>
sealed class Opinions(Faces faces)
{
    /// <summary>Of a hundred who say something, so many are believed.</summary>
    const int Trust = 75;

    /// <summary>Who said last of whom whether he is one of the Mafia.</summary>
    readonly Dictionary<string, (string Whom, bool IsSuspect)> said = [];
    readonly Dictionary<string, bool> found = [];

    public void Hear(string speaker, string whom, string judgement)
    {
        if (judgement is StatusEffectsData.TARGET or StatusEffectsData.COVER && speaker != whom) said[speaker] = (whom, judgement == StatusEffectsData.TARGET);
    }

    public void Find(string whom, bool isOfTheMafia) => found[whom] = isOfTheMafia;

    /// <summary>Whether he has found somebody out, and as what.</summary>
    public bool? Found(string whom) => found.TryGetValue(whom, out var isOfTheMafia) ? isOfTheMafia : null;

    /// <summary>Those who have accused one of these, or anybody.</summary>
    public IEnumerable<string> AccusersOf(string[]? accused) =>
        said.Where(word => word.Value.IsSuspect && accused?.Contains(word.Value.Whom) != false).Select(static word => word.Key);

    /// <summary>The worst first. All guests agree on it but for what they alone know.</summary>
    public IEnumerable<string> Ranked(IEnumerable<string> people, int round) =>
        people.Order(StringComparer.Ordinal).OrderByDescending(whom => 100 * Evidence(whom, round) + faces.Of(whom, round));

    int Evidence(string whom, int round) => found.TryGetValue(whom, out var isOfTheMafia) ? isOfTheMafia ? 10 : -1
        : said.Where(word => word.Value.Whom == whom && Faces.Chance($"{round} word of {word.Key}") < Trust).Sum(static word => word.Value.IsSuspect ? 1 : -1);

    /// <summary>Whom nobody has a reason to suspect can talk his way out, while there is still time to find better ones.</summary>
    public bool IsConvincedBy(string defendant, int round) => Evidence(defendant, round) <= 0 && Faces.Chance($"defence {round} {defendant}") < 90 - 20 * round;
}
