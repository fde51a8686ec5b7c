using System.Numerics;

namespace Tarnwick.Framework;

public static class TransformExt
{
    /// <summary>The nearest of some objects; of several at the same distance, the first.</summary>
    public static T? GetClosestTarget<T>(this SceneObject from, IEnumerable<T> targets) where T : SceneObject =>
        targets.MinBy(target => Vector3.DistanceSquared(from.WorldPosition, target.WorldPosition));
}
