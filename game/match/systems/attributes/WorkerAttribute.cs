namespace Tarnwick.Match.Systems;

/// <summary>The attributes of one entity. If two have the same name, the first counts.</summary>
public sealed class WorkerAttribute : BaseEntityWorker
{
    readonly List<BaseAttribute> attributes = [];

    public readonly Signal<AttributeChangedEvent> OnAttributeChangedEvent = new();
    public readonly Signal<WorkerAttributesListChangedEvent> OnAttributeAddedToWorkerEvent = new();
    public readonly Signal<WorkerAttributesListChangedEvent> OnAttributeRemovedFromWorkerEvent = new();

    public WorkerAttribute(IEntity entity, IEnumerable<BaseAttribute> initial) : base(entity)
    {
        foreach (var attribute in initial) Store(attribute);
    }

    public BaseAttribute? FindAttribute(string name) => attributes.Find(attribute => attribute.AttributeName == name);

    public bool HaveAttribute(string name, float value) => FindAttribute(name)?.Have(value) ?? false;

    /// <summary>The attribute's current amount; -1 when there is none of that name.</summary>
    public float GetAttributeValue(string name) => FindAttribute(name)?.Current ?? -1;

    public BaseAttribute[] GetAllAtts() => [.. attributes];

    /// <summary>Announces the whole list again, for a returning phone.</summary>
    public void SyncAttributes() => OnAttributeAddedToWorkerEvent.Raise(List());

    /// <summary>Adds an attribute. An older one of the same name takes the new amount and remains the one that counts.</summary>
    public void AddAttributeToWorker(BaseAttribute attribute)
    {
        Store(attribute);
        SetAttribute(attribute.AttributeName, attribute.Current);
        OnAttributeAddedToWorkerEvent.Raise(List());
    }

    public bool RemoveAttributeFromWorker(string name)
    {
        if (FindAttribute(name) is not { } attribute) return false;
        attributes.Remove(attribute);
        attribute.OnAttributeChangedEvent.Remove(AttributeChangedCallback);
        OnAttributeRemovedFromWorkerEvent.Raise(List());
        return true;
    }

    /// <summary>Replaces all attributes, and announces the amount of each.</summary>
    public void SetWorkerAttributes(BaseAttribute[] told)
    {
        foreach (var attribute in attributes) attribute.OnAttributeChangedEvent.Remove(AttributeChangedCallback);
        attributes.Clear();
        foreach (var attribute in told)
        {
            Store(attribute);
            AttributeChangedCallback(attribute);
        }
    }

    public void IncreaseAttribute(string name, float value) => FindAttribute(name)?.Increase(value);

    public void DecreaseAttribute(string name, float value) => FindAttribute(name)?.Decrease(value);

    public void SetAttribute(string name, float value) => FindAttribute(name)?.Set(value);

    void Store(BaseAttribute attribute)
    {
        attributes.Add(attribute);
        attribute.OnAttributeChangedEvent.Add(AttributeChangedCallback);
    }

    void AttributeChangedCallback(BaseAttribute attribute) =>
        OnAttributeChangedEvent.Raise(new(Entity, attribute.AttributeName, attribute.Current, attribute.Max));

    WorkerAttributesListChangedEvent List() => new(Entity.ControllerId, Entity.EntityId, GetAllAtts());
}
