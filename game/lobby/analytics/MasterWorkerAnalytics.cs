namespace Tarnwick.Lobby;

public enum ProgressStatus { Undefined, Start, Complete, Fail }

/// <summary>Reports how far players come in the lobby, to whoever counts what they do.</summary>
public sealed class MasterWorkerAnalytics : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;
    public void NewProgress(ProgressStatus status, string name) => EventTracerExtensions.AddEvent($"Progress {status}", "Name", name);
}

/// <summary>The way to it for what stands in the scene.</summary>
public sealed class MasterWorkerLinkAnalytics : MasterWorkerLink<MasterWorkerAnalytics>;
