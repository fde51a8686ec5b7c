namespace Tarnwick.Match.Systems;

/// <summary>Knows all abilities, and gives each role those with which it starts.</summary>
public sealed class MasterWorkerAbility : MasterWorkerHoldings<WorkerAbility>
{
    public readonly MasterWorkerEvent<EventAbilityAdded> eventAbilityAdded = new();
    public readonly MasterWorkerEvent<EventAbilityRemoved> eventAbilityRemoved = new();
    public readonly MasterWorkerEvent<EventAbilityCommandUse> eventAbilityCommandUse = new();
    public readonly MasterWorkerEvent<EventAbilityUsed> eventAbilityUsed = new();
    public readonly MasterWorkerEvent<EventAbilityTriggerCall> eventAbilityTriggerCall = new();

    public required IReadOnlyList<Template<Ability>> abilityList { get; init; }

    public Template<Ability>? FindAbility(string id) => abilityList.FirstOrDefault(ability => ability.Name == id);

    protected override WorkerAbility? WorkerFor(IEntity entity) => entity is EntityBaseCharacter ? new(entity, this) : null;

    public override void AddEntity(IEntity entity)
    {
        base.AddEntity(entity);
        if (!IsServer || entity is not EntityBaseCharacter role) return;
        foreach (var id in role.Character.starterAbilities)
            if (FindAbility(id) is { } ability) Of(entity.EntityId)!.Add(ability);
            else Process.Log.Error("Ability", $"{role.Character.characterName} should have the ability {id}, which doesn't exist.");
    }
}
