namespace Tarnwick.Match.Systems;

/// <summary>The server has taken a report; it is told with its reason.</summary>
[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.ReportBehavior.Messages.MessageReportStarted", Direction.ToPhone)]
public sealed class MessageReportStarted : Message
{
    public string ReporterId = "", ReportedId = "";
    public int ReportId;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ReporterId);
        wire.Text(ref ReportedId);
        wire.Int(ref ReportId);
    }
}

[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.ReportBehavior.Messages.MessageReportFailedToStart", Direction.ToPhone)]
public sealed class MessageReportFailedToStart : Message
{
    public string ReporterId = "";
    public EnumReportError Error;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ReporterId);
        wire.Enum(ref Error);
    }
}

[Message("ServerSide.Scripts.MasterWorkers.ReportBehavior.Messages.MessageReportedDidntSpeakYet", Direction.ToPhone)]
public sealed class MessageReportedDidntSpeakYet : Message
{
    public string ReporterUId = "", ReportedUId = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref ReporterUId);
        wire.Text(ref ReportedUId);
    }
}
