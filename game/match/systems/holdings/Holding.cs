namespace Tarnwick.Match.Systems;

/// <summary>One of the things that scripts give to an entity: a stat, a buff, an ability.</summary>
/// <param name="id">What it is.</param>
/// <param name="instanceId">Which one it is, on the server and on phones.</param>
/// <param name="audiences">Whose phones know of it: whoever never heard of it isn't told that it is gone either.</param>
public abstract class Holding(string id, string instanceId, string[] audiences)
{
    public string Id => id;
    public string InstanceId => instanceId;
    public string[] Audiences => audiences;

    public static string NewInstanceId() => Guid.NewGuid().ToString();
}
