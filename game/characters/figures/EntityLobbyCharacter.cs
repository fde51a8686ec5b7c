namespace Tarnwick.Characters;

/// <summary>A character that can be dressed, at the table or in the lobby.</summary>
public sealed class EntityLobbyCharacter : EntityObject
{
    public required Figure figure { get; init; }
    public ItemApplyData[] itemTransforms => figure.Parts;

    /// <summary>Parent of everything visible.</summary>
    public required SceneObject modelParent { get; init; }

    protected override void SetupWorkers() =>
        Workers = [new WorkerCustomization(this, itemTransforms, ""), new WorkerPlayerTwilight(this, modelParent)];
}
