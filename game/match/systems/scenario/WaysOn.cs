/*
 * Simulates the answers that a match could give after a state, and reports where its ways on leave
 * no choice or more than one. Faults collects the distinct questions, runs through their
 * combinations as bit patterns and tests each way with IsOpen. The result has at most one fault
 * for each way, plus one for no open way.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Checks before a match whether there could be no open transition, or several.</summary>
static class WaysOn
{
    /// <summary>Tries all combinations of answers to the conditions.</summary>
    public static IEnumerable<Fault> Faults(this IReadOnlyList<StateData> ways, string place)
    {
        var questions = ways.SelectMany(static way => way.Conditions).Select(static condition => condition.Question).Distinct().ToArray();
        var everOpen = new HashSet<int>();
        // Keyed by the way's index, with -1 for no open way; TryAdd keeps the first combination
        // that shows a fault.
        var faults = new Dictionary<int, Fault>();
        for (var answers = 0; answers < 1 << questions.Length; answers++)
        {
            // Bit i of answers is the answer to question i: with three questions, 5 is binary 101,
            // so the first and third are yes.
            var yes = questions.Where((_, i) => (answers >> i & 1) == 1).ToHashSet();
            int[] open = [.. Enumerable.Range(0, ways.Count).Where(i => ways[i].IsOpen(yes))];
            everOpen.UnionWith(open);
            if (open is []) faults.TryAdd(-1, $"no way on is open{When(yes)}");
            foreach (var second in open.Skip(1))
                faults.TryAdd(second, new($"both this way and the one to \"{ways[open[0]].State}\" are open{When(yes)}", place, second));
        }
        // Add can't meet an existing key, since a way gets a fault above only if it was open in
        // some combination.
        for (var i = 0; i < ways.Count; i++)
            if (!everOpen.Contains(i)) faults.Add(i, new("this way is never open", place, i));
        return faults.Values;

        string When(HashSet<object> yes) => questions is [] ? "" : " when " + string.Join(", ",
            questions.Select(question => yes.Contains(question) ? Name(question) : $"not {Name(question)}"));
    }

    static string Name(object question) => (question as Type)?.Name ?? question.ToString()!;

    static bool IsOpen(this StateData way, HashSet<object> yes) =>
        way.Conditions.All(condition => yes.Contains(condition.Question) == condition.Answer);
}
