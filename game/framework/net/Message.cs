namespace Tarnwick.Framework;

public enum Direction
{
    /// <summary>From a phone to a match server or the load balancer.</summary>
    ToServer,

    /// <summary>From a match server or the load balancer to a phone.</summary>
    ToPhone,
}

/// <summary>A message's name on the network, and its direction. The names are older than this code, and other programs use them.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MessageAttribute(string wireName, Direction direction) : Attribute
{
    public string WireName => wireName;
    public Direction Direction => direction;
}

/// <summary>A message between phone and server.</summary>
public abstract class Message
{
    /// <summary>Writes or reads all fields, in the order in which they are sent.</summary>
    public abstract void Travel(Wire wire);
}
