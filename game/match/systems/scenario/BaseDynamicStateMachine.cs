namespace Tarnwick.Match.Systems;

/// <summary>A scenario: the states of a match, starting with the first. States keep data, so each match has to read its own copy.</summary>
public class BaseDynamicStateMachine : Asset, IChecked
{
    public required IReadOnlyList<BaseState> States { get; init; }

    /// <summary>Seconds of countdown after a pause.</summary>
    public int unPausingDuration { get; init; } = 3;

    public virtual BaseState Beginning => States[0];

    public virtual BaseState? Find(string name) => States.FirstOrDefault(state => state.Name == name);

    public virtual IEnumerable<Fault> Faults()
    {
        if (States is [])
        {
            yield return new("a match needs a state to begin with", nameof(States));
            yield break;
        }
        var reached = new List<BaseState> { Beginning };
        for (var i = 0; i < reached.Count; i++)
            reached.AddRange(reached[i].NextStates.Select(way => Find(way.State)).OfType<BaseState>().Except(reached).ToArray());

        for (var i = 0; i < States.Count; i++)
        {
            var state = States[i];
            if (state.Name.Length == 0) yield return new("\"name\" is missing", nameof(States), i);
            else if (Find(state.Name) != state) yield return new($"another state is called \"{state.Name}\" too", nameof(States), i);
            else if (!reached.Contains(state)) yield return new($"no way leads to \"{state.Name}\"", nameof(States), i);
            for (var way = 0; way < state.NextStates.Count; way++)
                if (state.NextStates[way].State is var next && Find(next) is null)
                    yield return new($"there is no state \"{next}\"", nameof(States), i, nameof(state.NextStates), way);
        }
    }
}
