namespace Tarnwick.Match.Systems;

/// <summary>A circle to be created, by kind and name.</summary>
public sealed record BelongsCreateInfo(string Id, string Name);

/// <summary>A circle of players with variables of its own, or one entity's membership in it.</summary>
/// <param name="belongsData">Holds the variables that the members share. Its list holds the ids of all who follow the circle.</param>
/// <param name="id">The circle's kind: "Team" or "Group".</param>
public sealed class RuntimeBelongs(SceneObject belongsData, string id, string name, string[] audiences) : Holding(id, KeyOf(id, name), audiences)
{
    public SceneObject BelongsData => belongsData;
    public string Name => name;

    public static string KeyOf(string id, string name) => $"{id}/{name}";
}
