using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A template with a tag. Several templates can share one.</summary>
public sealed record PoolSpawnInfo(string tag, Template template);

/// <summary>Creates short-lived objects by tag, so that callers needn't know their templates.</summary>
public sealed class PoolManager : Component
{
    public required IReadOnlyList<PoolSpawnInfo> pathes { get; init; }

    /// <summary>The first template's index; -1 without one.</summary>
    public int FindIndexByTag(string tag) => pathes.Index().FirstOrDefault(one => one.Item.tag == tag, (-1, null!)).Index;

    public int GetCountWithTag(string tag) => pathes.Count(one => one.tag == tag);

    /// <summary>A copy of the first template with this tag; null without one.</summary>
    public SceneObject? PoolSpawnWithTag(string tag, Vector3 position, Quaternion? rotation = null) => PoolSpawnWithIndexAndTag(tag, 0, position, rotation);

    /// <summary>A copy of the template with this index, whatever its tag.</summary>
    public SceneObject? PoolSpawn(int index, Vector3 position, Quaternion? rotation = null) =>
        pathes.ElementAtOrDefault(index) is { } found ? Process.The<Pool>().Take(found.template, null, position, rotation) : null;

    /// <param name="path">Name of a template in <see cref="Resources"/>.</param>
    public static SceneObject? PoolSpawn(string path, Vector3 position, Quaternion? rotation = null, SceneObject? parent = null) =>
        Process.The<Resources>().Get<Template>(path) is { } template ? Process.The<Pool>().Take(template, parent, position, rotation) : null;

    /// <param name="index">Index among the templates with this tag.</param>
    public SceneObject? PoolSpawnWithIndexAndTag(string tag, int index, Vector3 position, Quaternion? rotation = null) =>
        pathes.Where(one => one.tag == tag).ElementAtOrDefault(index) is { } found ? Process.The<Pool>().Take(found.template, null, position, rotation) : null;

    /// <summary>Returns an object to the pool after some seconds.</summary>
    public static void PoolDestroy(SceneObject made, double seconds = 0) => Process.The<Pool>().Return(made, seconds);
}
