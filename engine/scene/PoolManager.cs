using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A template with a tag. Several templates can share one.</summary>
public sealed record PoolSpawnInfo(string tag, Template template);

/// <summary>Creates short-lived objects by tag, so that callers needn't know their templates.</summary>
public sealed class PoolManager : Component
{
    public required IReadOnlyList<PoolSpawnInfo> pathes { get; init; }

    public int GetCountWithTag(string tag) => pathes.Count(one => one.tag == tag);

    /// <summary>A copy of the first template with this tag; null without one.</summary>
    public SceneObject? PoolSpawnWithTag(string tag, Vector3 position, Quaternion? rotation = null) => PoolSpawnWithIndexAndTag(tag, 0, position, rotation);

    /// <param name="index">Index among the templates with this tag.</param>
    public SceneObject? PoolSpawnWithIndexAndTag(string tag, int index, Vector3 position, Quaternion? rotation = null) =>
        pathes.Where(one => one.tag == tag).ElementAtOrDefault(index) is { } found ? Process.The<Pool>().Take(found.template, null, position, rotation) : null;

    /// <summary>Returns an object to the pool after some seconds.</summary>
    public static void PoolDestroy(SceneObject made, double seconds = 0) => Process.The<Pool>().Return(made, seconds);
}
