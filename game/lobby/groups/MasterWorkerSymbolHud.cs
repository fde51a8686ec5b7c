namespace Tarnwick.Lobby;

/// <summary>Asks for the parts of an emblem. An unknown name is replaced by the first part of its kind.</summary>
public readonly record struct MasterJobGetSymbolsHud(string Background, string Frame, string Icon) : IMasterJobArgs<MasterJobGetSymbolsHudCallback>;

/// <param name="Json">The emblem as JSON, with the parts that were found.</param>
public readonly record struct MasterJobGetSymbolsHudCallback(SymbolBackground Background, SymbolFrame Frame, SymbolIcon Icon, string Json) : IMasterJobCallback;

/// <summary>Opens the editor for a group's emblem.</summary>
/// <param name="CurrentLevel">Level of the group: some parts need a higher one.</param>
public readonly record struct MasterJobCreateSymbolRequest(
    string BackgroundName, string FrameName, string IconName, int CurrentLevel, Action<JsonClassSymbolInfo> SuccessCallback,
    Action? CancelCallback = null) : IMasterJobArgs;

/// <summary>Knows the emblems of groups.</summary>
public sealed class MasterWorkerSymbolHud(SymbolPicker picker) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetSymbolsHud job) =>
        {
            var (known, named) = (Process.The<GroupSymbols>(), new JsonClassSymbolInfo(job.Background, job.Frame, job.Icon));
            var (background, frame, icon) = known.Find(named);
            return new MasterJobGetSymbolsHudCallback(background, frame, icon, known.Complete(named).SerializeToJson());
        });
        MasterJobManager.SubscriptJob(this, (MasterJobCreateSymbolRequest job) =>
            picker.Ask(new(job.BackgroundName, job.FrameName, job.IconName), job.CurrentLevel, job.SuccessCallback, job.CancelCallback));
        return Task.CompletedTask;
    }
}
