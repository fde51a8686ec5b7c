using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A template by the name of what it is good for. Several may share one.</summary>
public sealed record PoolSpawnInfo(string tag, Template template);

/// <summary>What a scene makes often and for a short time, by tags: whoever asks for a footprint needn't know which.</summary>
public sealed class PoolManager : Component
{
    public required IReadOnlyList<PoolSpawnInfo> pathes { get; init; }

    public int GetCountWithTag(string tag) => pathes.Count(one => one.tag == tag);

    /// <summary>A copy of the first thing with this tag; none when nothing has it.</summary>
    public SceneObject? PoolSpawnWithTag(string tag, Vector3 position, Quaternion? rotation = null) => PoolSpawnWithIndexAndTag(tag, 0, position, rotation);

    /// <param name="index">Its place among those with the tag.</param>
    public SceneObject? PoolSpawnWithIndexAndTag(string tag, int index, Vector3 position, Quaternion? rotation = null) =>
        pathes.Where(one => one.tag == tag).ElementAtOrDefault(index) is { } found ? Process.The<Pool>().Take(found.template, null, position, rotation) : null;

    /// <summary>Takes it back after so many seconds.</summary>
    public static void PoolDestroy(SceneObject made, double seconds = 0) => Process.The<Pool>().Return(made, seconds);
}
