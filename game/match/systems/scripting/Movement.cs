using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>Moves a player's figure on every phone.</summary>
public sealed class InstructionEntityChangeMovement : EntityInstruction<WorkerMovement>
{
    public required Getter<Vector3> m_Position { get; init; }
    public Getter<Vector3> m_Rotation { get; init; } = Vector3.Zero;
    public Getter<Vector3> m_Scale { get; init; } = Vector3.One;
    public override string Title => $"Change Entity Position: {m_Entity}";

    protected override void Run(WorkerMovement movement, ScriptArgs args) =>
        movement.UpdatePosition(m_Position.Get(args), m_Rotation.Get(args), m_Scale.Get(args));
}
