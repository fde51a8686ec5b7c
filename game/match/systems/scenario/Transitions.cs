/*
 * Finds faults in a state's transitions by trying each yes-or-no combination of the questions
 * behind their conditions. For each combination, IsOpen picks the transitions that would be open;
 * exactly one is right, while none or several give a fault, which When completes with the answers
 * that led to it. A last pass reports transitions that no combination opened.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Checks before a match whether there could be no open transition, or several.</summary>
static class Transitions
{
    /// <summary>Tries all combinations of answers to the conditions.</summary>
    public static IEnumerable<Fault> Faults(this IReadOnlyList<StateData> transitions, string place)
    {
        // Opposite conditions such as IsGameEnded and IsGameContinued share one question, so they
        // can't both hold in a combination.
        var questions = transitions.SelectMany(static transition => transition.Conditions).Select(static condition => condition.Question).Distinct().ToArray();
        var everOpen = new HashSet<int>();
        var faults = new Dictionary<int, Fault>();
        for (var answers = 0; answers < 1 << questions.Length; answers++)
        {
            var yes = questions.Where((_, i) => (answers >> i & 1) == 1).ToHashSet();
            int[] open = [.. Enumerable.Range(0, transitions.Count).Where(i => transitions[i].IsOpen(yes))];
            everOpen.UnionWith(open);
            if (open is []) faults.TryAdd(-1, $"no transition is open{When(yes)}");
            foreach (var second in open.Skip(1))
                faults.TryAdd(second, new($"both this transition and the one to \"{transitions[open[0]].State}\" are open{When(yes)}", place, second));
        }
        for (var i = 0; i < transitions.Count; i++)
            if (!everOpen.Contains(i)) faults.Add(i, new("this transition is never open", place, i));
        return faults.Values;

        string When(HashSet<object> yes) => questions is [] ? "" : " when " + string.Join(", ",
            questions.Select(question => yes.Contains(question) ? Name(question) : $"not {Name(question)}"));
    }

    static string Name(object question) => (question as Type)?.Name ?? question.ToString()!;

    /// <summary>
    /// All is true for an empty list, so a transition without conditions is open in every
    /// combination.
    /// </summary>
    static bool IsOpen(this StateData transition, HashSet<object> yes) =>
        transition.Conditions.All(condition => yes.Contains(condition.Question) == condition.Answer);
}
