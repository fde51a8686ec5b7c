/*
 * Tests a price held in a script variable against an entity's attribute; each subclass pairs the
 * two names.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Whether an entity can pay the price that a variable tells.</summary>
public abstract class HaveEnoughAttribute(string attributeName, string variable) : ICondition
{
    public string Name => GetType().Name;

    /// <summary>
    /// An amount equal to the price suffices: 2 pays 2. If the variable, an entity as target or the
    /// attribute is missing, the answer is false, even for a price of 0.
    /// </summary>
    public Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) => Task.FromResult(
        variableHandler.GetValue(variable, out var price)
        && iTarget is EntityConditionTarget { Entity: var entity }
        && (entity.FindWorker<WorkerAttribute>()?.HaveAttribute(attributeName, price.floatValue) ?? false));
}

public sealed class HaveEnoughAmo() : HaveEnoughAttribute(AttributesData.ATTRIBUTE_AMO, "AmoValue");
public sealed class HaveEnoughBullet() : HaveEnoughAttribute(AttributesData.ATTRIBUTE_BULLET, "AttValue");
public sealed class HaveEnoughEnergy() : HaveEnoughAttribute(AttributesData.ATTRIBUTE_ENERGY, "EnergyValue");
