namespace Tarnwick.Devtools;

/// <summary>
/// What a scripted guest makes of the others: what he has found out, who was called suspicious or trustworthy at the table, and besides a
/// hunch that all guests share, so that they come to agree on somebody.
/// </summary>
sealed class Opinions
{
    /// <summary>Of a hundred others, so many are believed.</summary>
    const int Trust = 75;

    /// <summary>Who said last of whom whether he is one of the Mafia.</summary>
    readonly Dictionary<string, (string Whom, bool IsSuspect)> said = [];
    readonly Dictionary<string, bool> found = [];

    static string Me => PublicData.Instance.dataHandler.Text(PublicDataKeys.OwnerId);

    public void Hear(string speaker, string whom, string judgement)
    {
        if (judgement is StatusEffectsData.TARGET or StatusEffectsData.COVER && speaker != whom) said[speaker] = (whom, judgement == StatusEffectsData.TARGET);
    }

    public void Find(string whom, bool isOfTheMafia) => found[whom] = isOfTheMafia;

    /// <summary>What he has found out of somebody who still plays, the worst first.</summary>
    public IEnumerable<(string Whom, bool IsOfTheMafia)> Found(string[] living) =>
        living.Where(found.ContainsKey).Select(whom => (whom, found[whom])).OrderByDescending(static finding => finding.Item2);

    /// <summary>Those who have accused one of these, or anybody.</summary>
    public IEnumerable<string> AccusersOf(string[]? accused) =>
        said.Where(word => word.Value.IsSuspect && accused?.Contains(word.Value.Whom) != false).Select(static word => word.Key);

    /// <param name="round">Hunches change from one vote to the next.</param>
    public int Suspicion(string whom, int round) => Hash($"{round} {whom}")
        + 100 * said.Where(word => word.Value.Whom == whom && (word.Key == Me || Hash($"{Me} {word.Key}") < Trust)).Sum(static word => word.Value.IsSuspect ? 1 : -1)
        + (found.TryGetValue(whom, out var isOfTheMafia) ? isOfTheMafia ? 1000 : -100 : 0);

    /// <summary>Below a hundred, and the same on all phones of a match.</summary>
    static int Hash(string what) =>
        (int)(MessageManager.WireId($"{PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)} {what}") % 100);
}
