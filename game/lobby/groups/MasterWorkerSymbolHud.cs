namespace Tarnwick.Lobby;

/// <summary>Asks for the parts of an emblem. The first of a kind stands in for a name that there isn't.</summary>
public readonly record struct MasterJobGetSymbolsHud(string Background, string Frame, string Icon) : IMasterJobArgs<MasterJobGetSymbolsHudCallback>;

/// <param name="Json">The emblem as groups carry it, by the parts that are really drawn.</param>
public readonly record struct MasterJobGetSymbolsHudCallback(SymbolBackground Background, SymbolFrame Frame, SymbolIcon Icon, string Json) : IMasterJobCallback;

/// <summary>Lets the player put an emblem together.</summary>
/// <param name="CurrentLevel">That of the group: some parts are only for higher ones.</param>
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
