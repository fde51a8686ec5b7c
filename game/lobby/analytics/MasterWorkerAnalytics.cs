namespace Tarnwick.Lobby;

public enum ProgressStatus { Undefined, Start, Complete, Fail }

/// <summary>Reports to the analytics service how far players get in the lobby.</summary>
public sealed class MasterWorkerAnalytics : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;
    public void NewProgress(ProgressStatus status, string name) => EventTracerExtensions.AddEvent($"Progress {status}", "Name", name);
}

/// <summary>Connects widgets of the scene to the analytics.</summary>
public sealed class MasterWorkerLinkAnalytics : MasterWorkerLink<MasterWorkerAnalytics>;
