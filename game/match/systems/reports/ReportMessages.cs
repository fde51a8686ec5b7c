namespace Tarnwick.Match.Systems;

/// <summary>The server has accepted a report.</summary>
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

/// <summary>The players who have voted for the report, and those against it.</summary>
[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.ReportBehavior.Messages.MessageReportersChanged", Direction.ToPhone)]
public sealed class MessageReportersChanged : Message
{
    public string[] Acceptors = [], Dinieders = [];

    public override void Travel(Wire wire)
    {
        wire.Texts(ref Acceptors);
        wire.Texts(ref Dinieders);
    }
}

[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.ReportBehavior.Messages.MessageReportTimerChangeEvent", Direction.ToPhone)]
public sealed class MessageReportTimerChangeEvent : Message
{
    public float Timer;

    public override void Travel(Wire wire) => wire.Float(ref Timer);
}

[Message("Assets.ServerSide.SyncFolder.Scripts.MasterWorkers.ReportBehavior.Messages.MessageReportEnded", Direction.ToPhone)]
public sealed class MessageReportEnded : Message
{
    public string ReporterId = "", ReportedId = "";
    public int ReportId;
    public bool Success;
    public string[] Acceptors = [], Deniders = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref ReporterId);
        wire.Text(ref ReportedId);
        wire.Int(ref ReportId);
        wire.Bool(ref Success);
        wire.Texts(ref Acceptors);
        wire.Texts(ref Deniders);
    }
}
