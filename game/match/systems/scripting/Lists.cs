namespace Tarnwick.Match.Systems;

/// <summary>Finds the match's systems. Without them, getters and conditions return their empty value.</summary>
static class MatchSystem
{
    public static T? Find<T>() where T : MasterWorkerAsync => TagGameObject.Find(SystemTagAttribute.Of(typeof(T)))?.Get<T>();
}

static class ListExtensions
{
    /// <summary>Only the texts in a list, which may hold other things too.</summary>
    public static string[] Texts(this Getter<ListVariables?> list, ScriptArgs args) => [.. list.Get(args)?.OfType<string>() ?? []];

    public static string[] Ids(this Getter<List<string>> list, ScriptArgs args) => [.. list.Get(args) ?? []];
}

// Lists of texts, mostly players' ids that serve as an audience.

public sealed class GetSingleString(Getter<string> text) : Getter<List<string>>
{
    protected override List<string> Read(ScriptArgs args) => [text.Get(args)];
}

public sealed class GetStringListByPropertyGetStringElements(params Getter<string>[] texts) : Getter<List<string>>
{
    protected override List<string> Read(ScriptArgs args) => [.. texts.Select(text => text.Get(args))];
}

/// <summary>Joins texts, one a line.</summary>
public sealed class JoinStringWithNewLine(params Getter<string>[] texts) : Getter<string>
{
    protected override string Read(ScriptArgs args) => string.Concat(texts.Select(text => $"{text.Get(args)}\n"));
}

/// <summary>The current texts of a list.</summary>
public sealed class GetStringListConvertLocalList(Getter<ListVariables?> list) : Getter<List<string>>
{
    protected override List<string> Read(ScriptArgs args) => [.. list.Texts(args)];
}

/// <summary>Everything in a list as text; empty without a list.</summary>
public sealed class GetStringListFromLocalList(Getter<ListVariables?> m_LocalList) : Getter<List<string>?>
{
    protected override List<string>? Read(ScriptArgs args) => m_LocalList.Get(args)?.Select(static item => $"{item}").ToList();
}

/// <summary>The index of a text in a list; 0 also when it isn't there.</summary>
public sealed class GetNumberGetIndexOfValueStringLocalList(Getter<ListVariables?> list, Getter<string> text) : Getter<double>
{
    protected override double Read(ScriptArgs args) => Math.Max(0, list.Get(args)?.ToList().IndexOf(text.Get(args)) ?? 0);
}

public sealed class ConditionCheckContainStringToStringList(Getter<List<string>> list, Getter<string> text) : Condition
{
    protected override bool Run(ScriptArgs args) => text.Get(args) is { Length: > 0 } wanted && list.Ids(args).Contains(wanted);
}

public sealed class ConditionCheckContainStringToLocalList(Getter<ListVariables?> list, Getter<string> text) : Condition
{
    protected override bool Run(ScriptArgs args) => list.Texts(args).Contains(text.Get(args));
}

public sealed class ConditionCheckContainStringToLocalName(Getter<NameVariables?> names, Getter<string> text) : Condition
{
    protected override bool Run(ScriptArgs args) => names.Get(args)?.Any(entry => entry.Value is string held && held == text.Get(args)) == true;
}

public sealed class ConditionCheckContainKeyToLocalName(Getter<NameVariables?> names, Getter<string> name) : Condition
{
    protected override bool Run(ScriptArgs args) => names.Get(args)?.Exists(name.Get(args)) == true;
}

/// <summary>Changes a list; does nothing without one.</summary>
public abstract class ListInstruction : Instruction
{
    public required Getter<ListVariables?> m_List { get; init; }

    protected sealed override void Run(ScriptArgs args)
    {
        if (m_List.Get(args) is { } list) Run(list, args);
    }

    protected abstract void Run(ListVariables list, ScriptArgs args);
}

public sealed class InstructionInsertStringToVariableList : ListInstruction
{
    public required Getter<string> m_String { get; init; }
    protected override void Run(ListVariables list, ScriptArgs args) => list.Add(m_String.Get(args));
}

public sealed class InstructionVariableListInsertStringAt : ListInstruction
{
    public required Getter<string> m_String { get; init; }
    public required Getter<double> m_Index { get; init; }

