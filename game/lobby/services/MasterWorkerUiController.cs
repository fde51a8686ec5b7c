namespace Tarnwick.Lobby;

public sealed record UIViewGroupInfo(string group, params UiViewInfo[] infos);
public sealed record UiViewInfo(string tag, View view);

public readonly record struct UIOpenInfo(string Group, string Tag, bool Instant);
public readonly record struct UICloseInfo(string Group, string Tag, bool Instant);

public readonly record struct MasterJobUiOpenView(UIOpenInfo Info) : IMasterJobArgs<MasterJobUiOpenViewCallback>;
public readonly record struct MasterJobUiOpenViewCallback(bool Success) : IMasterJobCallback;
public readonly record struct MasterJobUiCloseView(UICloseInfo Info) : IMasterJobArgs<MasterJobUiCloseViewCallback>;
public readonly record struct MasterJobUiCloseViewCallback(bool Success) : IMasterJobCallback;

/// <summary>Opens and closes views by name, for those who don't hold them. The answer is whether anything changed.</summary>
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
    public required UIViewGroupInfo[] groupInfos { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobUiOpenView job) => new MasterJobUiOpenViewCallback(OpenView(job.Info)));
        MasterJobManager.SubscriptJob(this, (MasterJobUiCloseView job) => new MasterJobUiCloseViewCallback(CloseView(job.Info)));
        return Task.CompletedTask;
    }

    public bool OpenView(UIOpenInfo info)
    {
        if (Find(info.Group, info.Tag) is not { IsHidden: true } view) return false;
        if (info.Instant) view.ShowNow();
        else view.Show();
        return true;
    }

    public bool CloseView(UICloseInfo info)
    {
        if (Find(info.Group, info.Tag) is not { IsVisible: true } view) return false;
        if (info.Instant) view.HideNow();
        else view.Hide();
        return true;
    }

    View? Find(string group, string tag)
    {
        var found = Array.Find(Array.Find(groupInfos, known => known.group == group)?.infos ?? [], info => info.tag == tag)?.view;
        if (found is null) Process.Log.Warning("Views", $"There is no view {group}/{tag}.");
        return found;
    }
}
