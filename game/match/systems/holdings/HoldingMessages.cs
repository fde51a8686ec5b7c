namespace Tarnwick.Match.Systems;

/// <summary>About something that an entity holds.</summary>
public abstract class HoldingMessage : Message
{
    public int EntityId;
    public string Id = "", InstanceId = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref Id);
        wire.Text(ref InstanceId);
    }
}

public static class HoldingMessageExtensions
{
    /// <summary>Names the entity and the holding that the message is about.</summary>
    public static T About<T>(this T message, IEntity entity, Holding holding) where T : HoldingMessage
    {
        message.EntityId = entity.EntityId;
        message.Id = holding.Id;
        message.InstanceId = holding.InstanceId;
        return message;
    }
}
