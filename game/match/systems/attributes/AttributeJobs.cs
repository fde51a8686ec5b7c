/*
 * Requests that MasterWorkerAttribute carries out on the attributes of the entity with the given
 * id or, for a reset, of all entities.
 */
namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobAddAttributeToWorker(int EntityId, string AttributeName, float Current, float Max)
    : IMasterJobArgs;

/// <summary>
/// The sum stops at the maximum: 2 of 3 increased by 5 gives 3.
/// </summary>
public readonly record struct MasterJobIncreaseAtrribute(int EntityId, string AttributeName, int Value)
    : IMasterJobArgs;

public readonly record struct MasterJobRemoveAttributeFromWorker(int EntityId, string AttributeName)
    : IMasterJobArgs<MasterJobRemoveAttributeFromWorkerCallback>;
/// <summary>
/// AttributeFound is also false when the entity has no attributes at all.
/// </summary>
public readonly record struct MasterJobRemoveAttributeFromWorkerCallback(bool AttributeFound) : IMasterJobCallback;

/// <summary>Sets an attribute on every entity that has it.</summary>
public readonly record struct MasterJobResetAttributesTo(string AttributeName, int CostValue)
    : IMasterJobArgs;
