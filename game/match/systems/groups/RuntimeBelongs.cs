namespace Tarnwick.Match.Systems;

/// <summary>A circle of players to be made: of which kind, and what it is called.</summary>
public sealed record BelongsCreateInfo(string Id, string Name);

/// <summary>A circle of players with variables of its own, or the membership of one entity in it.</summary>
/// <param name="belongsData">Carries what its members share. Its list holds the ids of all who follow the circle.</param>
/// <param name="id">Of which kind it is: "Team" or "Group".</param>
public sealed class RuntimeBelongs(SceneObject belongsData, string id, string name, string[] audiences) : Holding(id, KeyOf(id, name), audiences)
{
    public SceneObject BelongsData => belongsData;
    public string Name => name;

    public static string KeyOf(string id, string name) => $"{id}/{name}";
}
