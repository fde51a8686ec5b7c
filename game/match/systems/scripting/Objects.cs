namespace Tarnwick.Match.Systems;

public sealed class InstructionDestroyAllChildes(Getter<SceneObject?> thing) : Instruction
{
    protected override void Run(ScriptArgs args) => thing.Get(args)?.DestroyChildren();
}

/// <summary>Copies a template and stores the copy.</summary>
public sealed class InstructionSimpleInstantiate : Instruction
{
    public required Getter<Template?> m_Prefab { get; init; }
    public Getter<SceneObject?>? m_Parent { get; init; }
    public Setter<SceneObject?>? m_Set { get; init; }

    protected override void Run(ScriptArgs args)
    {
        if (m_Prefab.Get(args)?.Copy(m_Parent?.Get(args)) is { } copy) m_Set?.Set(copy, args);
    }
}

/// <summary>Destroys an object after some seconds, without waiting for it.</summary>
public sealed class InstructionDestroyByDelay(Getter<SceneObject?> thing, Getter<double> delay) : Instruction
{
    protected override void Run(ScriptArgs args) => thing.Get(args)?.Destroy(delay.Get(args));
}

public sealed class InstructionSetTransformSiblingIndex(Getter<SceneObject?> thing, Getter<double> index) : Instruction
{
    public override string Title => $"Set Sibling {thing} At {index}";
    protected override void Run(ScriptArgs args) => thing.Get(args)?.IndexInParent = index.GetInt(args);
}

public sealed class InstructionSetTransformSiblingLast(Getter<SceneObject?> thing) : Instruction
{
    public override string Title => $"Set Sibling {thing} As Last";
    protected override void Run(ScriptArgs args) => thing.Get(args)?.IndexInParent = int.MaxValue;
}
