namespace Tarnwick.Match.Systems;

/// <summary>Something that scripts give to an entity, such as a stat, a buff or an ability.</summary>
/// <param name="id">Names the stat, buff or ability.</param>
/// <param name="instanceId">Identifies this one copy, on the server and on phones.</param>
/// <param name="audiences">Players who were told of it, and who will be told when it is gone.</param>
public abstract class Holding(string id, string instanceId, string[] audiences)
{
    public string Id => id;
    public string InstanceId => instanceId;
    public string[] Audiences => audiences;

    public static string NewInstanceId() => Guid.NewGuid().ToString();
}
