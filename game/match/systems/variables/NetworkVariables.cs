namespace Tarnwick.Match.Systems;

/// <summary>Mirrors its object's variables on phones while it is enabled. The same object must exist on the server and on the phones.</summary>
public abstract class NetworkVariables(Func<VariablesMessage> message) : Component
{
    /// <summary>Name of the object's variable that lists those kept from phones.</summary>
    public const string IgnoreParameters = "IgnoreParameters";

    MasterWorkerVariables? system;
    string id = "";
    bool startsByItself;

    /// <summary>Players who are told; read at each change.</summary>
    public Getter<List<string>> m_Audience { get; init; } = new GetStringListAllPlayers();

    /// <summary>Creates the message that carries the variables.</summary>
    public Func<VariablesMessage> Message { get; init; } = message;

    /// <summary>Identifies the object and the kind of its variables.</summary>
    internal string Key { get; private set; } = "";

    internal string[] Audience => [.. m_Audience.Get(new(Object)).Distinct()];
    internal VariablesMessage CurrentMessage => CreateMessage(Data);

    internal abstract void Take(CustomDynamicData[] data);

    /// <summary>Announces a change to listeners in the same process.</summary>
    internal abstract Task Announce(bool isServer, ListChange change, int index);

    protected abstract CustomDynamicData[] Data { get; }

    /// <summary>The id that the object has on the server and on phones, and whether it is mirrored from the start.</summary>
    protected abstract (string Id, bool AtStart) Read(ScriptArgs args);

    protected override void OnStart()
    {
        (id, startsByItself) = Read(new(Object));
        Key = CreateMessage([]).Key;
        if (startsByItself) TryToAdd();
    }

    protected override void OnEnabled()
    {
        if (startsByItself) TryToAdd();
    }

    protected override void OnDisabled() => TryToRemove();

    public void TryToAdd()
    {
        system = MatchSystem.Find<MasterWorkerVariables>();
        system?.Add(this);
    }

    public void TryToRemove() => system?.Remove(this);

    protected void Changed(ListChange change = ListChange.Set, int index = 0) => system?.Changed(this, change, index);

    VariablesMessage CreateMessage(CustomDynamicData[] data)
    {
        var told = Message();
        (told.Id, told.Variables) = (id, data);
        return told;
    }
}

/// <summary>Mirrors the object's name variables, except objects, vectors and colours.</summary>
public sealed class NetworkLocalNameVariables() : NetworkVariables(static () => new MessageChangeNameVariables())
{
    public required Getter<string> Id { get; init; }
    public Getter<bool> m_OnStart { get; init; } = true;

    NameVariables Values => Object.Names() ?? throw new InvalidOperationException($"{Object} has no name variables to mirror.");
    List<string> Ignored => Values.Get<List<string>>(IgnoreParameters);

    protected override CustomDynamicData[] Data => Values.ConvertToCustomDynamicData(Ignored);
    internal override void Take(CustomDynamicData[] data) => Values.SetDynamicVariablesInLocalVariables(data);
    protected override (string, bool) Read(ScriptArgs args) => (Id.Get(args), m_OnStart.Get(args));

    internal override Task Announce(bool isServer, ListChange change, int index) =>
        isServer ? MasterBroadcast.Broadcast(new EventNamedVariablesChanged(Id.Get(new(Object)), Values, Audience)) : Task.CompletedTask;

    protected override void OnCreated() => Values.Changed.Add(Changed);

    /// <summary>Not announced for hidden variables: the moment alone could give them away.</summary>
    void Changed(string name)
    {
        if (!Ignored.Contains(name)) Changed();
    }
}

/// <summary>Mirrors the object's list variables, the whole list at each change.</summary>
public sealed class NetworkLocalListVariables() : NetworkVariables(static () => new MessageChangeListVariables())
{
    /// <summary>Prefix for ids that are used for several lists.</summary>
    public Getter<string> m_Type { get; init; } = "";
    public required Getter<string> m_Id { get; init; }
    public Getter<bool> m_OnStartAdded { get; init; } = true;

    ListVariables Values => Object.List() ?? throw new InvalidOperationException($"{Object} has no list variables to mirror.");

    protected override CustomDynamicData[] Data => Values.ConvertToCustomDynamicData();
    internal override void Take(CustomDynamicData[] data) => Values.SetDynamicVariablesInLocalVariables(data);
    protected override (string, bool) Read(ScriptArgs args) => (IdOf(args), m_OnStartAdded.Get(args));

    internal override Task Announce(bool isServer, ListChange change, int index) =>
        MasterBroadcast.Broadcast(new EventListedVariablesChanged(IdOf(new(Object)), Values, change, index, Audience));

    string IdOf(ScriptArgs args) => m_Type.Get(args) + m_Id.Get(args);

    protected override void OnCreated() => Values.Changed.Add(told => Changed(told.Change, told.Index));
}
