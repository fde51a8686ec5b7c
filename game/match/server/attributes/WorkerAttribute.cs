namespace Tarnwick.Match.Server;

/// <summary>The attributes of one entity. Of two with the same name the first counts.</summary>
public sealed class WorkerAttribute(IEntity entity, IEnumerable<BaseAttribute> initial) : BaseEntityWorker(entity)
{
    readonly List<BaseAttribute> attributes = [.. initial];

    public readonly Signal<AttributeChangedEvent> OnAttributeChangedEvent = new();
    public readonly Signal<WorkerAttributesListChangedEvent> OnAttributeAddedToWorkerEvent = new();
    public readonly Signal<WorkerAttributesListChangedEvent> OnAttributeRemovedFromWorkerEvent = new();

    public override void Active() { }
    public override void Inactive() { }

    public BaseAttribute? FindAttribute(string name) => attributes.Find(attribute => attribute.AttributeName == name);

    public bool HaveAttribute(string name, float value) => FindAttribute(name)?.Have(value) ?? false;

    /// <summary>The current amount; -1 when there is none of that name.</summary>
    public float GetAttributeValue(string name) => FindAttribute(name)?.Current ?? -1;

    public BaseAttribute[] GetAllAtts() => [.. attributes];

    /// <summary>Announces the whole list again, for a phone that comes back.</summary>
    public void SyncAttributes() => throw new NotImplementedException();

    public void AddAttributeToWorker(BaseAttribute attribute) => throw new NotImplementedException();

    public bool RemoveAttributeFromWorker(string name) => throw new NotImplementedException();

    public void IncreaseAttribute(string name, float value) => throw new NotImplementedException();

    public void DecreaseAttribute(string name, float value) => throw new NotImplementedException();

    public void SetAttribute(string name, float value) => throw new NotImplementedException();
}