    protected override void Run(ListVariables list, ScriptArgs args) =>
        list.Insert(Math.Clamp(m_Index.GetInt(args), 0, list.Count), m_String.Get(args));
}

/// <summary>Removes the first occurrence of a text.</summary>
public sealed class InstructionRemoveFromVariableList : ListInstruction
{
    public required Getter<string> m_String { get; init; }

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (list.ToList().IndexOf(m_String.Get(args)) is >= 0 and var at) list.RemoveAt(at);
    }
}

public sealed class InstructionListVariableInsertGameObject : ListInstruction
{
    public required Getter<SceneObject?> m_GameObject { get; init; }

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (m_GameObject.Get(args) is { } thing) list.Add(thing);
    }
}

/// <summary>Removes every occurrence of an object.</summary>
public sealed class InstructionListVariableRemoveGameObject : ListInstruction
{
    public required Getter<SceneObject?> m_GameObject { get; init; }

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (m_GameObject.Get(args) is { } thing) list.Fill([.. list.Where(item => item != thing)]);
    }
}

/// <summary>Appends the whole list to another one.</summary>
public sealed class InstructionCopyVariableList : ListInstruction
{
    public required Getter<ListVariables?> m_CopyTo { get; init; }
    public override string Title => $"Copy {m_List} to {m_CopyTo}";

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (m_CopyTo.Get(args) is not { } other) return;
        foreach (var item in list.ToArray()) other.Add(item);
    }
}

/// <summary>Removes everything from this list that is in another one.</summary>
public sealed class InstructionFilterListVariableByListVariable : ListInstruction
{
    public required Getter<ListVariables?> m_Filters { get; init; }

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (m_Filters.Get(args) is { } filters) list.Fill([.. list.Where(item => !filters.Contains(item))]);
    }
}

/// <summary>Replaces the list's contents with random texts from another list.</summary>
public sealed class GetStringListLocalListRandom : ListInstruction
{
    public required Getter<ListVariables?> m_From { get; init; }

    /// <summary>Picks no text twice, even if the source has it several times.</summary>
    public bool m_NotRepetitive { get; init; }
    public required Getter<double> m_CountOfCollect { get; init; }

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        var (texts, process) = (m_From.Texts(args), GameProcess.Current);
        if (m_NotRepetitive) texts = [.. texts.Distinct()];
        var count = Math.Max(0, m_CountOfCollect.GetInt(args));
        if (count > texts.Length)
        {
            process.Log.Warning(Title, $"Available items ({texts.Length}) are less than requestedCount. Picking as many as possible.");
            count = texts.Length;
        }
        if (m_NotRepetitive) process.Random.Shuffle(texts);
        list.Fill(m_NotRepetitive ? texts[..count] : [.. Enumerable.Range(0, count).Select(_ => texts[process.Random.Next(texts.Length)])]);
    }
}

/// <summary>Adds a text to a variable that holds a list of texts.</summary>
public sealed class InstructionInsertStringList : Instruction
{
    public required Setter<List<string>> m_List { get; init; }
    public required Getter<string> m_String { get; init; }

    /// <summary>Whether a text that is already there isn't added again.</summary>
    public Getter<bool> m_Duplicate { get; init; } = true;

    protected override void Run(ScriptArgs args)
    {
        var (list, text) = (m_List.Get(args) ?? [], m_String.Get(args));
        if (!m_Duplicate.Get(args) || !list.Contains(text)) m_List.Set([.. list, text], args);
    }
}

/// <summary>Adds a text directly to the list that a getter returns.</summary>
public sealed class InstructionInsertStringListInLocalList : Instruction
{
    public required Getter<List<string>> m_List { get; init; }
    public required Getter<string> m_String { get; init; }

    /// <summary>Whether a text that is already there isn't added again.</summary>
    public Getter<bool> m_Duplicate { get; init; } = true;

    protected override void Run(ScriptArgs args)
    {
        if (m_List.Get(args) is { } list && !(m_Duplicate.Get(args) && list.Contains(m_String.Get(args)))) list.Add(m_String.Get(args));
    }
}
