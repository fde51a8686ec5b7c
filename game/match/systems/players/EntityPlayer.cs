namespace Tarnwick.Match.Systems;

/// <summary>A seated player in the scene, on the server and on every phone.</summary>
public sealed class EntityPlayer : EntityObject
{
    /// <summary>Raised when one of the entity's data entries was set or removed.</summary>
    public event Action<EntityPlayer, CustomDynamicDataHandler, string>? OnCustomDataChanged;

    public required ModelData modelData { get; init; }

    protected override void SetupWorkers()
    {
        CustomDataHandler.OnChanged += (data, key) => OnCustomDataChanged?.Invoke(this, data, key);
        Workers =
        [
            new WorkerStatusEffect(this, modelData),
            new WorkerPlayerVote(this),
            new WorkerAttribute(this, [new(AttributesData.ATTRIBUTE_HEALTH, 1, 1)]),
            new WorkerAction(this, []),
            new WorkerPlayerRequest(this),
            new WorkerPlayerStats(this, CustomDataHandler.Bool("IsMine"), CustomDataHandler.Bool("IsServer")),
            new WorkerDie(this, modelData),
            new WorkerSleep(this),
            new WorkerMovement(this, canMove: !CustomDataHandler.Bool("IsServer")),
            new WorkerCommunicate(this, isClient: !CustomDataHandler.Bool("IsServer")),
            new WorkerScore(this),
        ];
    }
}
