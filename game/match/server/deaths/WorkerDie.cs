namespace Tarnwick.Match.Server;

/// <summary>Whether a player lives, and which figure shows it.</summary>
public sealed class WorkerDie(IEntity entity, ModelData modelData) : BaseEntityWorker(entity)
{
    public readonly Signal<DieEvent> OnDie = new();
    public readonly Signal<DieEvent> OnBeforeDie = new();

    public ModelData ModelData { get; } = modelData;
    public bool IsDead { get; private set; }

    public override void Active() { }
    public override void Inactive() { }

    /// <summary>Kills him, unless he is dead already or something protects him.</summary>
    public bool Die() => throw new NotImplementedException();
}
