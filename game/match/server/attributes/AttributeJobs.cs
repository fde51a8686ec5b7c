/*
 * Carries requests to add, raise, remove or reset attributes as jobs, so that the asker needs no
 * reference to whoever answers. An entity is named by its EntityId and an attribute by its name.
 * Only the removal brings back a value; the other callbacks are empty and tell no more than that
 * the job was answered.
 */
namespace Tarnwick.Match.Server;

public readonly record struct MasterJobAddAttributeToWorker(int EntityId, string AttributeName, float Current, float Max)
    : IMasterJobArgs<MasterJobAddAttributeToWorkerCallback>;
public readonly record struct MasterJobAddAttributeToWorkerCallback : IMasterJobCallback;

/// <summary>
/// Value is a whole number although Current and Max are floats, so this job can't raise by a
/// fraction.
/// </summary>
public readonly record struct MasterJobIncreaseAtrribute(int EntityId, string AttributeName, int Value)
    : IMasterJobArgs<MasterJobIncreaseAtrributeCallback>;
public readonly record struct MasterJobIncreaseAtrributeCallback : IMasterJobCallback;

public readonly record struct MasterJobRemoveAttributeFromWorker(int EntityId, string AttributeName)
    : IMasterJobArgs<MasterJobRemoveAttributeFromWorkerCallback>;
public readonly record struct MasterJobRemoveAttributeFromWorkerCallback(bool AttributeFound) : IMasterJobCallback;

/// <summary>Sets an attribute on every entity that has it.</summary>
public readonly record struct MasterJobResetAttributesTo(string AttributeName, int CostValue)
    : IMasterJobArgs<MasterJobResetAttributesToCallback>;
public readonly record struct MasterJobResetAttributesToCallback : IMasterJobCallback;
