using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>A player's position. On a phone his figure moves there.</summary>
public sealed class WorkerMovement(IEntity entity, bool canMove) : BaseEntityWorker(entity)
{
    const double Duration = 1;

    public readonly Signal<EventEntityPositionChanged> OnPositionChanged = new();

    public void UpdatePosition(Vector3 position, Vector3 rotation, Vector3 scale)
    {
        Entity.CustomDataHandler.Add("Position", position);
        Entity.CustomDataHandler.Add("Rotation", rotation);
        Entity.CustomDataHandler.Add("Scale", scale);
        OnPositionChanged.Raise(new(Entity, position, rotation, scale));
        if (canMove) Move(Entity.TargetObject, position, scale);
    }

    static void Move(SceneObject figure, Vector3 position, Vector3 scale)
    {
        figure.Animate(nameof(figure.WorldPosition), figure.WorldPosition, position, Duration, at => figure.WorldPosition = at, Ease.Linear);
        figure.Animate(nameof(figure.Scale), figure.Scale, scale, Duration, size => figure.Scale = size, Ease.Linear);
    }
}
