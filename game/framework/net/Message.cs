namespace Tarnwick.Framework;

public enum Direction
{
    /// <summary>From a phone to a match server or the load balancer.</summary>
    ToServer,

    /// <summary>From a match server or the load balancer to a phone.</summary>
    ToPhone,
}

/// <summary>What a message is called on the wire, and which way it may travel. The name is older than this code and binds every peer.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MessageAttribute(string wireName, Direction direction) : Attribute
{
    public string WireName => wireName;
    public Direction Direction => direction;
}

/// <summary>One message between a phone and a server.</summary>
public abstract class Message
{
    /// <summary>Tells each field to the wire, in the order in which they travel.</summary>
    public abstract void Travel(Wire wire);
}
