/*
 * Takes a popup from the server to a phone.
 */
namespace Tarnwick.Match.Server;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Popup.Messages.MessageCreateCustomPopup", Direction.ToPhone)]
public sealed class MessageCreateCustomPopup : Message
{
    public string Title = "", Info = "";

    public override void Travel(Wire wire)
    {
        // This order is the wire format: swapped on one side only, title and text would change
        // places.
        wire.Text(ref Title);
        wire.Text(ref Info);
    }
}
