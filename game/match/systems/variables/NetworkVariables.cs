namespace Tarnwick.Match.Systems;

/// <summary>Has phones mirror variables of its object as long as it is switched on. The same object stands on the server and on the phones.</summary>
public abstract class NetworkVariables : Component
{
    /// <summary>Names of variables that no phone is told, among the object's own.</summary>
    public const string IgnoreParameters = "IgnoreParameters";

    MasterWorkerVariables? system;

    /// <summary>By which server and phones mean the same object; read when it starts.</summary>
    public required Getter<string> Id { get; init; }

    /// <summary>Who is told; everybody if it isn't said. Read at each change.</summary>
    public Getter<List<string>>? m_Audience { get; init; }

    /// <summary>The id, and of which kind its variables are.</summary>
    internal string Key { get; private set; } = "";

    internal IEnumerable<string>? Audience => m_Audience?.Get(new(Object)).Distinct();

    /// <summary>What phones are told.</summary>
    internal abstract CustomDynamicData[] Data { get; }

    internal abstract void Take(CustomDynamicData[] data);

    protected abstract string Kind { get; }

    protected override void OnStart()
    {
        Key = $"{Id.Get(new(Object))} {Kind}";
        Join();
    }

    protected override void OnEnabled()
    {
        if (Key.Length > 0) Join();
    }

    protected override void OnDisabled() => system?.Remove(this);

    void Join()
    {
        system = MatchSystem.Find<MasterWorkerVariables>();
        system?.Add(this);
    }

    protected void Changed() => system?.Changed(this);
}

/// <summary>Mirrors the name variables. Objects, vectors and colours stay behind.</summary>
public sealed class NetworkLocalNameVariables : NetworkVariables
{
    NameVariables Values => Object.Names() ?? throw new InvalidOperationException($"{Object} has no name variables to mirror.");

    internal override CustomDynamicData[] Data => Values.ConvertToCustomDynamicData(Ignored);
    internal override void Take(CustomDynamicData[] data) => Values.SetDynamicVariablesInLocalVariables(data);
    protected override string Kind => "names";

    List<string> Ignored => Values.Get<List<string>>(IgnoreParameters);

    protected override void OnCreated() => Values.Changed.Add(Changed);

    /// <summary>A phone that heard at the moment of a secret change could guess it.</summary>
    void Changed(string name)
    {
        if (!Ignored.Contains(name)) Changed();
    }
}

/// <summary>Mirrors the list variables, whole at each change.</summary>
public sealed class NetworkLocalListVariables : NetworkVariables
{
    ListVariables Values => Object.List() ?? throw new InvalidOperationException($"{Object} has no list variables to mirror.");

    internal override CustomDynamicData[] Data => Values.ConvertToCustomDynamicData();
    internal override void Take(CustomDynamicData[] data) => Values.SetDynamicVariablesInLocalVariables(data);
    protected override string Kind => "list";

    protected override void OnCreated() => Values.Changed.Add(_ => Changed());
}
