/*
 * Carries a transition's ids and names to a phone; the order of the calls in Travel is the order
 * on the wire, so server and phone must agree on it.
 */
namespace Tarnwick.Match.Systems;

[Message("ServerSide.Scripts.MasterWorkers.StateMachineCore.Message.MessageStateChanged", Direction.ToPhone)]
public sealed class MessageStateChanged : Message
{
    public string FromId = "", FromName = "", ToId = "", ToName = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref FromId);
        wire.Text(ref FromName);
        wire.Text(ref ToId);
        wire.Text(ref ToName);
    }
}
