namespace Tarnwick.Match.Systems;

/// <summary>Variables that phones mirror are there, or have changed.</summary>
public sealed record EventVariablesChanged(NetworkVariables Variables) : IMasterWorkerArgs;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Variables.Messages.MessageChangeVariables", Direction.ToPhone)]
public sealed class MessageChangeVariables : Message
{
    public string Id = "";
    public CustomDynamicData[] Variables = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref Id);
        wire.Data(ref Variables);
    }
}

/// <summary>Keeps variables of scripts the same on the server and on the phones that may know them.</summary>
public sealed class MasterWorkerVariables : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<EventVariablesChanged> eventVariablesChanged = new();

    readonly Dictionary<string, NetworkVariables> mirrored = [];
    readonly Dictionary<string, CustomDynamicData[]> early = [];

    public IEnumerable<NetworkVariables> All => mirrored.Values;

    public void Add(NetworkVariables variables)
    {
        if (!mirrored.TryAdd(variables.Key, variables))
        {
            if (mirrored[variables.Key] != variables) Process.Log.Warning("Variables", $"{variables} has the id of {mirrored[variables.Key]}.");
            return;
        }
        if (early.Remove(variables.Key, out var told)) variables.Take(told);
        Changed(variables);
    }

    public void Remove(NetworkVariables variables)
    {
        if (mirrored.GetValueOrDefault(variables.Key) == variables) mirrored.Remove(variables.Key);
    }

    public void Changed(NetworkVariables variables)
    {
        if (IsServer && mirrored.GetValueOrDefault(variables.Key) == variables) eventVariablesChanged.Raise(new(variables));
    }

    /// <summary>Takes what the server tells, also before its object stands on this phone.</summary>
    public void Set(string key, CustomDynamicData[] data)
    {
        if (mirrored.TryGetValue(key, out var variables)) variables.Take(data);
        else early[key] = data;
    }
}

/// <summary>Takes variables from the match server on a phone.</summary>
public sealed class MasterWorkerLinkVariables : MasterWorkerLink<MasterWorkerVariables>
{
    protected override void OnSetup() =>
        MessageManager.SubscribeReusable<MessageChangeVariables>(this, told => Worker.Set(told.Id, told.Variables));
}

/// <summary>Tells phones the variables that they mirror.</summary>
public sealed class MasterWorkerLinkVariablesNetwork : MatchNews
{
    public required MasterWorkerVariables variables { get; init; }

    public void VariablesChangedCallback(EventVariablesChanged changed)
    {
        var message = new MessageChangeVariables { Id = changed.Variables.Key, Variables = changed.Variables.Data };
        if (changed.Variables.Audience is { } audience) Tell(audience, message);
        else TellAll(message);
    }

    public override Task BringUpToDate(Player player)
    {
        foreach (var mirrored in variables.All)
            if (mirrored.Audience?.Contains(player.ConnectionId) != false)
                Tell(player.ConnectionId, new MessageChangeVariables { Id = mirrored.Key, Variables = mirrored.Data });
        return Task.CompletedTask;
    }
}
