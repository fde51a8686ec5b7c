namespace Tarnwick.Match.Systems;

/// <summary>Whether a player lives, and which figure shows it.</summary>
public sealed class WorkerDie(IEntity entity, ModelData modelData) : BaseEntityWorker(entity)
{
    public readonly Signal<DieEvent> OnDie = new();
    public readonly Signal<DieEvent> OnBeforeDie = new();

    public ModelData ModelData { get; } = modelData;
    public bool IsDead { get; private set; }

    public override void Active() => Show("Dead", false);

    /// <summary>Kills the player, unless he is already dead or something saves him.</summary>
    public bool Die()
    {
        if (IsDead || !Entity.CheckDieConditionInEntityBuff(new(Entity.TargetObject))) return false;
        RPCDie();
        return true;
    }

    /// <summary>Shows a death that is final, even if it was shown before.</summary>
    public void RPCDie()
    {
        IsDead = true;
        var death = new DieEvent(Entity.ControllerId, Entity);
        OnBeforeDie.Raise(death);
        Show("Model", false);
        Show("Dead", true);
        OnDie.Raise(death);
    }

    void Show(string figure, bool shown) => ModelData.GetMount(figure)?.Active = shown;
}
