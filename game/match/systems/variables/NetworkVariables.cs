namespace Tarnwick.Match.Systems;

/// <summary>Has phones mirror variables of its object as long as it is switched on. The same object stands on the server and on the phones.</summary>
public abstract class NetworkVariables(Func<VariablesMessage> message) : Component
{
    /// <summary>Names of variables that no phone is told, among the object's own.</summary>
    public const string IgnoreParameters = "IgnoreParameters";

    MasterWorkerVariables? system;
    string id = "";
    bool startsByItself;

    /// <summary>Who is told. Read at each change.</summary>
    public Getter<List<string>> m_Audience { get; init; } = new GetStringListAllPlayers();

    /// <summary>In what they are told.</summary>
    public Func<VariablesMessage> Message { get; init; } = message;

    /// <summary>Which object it is, and of which kind its variables are.</summary>
    internal string Key { get; private set; } = "";

    internal string[] Audience => [.. m_Audience.Get(new(Object)).Distinct()];
    internal VariablesMessage News => Tell(Data);

    internal abstract void Take(CustomDynamicData[] data);

    /// <summary>Tells those who run beside it that they have changed.</summary>
    internal abstract Task Announce(bool isServer, ListChange change, int index);

    protected abstract CustomDynamicData[] Data { get; }

    /// <summary>By which id server and phones mean the same object, and whether its variables are mirrored from the start.</summary>
    protected abstract (string Id, bool AtStart) Read(ScriptArgs args);

    protected override void OnStart()
    {
        (id, startsByItself) = Read(new(Object));
        Key = Tell([]).Key;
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

    VariablesMessage Tell(CustomDynamicData[] data)
    {
        var told = Message();
        (told.Id, told.Variables) = (id, data);
        return told;
    }
}

/// <summary>Mirrors the name variables. Objects, vectors and colours stay behind.</summary>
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

    /// <summary>A phone that heard at the moment of a secret change could guess it.</summary>
    void Changed(string name)
    {
        if (!Ignored.Contains(name)) Changed();
    }
}

/// <summary>Mirrors the list variables, whole at each change.</summary>
public sealed class NetworkLocalListVariables() : NetworkVariables(static () => new MessageChangeListVariables())
{
    /// <summary>Stands before the id, for ids that are used for several lists.</summary>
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
