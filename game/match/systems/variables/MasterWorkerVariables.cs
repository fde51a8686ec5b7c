namespace Tarnwick.Match.Systems;

/// <summary>Keeps variables of scripts the same on the server and on the phones of players who may know them.</summary>
public sealed class MasterWorkerVariables : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<EventVariablesChanged> eventVariablesChanged = new();
    public readonly MasterWorkerEvent<EventNewNameVariableAdded> eventNewNameVariableAdded = new();

    readonly Dictionary<string, NetworkVariables> mirrored = [];
    readonly Dictionary<string, CustomDynamicData[]> waitingVariables = [];

    public IEnumerable<NetworkVariables> All => mirrored.Values;

    public void Add(NetworkVariables variables)
    {
        if (!mirrored.TryAdd(variables.Key, variables))
        {
            if (mirrored[variables.Key] != variables) Process.Log.Warning("Variables", $"{variables} has the id of {mirrored[variables.Key]}.");
            return;
        }
        if (waitingVariables.Remove(variables.Key, out var told)) variables.Take(told);
        Changed(variables, ListChange.Insert, 0);
        if (!IsServer && variables.CurrentMessage is MessageChangeNameVariables { Id: var id }) eventNewNameVariableAdded.Raise(new(id));
    }

    public void Remove(NetworkVariables variables)
    {
        if (mirrored.GetValueOrDefault(variables.Key) == variables) mirrored.Remove(variables.Key);
    }

    public void Changed(NetworkVariables variables, ListChange change, int index)
    {
        if (mirrored.GetValueOrDefault(variables.Key) != variables) return;
        if (IsServer) eventVariablesChanged.Raise(new(variables));
        variables.Announce(IsServer, change, index).Detach(this);
    }

    /// <summary>Takes over the server's values; those for an object that isn't here yet wait for it.</summary>
    public void Set(VariablesMessage told)
    {
        if (mirrored.TryGetValue(told.Key, out var variables)) variables.Take(told.Variables);
        else waitingVariables[told.Key] = told.Variables;
    }

    public NetworkVariables? Find(string key) => mirrored.GetValueOrDefault(key);
}
