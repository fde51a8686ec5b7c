namespace Tarnwick.Lobby;

public sealed record UIViewGroupInfo(string group, params UiViewInfo[] infos);

/// <param name="show">Fills and shows the view, if showing alone isn't enough.</param>
public sealed record UiViewInfo(string tag, View view, Action? show = null);

public readonly record struct UIOpenInfo(string Group, string Tag, bool Instant);
public readonly record struct UICloseInfo(string Group, string Tag, bool Instant);

public readonly record struct MasterJobUiOpenView(UIOpenInfo Info) : IMasterJobArgs<MasterJobUiOpenViewCallback>;
public readonly record struct MasterJobUiOpenViewCallback(bool Success) : IMasterJobCallback;
public readonly record struct MasterJobUiCloseView(UICloseInfo Info) : IMasterJobArgs<MasterJobUiCloseViewCallback>;
public readonly record struct MasterJobUiCloseViewCallback(bool Success) : IMasterJobCallback;

/// <summary>Opens and closes views by name, for code that doesn't have them. Returns whether anything changed.</summary>
public static class UiControllerApi
{
    public static async Task<bool> OpenUIController(string group, string tag, bool instant) =>
        (await MasterJobManager.DoJob(new MasterJobUiOpenView(new(group, tag, instant)))).Success;

    public static async Task<bool> CloseUIController(string group, string tag, bool instant) =>
        (await MasterJobManager.DoJob(new MasterJobUiCloseView(new(group, tag, instant)))).Success;
}

/// <summary>Knows the lobby's views by name.</summary>
public sealed class MasterWorkerUiController : MasterWorkerAsync
{
    public MasterWorkerUiController() => ModulesHandler = new(new ModuleUiOpenView(), new ModuleUiCloseView());

    public required UIViewGroupInfo[] groupInfos { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobUiOpenView job) => new MasterJobUiOpenViewCallback(await OpenView(job.Info)));
        MasterJobManager.SubscriptJob(this, async (MasterJobUiCloseView job) => new MasterJobUiCloseViewCallback(await CloseView(job.Info)));
        return Task.CompletedTask;
    }

    public async Task<bool> OpenView(UIOpenInfo info) => (await ModulesHandler!.ModuleRequest(new ModuleUiOpenViewArgs(groupInfos, info))).Success;
    public async Task<bool> CloseView(UICloseInfo info) => (await ModulesHandler!.ModuleRequest(new ModuleUiCloseViewArgs(groupInfos, info))).Success;
}
