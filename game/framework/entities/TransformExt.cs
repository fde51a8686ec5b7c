using System.Numerics;

namespace Tarnwick.Framework;

public static class TransformExt
{
    /// <summary>Which of these stands nearest; of several equally near ones the first, and none of none.</summary>
    public static T? GetClosestTarget<T>(this SceneObject from, IEnumerable<T> targets) where T : SceneObject =>
        targets.MinBy(target => Vector3.DistanceSquared(from.WorldPosition, target.WorldPosition));
}
