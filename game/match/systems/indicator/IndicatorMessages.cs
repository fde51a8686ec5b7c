namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Indicator.Message.MessageSendListIndicator", Direction.ToPhone)]
public sealed class MessageSendListIndicator : Message
{
    public string IndicatorName = "";
    public string[] IndicatorList = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref IndicatorName);
        wire.List(ref IndicatorList, 4, static (Wire wire, ref string entry) => wire.Text(ref entry));
    }
}
