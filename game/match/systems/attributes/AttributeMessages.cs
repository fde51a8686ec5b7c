/*
 * Carries attributes from the server to a phone, either one changed amount or an entity's whole
 * list. Travel serves both writing and reading, so the order of its calls is the format and must
 * be the same at both ends. MasterWorkerLinksAttribute applies what arrives.
 */
namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Attributes.Messages.MessageAttributeChanged", Direction.ToPhone)]
public sealed class MessageAttributeChanged : Message
{
    public int EntityId;
    public string AttributeName = "";
    /// <summary>
    /// The receiving link applies only Current; a different Max takes effect there through the
    /// whole list.
    /// </summary>
    public float Current, Max;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref AttributeName);
        wire.Float(ref Current);
        wire.Float(ref Max);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Attributes.Messages.MessageWorkerAttributeListChanged", Direction.ToPhone)]
public sealed class MessageWorkerAttributeListChanged : Message
{
    public string ControllerId = "";
    public int EntityId;
    public BaseAttribute[] Attributes = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.List(ref Attributes, 12, static (Wire wire, ref BaseAttribute attribute) =>
        {
            // Name and maximum can't be set after construction, so the values pass through locals,
            // and a reader builds the attribute once it has all three.
            var (name, current, max) = wire.IsReading ? ("", 0, 0) : (attribute.AttributeName, attribute.Current, attribute.Max);
            wire.Text(ref name);
            wire.Float(ref current);
            wire.Float(ref max);
            if (wire.IsReading) attribute = new(name, current, max);
        });
    }
}
